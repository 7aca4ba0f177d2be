import {spawn} from 'node:child_process';
import {once} from 'node:events';
import {pipeline} from 'node:stream/promises';

/** Animated films, small for their sharpness. */
const DRAWN = '-c:v libx264 -preset veryslow -tune animation -crf 30 -pix_fmt yuv420p -movflags +faststart'.split(' ');

/** Makes a film of pictures, as fast as ffmpeg takes them; `input` says how they are written, `more` what else the film has. */
export async function encode(file: string, input: string, pictures: AsyncIterable<Buffer>, more: string[] = []) {
  const options = ['-y', '-loglevel', 'error', ...input.split(' '), '-i', '-', ...more, ...DRAWN, file];
  const ffmpeg = spawn('ffmpeg', options, {stdio: ['pipe', 'inherit', 'inherit']});
  const [[code]] = await Promise.all([once(ffmpeg, 'close'), pipeline(pictures, ffmpeg.stdin)]);
  if (code !== 0) throw new Error(`ffmpeg made no ${file}`);
}
