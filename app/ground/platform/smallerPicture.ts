import {ImageManipulator, SaveFormat} from 'expo-image-manipulator';

const MAY_BE_CLEAR = /png|gif|webp/;

/** A picture whose shorter side has no more dots than this. One that people may see through stays so. */
export async function smallerPicture({path, mime}: {path: string; mime: string}, side: number) {
  const context = ImageManipulator.manipulate(path);
  const whole = await context.renderAsync();
  const scale = side / Math.min(whole.width, whole.height);
  if (scale < 1) context.resize({width: Math.round(whole.width * scale)});
  const small = await context.renderAsync();
  const [format, kind] = MAY_BE_CLEAR.test(mime) ? [SaveFormat.WEBP, 'webp'] : [SaveFormat.JPEG, 'jpeg'];
  const {uri} = await small.saveAsync({compress: 0.8, format});
  // The engine sees nothing of the 50 MB behind each of them, and would be in no hurry.
  for (const held of [whole, small, context]) held.release();
  return {path: uri, mime: `image/${kind}`, name: `picture.${kind}`};
}
