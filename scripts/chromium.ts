import {execFileSync} from 'node:child_process';
import {accessSync, constants, existsSync} from 'node:fs';
import {delimiter, join} from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome', 'msedge'];
const MAC = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

/** The browser for journeys: the one of the setting CHROMIUM, else one of the machine, else Debian's, installed now. */
export function findChromium(): string {
  let found = look();
  if (!found && install('chromium')) found = look();
  if (found) return found;
  throw new Error('No Chromium or Chrome found. Install one, or name its file in the setting CHROMIUM.');
}

/** Nothing depends on it but what measures words or shows them, so a machine that can't get one goes on without. */
export function findChineseFont() {
  if (readsChinese() || install('fonts-noto-cjk')) return;
  console.log(
    'There is no font with Chinese letters. Words are narrower without one, and journeys that measure them fail.',
  );
}

/** Only Linux comes without such a font. */
function readsChinese() {
  if (!onPath('fc-list')) return true;
  try {
    return execFileSync('fc-list', [':lang=zh'], {timeout: MINUTE}).length > 0;
  } catch {
    return true;
  }
}

/** A source that doesn't answer is given up soon: by itself apt waits for each of them for minutes. */
const IMPATIENT = [
  '-qq',
  '-o',
  'Acquire::Retries=0',
  '-o',
  'Acquire::http::Timeout=10',
  '-o',
  'Acquire::https::Timeout=10',
];
const MINUTE = 60_000;

/** Debian's package, where this user may install it. Answers whether it is there now. */
function install(name: string) {
  if (process.platform !== 'linux' || process.getuid?.() !== 0 || !onPath('apt-get')) return false;
  console.log(`Installing ${name}…`);
  const env = {...process.env, DEBIAN_FRONTEND: 'noninteractive'};
  try {
    execFileSync('apt-get', ['update', ...IMPATIENT], {stdio: 'ignore', timeout: MINUTE});
    // Without a limit of its own: what is cut off while it unpacks leaves the machine's packages broken.
    execFileSync('apt-get', ['install', '-y', ...IMPATIENT, name], {stdio: 'ignore', env});
    return true;
  } catch {
    console.log(`${name} can't be installed here.`);
    return false;
  }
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
