import {bbcodeToHtml, isFormatted} from './bbcodeToHtml.ts';
import {parseHtml} from './parseHtml.ts';
import {picturesIn, wordsOf} from './words.ts';

/** Beginnings without an end, and what else makes a reader look through a text again and again. */
const hostile =
  '[url= [url=x] [p= [code] [list=1] [img] [b] [/b] [color=#fff [video␣src=" <b> </i> <b><i> <p> <script <a␣href= <a␣" <!-- <svg> < & &a ␣ ␣[t';

export async function bench() {
  const times = hostile.split(' ').map(part => {
    const text = part.replaceAll('␣', ' ').repeat(100_000 / part.length) + '</i>'.repeat(10_000);
    const start = performance.now();
    for (const read of [wordsOf, picturesIn, bbcodeToHtml, isFormatted, parseHtml]) read(text);
    return performance.now() - start;
  });
  const slowest = `${Math.max(...times).toFixed(0)} ms`;
  return [{name: '100,000 signs that are to hold a reader up', ours: slowest, beside: 'goal: below 500 ms'}];
}
