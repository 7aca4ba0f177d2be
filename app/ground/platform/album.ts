import {File, Paths} from 'expo-file-system';
import {Asset, requestPermissionsAsync} from 'expo-media-library';

const PNG = 'data:image/png;base64,';

/** Adds what the app's own camera has taken. */
export async function keepInAlbum(path: string) {
  const {granted} = await requestPermissionsAsync(true);
  if (granted) await Asset.create(path);
}

/** Saves a picture, given as its address or as PNG data, among the user's photos. */
export async function saveToAlbum(picture: string) {
  const {granted} = await requestPermissionsAsync(true);
  if (!granted) throw new Error('The user keeps the album to themselves');
  const file = new File(Paths.cache, `${Math.floor(Math.random() * 10_000_000)}.png`);
  try {
    if (picture.includes(PNG)) await file.write(picture.slice(picture.indexOf(PNG) + PNG.length), {encoding: 'base64'});
    else await File.downloadFileAsync(picture, file, {idempotent: true});
    await Asset.create(file.uri);
  } finally {
    if (file.exists) file.delete();
  }
}
