import {ImageManipulator, SaveFormat} from 'expo-image-manipulator';

const MAY_BE_CLEAR = /png|gif|webp/;

/** A picture no wider than this. One that people may see through stays so. */
export async function smallerPicture({path, mime}: {path: string; mime: string}, width: number) {
  const context = ImageManipulator.manipulate(path);
  const whole = await context.renderAsync();
  if (whole.width > width) context.resize({width});
  const isClear = MAY_BE_CLEAR.test(mime);
  const {uri} = await (await context.renderAsync()).saveAsync({
    compress: 0.75,
    format: isClear ? SaveFormat.PNG : SaveFormat.JPEG,
  });
  return {path: uri, name: isClear ? 'picture.png' : 'picture.jpg'};
}
