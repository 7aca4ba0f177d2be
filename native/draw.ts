import {readFileSync} from 'node:fs';
import {join} from 'node:path';
import sharp from 'sharp';

// Phones want pictures where browsers take the drawing. Run this when that has changed: `node native/draw.ts`.
const drawing = readFileSync(join(import.meta.dirname, '../public/icon.svg'), 'utf8');
const sign = drawing.replace(/<rect [^>]+rx="22"[^>]*>/, '');

/** `view` is the part of the drawing that fills the picture, in its own units. */
const draw = (name: string, side: number, svg: string, view = '0 0 96 96') =>
  sharp(Buffer.from(svg.replace('0 0 96 96', view).replace('<svg', `<svg width="${side}" height="${side}"`)))
    .png({palette: true})
    .toFile(join(import.meta.dirname, name));

// Each system cuts its own shape out of a full square; Android shows no more than the middle two thirds of it.
await draw('icon.png', 1024, drawing.replace('rx="22"', ''));
await draw('sign.png', 432, sign, '-24 -24 144 144');
await draw('notice.png', 96, sign, '12 12 72 72');
await draw('splash.png', 512, drawing);
