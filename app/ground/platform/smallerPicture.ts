import {ImageManipulator, SaveFormat} from 'expo-image-manipulator';

const MAY_BE_CLEAR = /png|gif|webp/;

/** A picture whose shorter side has no more dots than this. One that people may see through stays so. */
export async function smallerPicture({path, mime}: {path: string; mime: string}, side: number) {
  const context = ImageManipulator.manipulate(path);
  const {width, height} = await context.renderAsync();
  const scale = side / Math.min(width, height);
  if (scale < 1) context.resize({width: Math.round(width * scale)});
  const [format, kind] = MAY_BE_CLEAR.test(mime) ? [SaveFormat.WEBP, 'webp'] : [SaveFormat.JPEG, 'jpeg'];
  const {uri} = await (await context.renderAsync()).saveAsync({compress: 0.8, format});
  return {path: uri, mime: `image/${kind}`, name: `picture.${kind}`};
}
