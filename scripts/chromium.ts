import {execFileSync} from 'node:child_process';
import {accessSync, constants, existsSync} from 'node:fs';
import {delimiter, join} from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome', 'msedge'];
const MAC = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

/** The browser for journeys: the one of the setting CHROMIUM, else one of the machine, else Debian's, installed now. */
export function findChromium(): string {
  const found = look();
  const lacks = [found ? '' : 'chromium', readsChinese() ? '' : 'fonts-noto-cjk'].filter(Boolean);
  if (lacks.length && process.platform === 'linux' && process.getuid?.() === 0 && onPath('apt-get')) {
    console.log(`Installing ${lacks.join(' and ')}…`);
    const env = {...process.env, DEBIAN_FRONTEND: 'noninteractive'};
    execFileSync('apt-get', ['update', '-qq'], {stdio: 'ignore'});
    execFileSync('apt-get', ['install', '-y', '-qq', ...lacks], {stdio: 'ignore', env});
  } else if (lacks.includes('fonts-noto-cjk')) {
    console.log(
      'There is no font with Chinese letters. Words are narrower without one, and journeys that measure them fail.',
    );
  }
  const installed = found ?? look();
  if (installed) return installed;
  throw new Error('No Chromium or Chrome found. Install one, or name its file in the setting CHROMIUM.');
}

/** Only Linux comes without such a font. */
function readsChinese() {
  return !onPath('fc-list') || execFileSync('fc-list', [':lang=zh']).length > 0;
}

function look() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  for (const name of NAMES) {
    const file = onPath(name);
    if (file) return file;
  }
  return existsSync(MAC) ? MAC : undefined;
}

function onPath(name: string) {
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    const file = join(folder, name);
    try {
      accessSync(file, constants.X_OK);
      return file;
    } catch {}
  }
}
