import {dirname, join} from 'node:path';
import sharp from 'sharp';
import {refuse} from '../refusal.ts';
import {aside} from '../aside.ts';
import {rewriteFilm} from './film.ts';
import {redrawHeic} from './heic.ts';
import {isPicture, mimeOf} from './kindOf.ts';

type Kept = {path: string; ext: string; width?: number; height?: number};

/** A camera of 108 million dots is the largest that phones have. Larger pictures are made to fill the memory. */
const MOST_DOTS = 120_000_000;
/** Pictures of more dots take turns: a dozen of the largest at once would need four gigabytes of memory. */
const LARGE = 20_000_000;
const FILM_LIMIT = 120_000;
const PHOTO_LIMIT = 20_000;

const rewriteAside = aside(join(import.meta.dirname, 'film.ts'), rewriteFilm, {thread: 'films', within: FILM_LIMIT});
const redrawAside = aside(join(import.meta.dirname, 'heic.ts'), redrawHeic, {thread: 'photos', within: PHOTO_LIMIT});

/**
 * Turns a file that arrives into one that we keep. Cameras write the place and the phone's model into pictures and films, and how
 * the phone was held; we keep only what one sees and hears, upright. The result lies beside the file that has arrived.
 */
export async function keepable(arrived: string, ext: string): Promise<Kept> {
  // Few browsers and no older phone can show these.
  if (ext === 'heic' || ext === 'avif') {
    const photo = join(dirname(arrived), 'kept.jpg');
    const size =
      ext === 'avif'
        ? await redraw(arrived, photo, 'jpg')
        : await redrawAside(arrived, photo, MOST_DOTS).catch(() => undefined);
    return size ? {path: photo, ext: 'jpg', ...size} : refuse('图片已损坏');
  }
  const path = join(dirname(arrived), `kept.${ext}`);
  if (isPicture(ext)) return {path, ext, ...(await redraw(arrived, path, ext))};
  if (!/^(video|audio)\//.test(mimeOf(ext))) return {path: arrived, ext};
  if (await rewriteAside(arrived, path, ext)) return {path, ext};
  // Browsers and screen recorders also put films there that belong in an MP4.
  const film = join(dirname(arrived), 'kept.mp4');
  if (ext === 'webm' && (await rewriteAside(arrived, film, 'mp4'))) return {path: film, ext: 'mp4'};
  return refuse('无法识别这段视频或录音，请换成 MP4 格式');
}

/** All that isn't drawn goes: a second picture behind the first, a film of the moment, notes of the phone's maker. */
async function redraw(arrived: string, path: string, ext: string) {
  // Phones write files that are slightly wrong; only those that break off are broken.
  const rules = {failOn: 'truncated', limitInputPixels: MOST_DOTS} as const;
  try {
    const {pages = 1, isPalette, width: across, height: down} = await sharp(arrived, rules).metadata();
    const isMoving = pages > 1;
    const picture = sharp(arrived, {...rules, animated: isMoving});
    if (!isMoving) picture.autoOrient();
    if (ext === 'jpg') picture.jpeg({quality: 90});
    else if (ext === 'webp') picture.webp({quality: 90});
    else if (ext === 'gif') picture.gif();
    else picture.png({palette: isPalette});
    const draw = () => picture.toFile(path);
    const {width, height, pageHeight = height} = await (across * down * pages > LARGE ? inTurn(draw) : draw());
    return {width, height: pageHeight};
  } catch {
    return refuse('图片已损坏');
  }
}

let last: Promise<unknown> = Promise.resolve();

function inTurn<Result>(work: () => Promise<Result>) {
  const mine = last.then(work);
  last = mine.catch(() => {});
  return mine;
}
