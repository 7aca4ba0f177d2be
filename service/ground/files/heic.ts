import {readFile} from 'node:fs/promises';
import sharp from 'sharp';

/** Draws a photo of an iPhone as JPEG, upright. Nothing for one of more dots than that. */
export async function redrawHeic(from: string, mostDots: number) {
  const head = await sharp(from).metadata();
  if (head.width * head.height > mostDots) return undefined;
  // Only the thread that draws such photos needs it.
  const {default: decode} = await import('heic-decode');
  const {width, height, data} = await decode({buffer: await readFile(from)});
  const picture = await sharp(data, {raw: {width, height, channels: 4}})
    .jpeg({quality: 90})
    .toBuffer();
  return {picture, width, height};
}
