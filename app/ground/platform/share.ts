import {File, Paths} from 'expo-file-system';
import * as Sharing from 'expo-sharing';
import {Platform, Share} from 'react-native';

const PNG = 'data:image/png;base64,';

/** Whether the phone's own list of targets can be opened, with a link or with a picture. */
export const canShare = (_what: 'link' | 'picture') => true;

/** Hands a link to the app that the user picks. False when they pick none. */
export async function shareLink({title, text, url}: {title: string; text: string; url: string}) {
  const message = Platform.OS === 'ios' ? text : `${title}\n${url}`;
  const {action} = await Share.share({title, message, url});
  return action !== Share.dismissedAction;
}

/** The same with a picture, given as PNG data or as an address. Only Android keeps to itself whether one was picked. */
export async function sharePicture(picture: string) {
  const path = await fileOf(picture);
  if (Platform.OS === 'ios') return (await Share.share({url: path})).action !== Share.dismissedAction;
  await Sharing.shareAsync(path, {mimeType: 'image/png'});
  return true;
}

/** Other apps take only files. */
async function fileOf(picture: string) {
  if (picture.startsWith('file:')) return picture;
  const file = new File(Paths.cache, `share-${Date.now()}.png`);
  if (picture.startsWith(PNG)) await file.write(picture.slice(PNG.length), {encoding: 'base64'});
  else await File.downloadFileAsync(picture, file, {idempotent: true});
  return file.uri;
}
