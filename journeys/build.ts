import {buildWeb} from '../scripts/build.ts';
import {findChineseFont, findChromium} from '../scripts/chromium.ts';

/** Every journey uses the same built app and browser. Whatever is missing is installed here once, and not by each worker. */
export async function setup() {
  process.env.CHROMIUM = findChromium();
  findChineseFont();
  await buildWeb();
}
