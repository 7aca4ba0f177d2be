import {File, Paths} from 'expo-file-system';
import * as Sharing from 'expo-sharing';
import {Platform, Share} from 'react-native';

const PNG = 'data:image/png;base64,';

/** Whether the phone's own list of targets can be opened. */
export const canShare = () => true;

/** Hands a link to the app that the user picks. False when they pick none. */
export async function shareLink({title, text, url}: {title: string; text: string; url: string}) {
  const message = Platform.OS === 'ios' ? text : `${title}\n${url}`;
  const {action} = await Share.share({title, message, url});
  return action !== Share.dismissedAction;
}

/** The same with a picture, given as PNG data or as the address of a file. */
export async function sharePicture(picture: string) {
  if (!picture.startsWith(PNG)) return Sharing.shareAsync(picture, {mimeType: 'image/png'});
  const file = new File(Paths.cache, `share-${Date.now()}.png`);
  await file.write(picture.slice(PNG.length), {encoding: 'base64'});
  await Sharing.shareAsync(file.uri, {mimeType: 'image/png'});
}
