import {File, Paths} from 'expo-file-system';
import {ImageManipulator, SaveFormat} from 'expo-image-manipulator';

/** A picture as text, no wider than this: so it can stand in a draft. */
export async function pictureText(path: string, width: number) {
  const context = ImageManipulator.manipulate(path);
  const whole = await context.renderAsync();
  if (whole.width > width) context.resize({width});
  const {base64} = await (await context.renderAsync()).saveAsync({
    base64: true,
    compress: 0.75,
    format: SaveFormat.JPEG,
  });
  return `data:image/jpeg;base64,${base64}`;
}

/** A file again, for an upload. */
export async function pictureFile(text: string, name: string) {
  const file = new File(Paths.cache, name);
  file.create({overwrite: true});
  file.write(Uint8Array.fromBase64(text.slice(text.indexOf(',') + 1)));
  return file.uri;
}
