import {stat, writeFile} from 'node:fs/promises';
import {dirname, join} from 'node:path';
import sharp from 'sharp';
import {refuse} from '../refusal.ts';
import {Unfinished} from '../aside.ts';
import {inTurn} from '../inTurn.ts';
import {TooBusy, Turns} from '../Turns.ts';
import {rewriteFilm} from './film.ts';
import {redrawHeic} from './heic.ts';
import {isPicture, mimeOf} from './kindOf.ts';

type Kept = {path: string; ext: string; width?: number; height?: number};

/** A camera of 108 million dots is the largest that phones have. Larger pictures are made to fill the memory. */
const MOST_DOTS = 120_000_000;
/** No camera writes more. A moving picture of millions of tiny ones would take minutes to look through. */
const MOST_BYTES = 100 * 2 ** 20;
/** Pictures of more dots take turns: a dozen of the largest at once would need four gigabytes of memory. */
const LARGE = 20_000_000;
/** Nearly all is done in a second, and a busy machine takes several times as long. Hours of the smallest packets take minutes. */
const USUAL_LIMIT = 8000;
const FILM_LIMIT = 120_000;
const PHOTO_LIMIT = 20_000;
/** A copied film has a new table of contents, and hardly ever grows. */
const GROWTH = 2 ** 20;

/** Phones wait for an answer, and their users for the phone. */
const PATIENCE = 90_000;
const [pictures, largePictures] = [4, 1].map(most => new Turns(most, PATIENCE));
const rewriteInTurn = inTurn(join(import.meta.dirname, 'film.ts'), rewriteFilm, {
  thread: 'films',
  usual: USUAL_LIMIT,
  within: FILM_LIMIT,
  patience: PATIENCE,
});
const redrawInTurn = inTurn(join(import.meta.dirname, 'heic.ts'), redrawHeic, {
  thread: 'photos',
  usual: USUAL_LIMIT,
  within: PHOTO_LIMIT,
  patience: PATIENCE,
});

/**
 * Turns a file that arrives into one that we keep. Cameras write the place and the phone's model into pictures and films, and how
 * the phone was held; we keep only what one sees and hears, upright. The result lies beside the file that has arrived.
 */
export async function keepable(userId: number, arrived: string, ext: string): Promise<Kept> {
  if (/^(video|audio)\//.test(mimeOf(ext))) return keepableFilm(userId, arrived, ext);
  if (mimeOf(ext).startsWith('image/') && (await stat(arrived)).size > MOST_BYTES) refuse('文件太大');
  // Few browsers and no older phone can show these.
  const shown = ext === 'heic' || ext === 'avif' ? 'jpg' : ext;
  const path = join(dirname(arrived), `kept.${shown}`);
  if (ext === 'heic') {
    const size = await redrawInTurn(userId, arrived, MOST_DOTS).catch(error => {
      if (error instanceof TooBusy) throw error;
    });
    if (!size) return refuse('图片已损坏');
    await writeFile(path, size.picture, {mode: 0o600});
    return {path, ext: shown, width: size.width, height: size.height};
  }
  return isPicture(ext) ? {path, ext: shown, ...(await redraw(userId, arrived, path, shown))} : {path: arrived, ext};
}

const rewrite = (...film: Parameters<typeof rewriteInTurn>) =>
  rewriteInTurn(...film).catch(error => {
    if (!(error instanceof Unfinished)) throw error;
    return refuse('这段视频处理不完，请剪短一些，或重新导出为 MP4 再传');
  });

async function keepableFilm(userId: number, arrived: string, ext: string): Promise<Kept> {
  const most = 1.1 * (await stat(arrived)).size + GROWTH;
  const path = join(dirname(arrived), `kept.${ext}`);
  if (await rewrite(userId, arrived, path, ext, most)) return {path, ext};
  // Browsers and screen recorders also put films there that belong in an MP4.
  const film = join(dirname(arrived), 'kept.mp4');
  if (ext === 'webm' && (await rewrite(userId, arrived, film, 'mp4', most))) return {path: film, ext: 'mp4'};
  return refuse('无法识别这段视频或录音，请换成 MP4 格式');
}

/** All that isn't drawn goes: a second picture behind the first, a film of the moment, notes of the phone's maker. */
async function redraw(userId: number, arrived: string, path: string, ext: string) {
  const isDamaged = () => refuse('图片已损坏');
  // Phones write files that are slightly wrong; only those that break off are broken.
  const rules = {failOn: 'truncated', limitInputPixels: MOST_DOTS} as const;
  const look = () => sharp(arrived, rules).metadata().catch(isDamaged);
  const {pages = 1, isPalette, width, height} = await pictures.take(userId, look);
  const isMoving = pages > 1;
  const picture = sharp(arrived, {...rules, animated: isMoving}).timeout({seconds: PHOTO_LIMIT / 1000});
  if (!isMoving) picture.autoOrient();
  if (ext === 'jpg') picture.jpeg({quality: 90});
  else if (ext === 'webp') picture.webp({quality: 90});
  else if (ext === 'gif') picture.gif();
  else picture.png({palette: isPalette});
  const turns = width * height * pages > LARGE ? largePictures : pictures;
  const {data, info} = await turns.take(userId, () => picture.toBuffer({resolveWithObject: true}).catch(isDamaged));
  // Apart from the drawing: a full disk is no fault of the picture.
  await writeFile(path, data, {mode: 0o600});
  return {width: info.width, height: info.pageHeight ?? info.height};
}
