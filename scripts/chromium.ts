import {execFileSync} from 'node:child_process';
import {accessSync, constants, existsSync} from 'node:fs';
import {delimiter, join} from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome', 'msedge'];
const MAC = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

/** The browser for journeys: the one of the setting CHROMIUM, else one of the machine, else Debian's, installed now. */
export function findChromium(): string {
  const found = look();
  if (found) return found;
  if (process.platform === 'linux' && process.getuid?.() === 0 && onPath('apt-get')) {
    console.log('Installing Chromium…');
    execFileSync('apt-get', ['update', '-qq'], {stdio: 'ignore'});
    const env = {...process.env, DEBIAN_FRONTEND: 'noninteractive'};
    execFileSync('apt-get', ['install', '-y', '-qq', 'chromium', 'fonts-noto-cjk'], {stdio: 'ignore', env});
    const installed = look();
    if (installed) return installed;
  }
  throw new Error('No Chromium or Chrome found. Install one, or name its file in the setting CHROMIUM.');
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
