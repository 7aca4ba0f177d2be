/**
 * Draws the films, covers and papers with which the gallery of courses begins: `node scripts/lessons.ts`, or with the names of some
 * films. It needs ffmpeg, Chromium and fonts with Chinese signs.
 */
import {mkdirSync, rmSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import sharp from 'sharp';
import {encode} from './encode.ts';
import {coverPage, covers} from './lessons/covers.ts';
import {films} from './lessons/films.ts';
import type {Film, Scene} from './lessons/film.ts';
import {HEIGHT, WIDTH, word} from './lessons/look.ts';
import {melody} from './lessons/melody.ts';
import {printPapers} from './lessons/papers.ts';

const RATE = 15;
/** Frames in which one picture turns into the next. */
const FADE = 6;
const folder = join(import.meta.dirname, '../service/learning/films/seeded');

/** In frames: nobody reads more than six signs a second with a picture above them. */
const framesOf = ({says}: Scene) => Math.round(Math.max(2.6, 1.3 + says.length * 0.17) * RATE);

/**
 * The most signs that a caption has in a single line. Of two lines, each may have two more.
 */
const LINE = 22;

/** In two lines where one doesn't hold it, parted where the reader takes a breath. */
function linesOf(text: string) {
  if (text.length <= LINE) return [text];
  const middle = text.length / 2;
  // Each break lies behind its punctuation mark, so the mark stays on the first line. One that
  // ends the text is left out, as it would leave the second line empty.
  const breaks = [...text.matchAll(/[，。：；、]/g)].map(({index}) => index + 1).filter(at => at < text.length);
  // The break nearest the middle makes the lines most alike in length. Without any break this is
  // undefined, and the text is refused below.
  const at = breaks.toSorted((one, other) => Math.abs(one - middle) - Math.abs(other - middle))[0];
  const parts = at ? [text.slice(0, at), text.slice(at)] : [];
  if (!parts.length || parts.some(part => part.length > LINE + 2)) throw new Error(`Too long for two lines: ${text}`);
  return parts;
}

const page = ({look}: Film, {says, art}: Scene) => {
  const caption = linesOf(says);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" color="${look.ink}">
    <rect width="100%" height="100%" fill="${look.ground}"/>
    ${art}
    ${caption.map((line, at) => word(WIDTH / 2, (caption.length > 1 ? 460 : 482) + at * 46, line, {size: 36, color: look.ink, serif: false, weight: 600})).join('')}
  </svg>`;
};

/**
 * Without alpha each pixel has three bytes, which is what `rgb24` in `make` announces. A fourth
 * byte would shift all colours.
 */
const pixels = (svg: string) => sharp(Buffer.from(svg)).removeAlpha().raw().toBuffer();

/**
 * Both pictures must have the same size. `part` runs from 0, all `from`, to 1, all `to`.
 */
function between(from: Buffer, to: Buffer, part: number) {
  const mixed = Buffer.allocUnsafe(from.length);
  for (let at = 0; at < from.length; at++) mixed[at] = from[at] + (to[at] - from[at]) * part;
  return mixed;
}

/**
 * Yields one picture per frame, drawing each scene just once. The fade takes up the first six
 * frames of the new scene, mixed at 1/7 to 6/7, so it adds nothing to the film's length. The first
 * scene has nothing to fade from.
 */
async function* picturesOf(film: Film, frames: readonly number[]) {
  let last: Buffer | undefined;
  for (const [at, scene] of film.scenes.entries()) {
    const picture = await pixels(page(film, scene));
    for (let frame = 0; frame < frames[at]; frame++)
      yield last && frame < FADE ? between(last, picture, (frame + 1) / (FADE + 1)) : picture;
    last = picture;
  }
}

async function make(name: string, film: Film) {
  // Ten signs take 1.3 + 1.7 = 3 seconds, or 45 frames; seven or fewer get the least, 39. The
  // melody is given the same counts in seconds, so that sound and picture change together.
  const frames = film.scenes.map(framesOf);
  const sound = join(folder, `${name}.wav`);
  writeFileSync(sound, melody(frames.map(count => count / RATE)));
  const input = `-f rawvideo -pix_fmt rgb24 -s ${WIDTH}x${HEIGHT} -framerate ${RATE}`;
  const more = ['-i', sound, ...'-g 120 -c:a aac -b:a 16k -ac 1 -map_metadata -1'.split(' ')];
  await encode(join(folder, `${name}.mp4`), input, picturesOf(film, frames), more);
  // The sound is only needed until the film is encoded, hence the `await` before it goes.
  rmSync(sound);
}

/** In ms. */
function lengthOf({title, scenes}: Film) {
  // Counted from the rounded frames, as the film itself is, rather than from the seconds wished
  // for.
  const length = Math.round((scenes.reduce((sum, scene) => sum + framesOf(scene), 0) / RATE) * 1000);
  if (length < 20_000 || length > 60_000) throw new Error(`${title} takes ${length} ms`);
  return length;
}

if (import.meta.main) {
  const course = join(import.meta.dirname, '../service/learning/courses');
  for (const each of [folder, join(course, 'covers'), join(course, 'papers')]) mkdirSync(each, {recursive: true});
  // Without names everything is drawn. With some, only these are, and "covers" and "papers" count
  // as names too.
  const wanted = process.argv.slice(2);
  if (!wanted.length || wanted.includes('covers'))
    for (const [number, art] of Object.entries(covers))
      await sharp(Buffer.from(coverPage(art)))
        .webp({quality: 84})
        .toFile(join(course, 'covers', `${number}.webp`));
  if (!wanted.length || wanted.includes('papers'))
    await printPapers((name, paper) => writeFileSync(join(course, 'papers', `${name}.pdf`), paper));
  // All films are measured, whichever are wanted, because the file of lengths is written anew as a
  // whole. A film that is too short or too long therefore stops the run before any film is
  // encoded.
  const lengths = Object.entries(films).map(([name, film]) => `  ${name}: ${lengthOf(film)},\n`);
  writeFileSync(
    join(folder, 'lengths.ts'),
    `/** In ms; written by scripts/lessons.ts. */\nexport const lengths = {\n${lengths.join('')}};\n`,
  );
  for (const [name, film] of Object.entries(films)) {
    if (wanted.length && !wanted.includes(name)) continue;
    await make(name, film);
    console.log(name);
  }
}
