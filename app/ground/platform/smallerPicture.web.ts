/*
 * Draws a picture anew with its shorter side at most `side` dots, and gives it a blob address and
 * the type that the browser really wrote.
 */
import {contentOf} from './contentOf.ts';

const MAY_BE_CLEAR = /png|gif|webp/;

export async function smallerPicture({path, mime}: {path: string; mime: string}, side: number) {
  const picture = await createImageBitmap(await (await fetch(path)).blob());
  // Never above 1, so small pictures aren't blown up. With a side of 1000, 4000 by 3000 becomes
  // 1333 by 1000.
  const scale = Math.min(1, side / Math.min(picture.width, picture.height));
  const canvas = Object.assign(document.createElement('canvas'), {
    width: Math.round(picture.width * scale),
    height: Math.round(picture.height * scale),
  });
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height);
  picture.close();
  const kind = MAY_BE_CLEAR.test(mime) ? 'image/webp' : 'image/jpeg';
  const content = await contentOf(canvas, 0.8, kind);
  // Some browsers write no WebP, and give PNG instead.
  const {type} = content;
  return {path: URL.createObjectURL(content), mime: type, name: `picture.${type.slice('image/'.length)}`};
}
