import type {Input} from 'mediabunny';
import {aside} from '../../ground/aside.ts';

/** Loaded with the first film only: the service starts quicker than this loads. */
const media = () => import('mediabunny');

/** Films that were taken in earlier may be WebM. */
export type Facts = {ext: 'mp4' | 'webm'; duration: number; width: number; height: number};
/** Or why nobody could watch it. */
export type Reading = Facts | {fault: string};

/** Codecs that every phone and browser plays. iPhones play no WebM. */
const isPlayed = (codec: string | null) => ['avc', 'aac', 'mp3'].includes(codec ?? '');
/** The profiles of H.264 that phones play: 10 bits for a colour, or all colours of each dot, are for studios. */
const isForPhones = (codec = '') => /^avc[13]\.(42|4d|58|64)/i.test(codec);

async function factsOf(path: string): Promise<Reading> {
  let input: Input | undefined;
  try {
    input = await open(path);
    const film = await input.getPrimaryVideoTrack();
    if (!film) return {fault: '这个文件里没有画面'};
    const sound = await input.getPrimaryAudioTrack();
    const {codec} = (await film.getDecoderConfig()) ?? {};
    if (!isPlayed(await film.getCodec()) || !isForPhones(codec) || (sound && !isPlayed(await sound.getCodec())))
      return {fault: '很多手机放不了这种视频，请导出为 MP4（H.264）再传'};
    const [width, height] = [await film.getDisplayWidth(), await film.getDisplayHeight()];
    return {ext: 'mp4', width, height, duration: Math.round((await input.computeDuration()) * 1000)};
  } catch {
    return {fault: '这个视频已损坏，或不是视频'};
  } finally {
    input?.dispose();
  }
}

/**
 * Copies a film up to `end` without encoding it again. The parts that players need first come first in the copy, so they show a
 * picture before they have the rest, and jump without loading what lies between.
 */
async function copyUntil(path: string, target: string, ext: Facts['ext'], end?: number) {
  const {Conversion, FilePathTarget, Mp4OutputFormat, Output, WebMOutputFormat} = await media();
  const input = await open(path);
  try {
    // The room that is kept free at the start of a long film would be most of a short one.
    const mp4 = () => new Mp4OutputFormat({fastStart: end ? 'in-memory' : 'reserve'});
    const output = new Output({
      format: ext === 'mp4' ? mp4() : new WebMOutputFormat(),
      target: new FilePathTarget(target),
    });
    const trim = end ? {end: end / 1000} : undefined;
    // The place where somebody stood when they filmed is nobody else's business.
    const copying = await Conversion.init({input, output, trim, tags: {}, showWarnings: false});
    await copying.execute();
  } finally {
    input.dispose();
  }
}

async function open(path: string) {
  const {ALL_FORMATS, FilePathSource, Input: Opened} = await media();
  return new Opened({source: new FilePathSource(path), formats: ALL_FORMATS});
}

/** The longest film that somebody may send is copied in half of this. */
const LIMIT = 300_000;
/** Others would wait for their pictures while a long film is copied. */
const rules = {thread: 'copies', within: LIMIT};

export const readFilm = aside(import.meta.filename, factsOf, rules);
export const copyFilm = aside(import.meta.filename, copyUntil, rules);
export {copyUntil, factsOf};
