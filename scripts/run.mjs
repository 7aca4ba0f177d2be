// Runs a script of this folder on the Node that the project brings along, after installing what is missing.
// This file alone has to work on whatever Node the machine has.
import {spawn} from 'node:child_process';
import {createHash} from 'node:crypto';
import {existsSync, mkdirSync, readFileSync, rmSync, statSync, writeFileSync} from 'node:fs';
import {delimiter, join} from 'node:path';
import {setTimeout as sleep} from 'node:timers/promises';

const SECOND = 1000;
const MINUTE = 60 * SECOND;

const root = join(import.meta.dirname, '..');
const modules = join(root, 'node_modules');
/** Stands in the folder once all packages are there. */
const stamp = join(modules, '.installed');
/** Names the npm that is at work. */
const atWork = join(root, '.build', 'installing');
const wanted = createHash('sha256')
  .update(readFileSync(join(root, 'package-lock.json')))
  .digest('hex');

let child;
let isInstalling = false;
let isStopping = false;
function stop(signal) {
  isStopping = true;
  // npm would go on for a minute. What it leaves half done is cleared by the next start.
  child?.kill(isInstalling ? 'SIGKILL' : signal);
}
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => stop(signal));
// npm, told to stop, stops only the shell that stands between us.
const parent = process.ppid;
setInterval(() => process.ppid === parent || isStopping || stop('SIGTERM'), SECOND / 2).unref();

/** Answers the code with which it ends. */
function run(program, args, options) {
  child = spawn(program, args, {cwd: root, stdio: 'inherit', ...options});
  return new Promise((resolve, reject) => {
    child.on('error', reject);
    // Not at its exit, when its last message may be unread.
    child.on('close', (code, signal) => resolve(code ?? (signal === 'SIGKILL' ? 137 : 1)));
  });
}

const isInstalled = () => existsSync(stamp) && readFileSync(stamp, 'utf8') === wanted;

/** Whether another start installs packages, or was killed and has left its npm behind. */
function isAtWork() {
  try {
    // After a restart of the machine another program may have that number.
    if (Date.now() - statSync(atWork).mtimeMs > 60 * MINUTE) return false;
    const id = Number(readFileSync(atWork, 'utf8'));
    return process.kill(id, 0) && !isZombie(id);
  } catch {
    return false;
  }
}

/** It has ended, and nobody has taken note: in containers that may last for ever. */
function isZombie(id) {
  const file = `/proc/${id}/stat`;
  return existsSync(file) && /\) Z [^)]*$/.test(readFileSync(file, 'utf8'));
}

async function install() {
  // npm takes a folder that it had half filled for a whole one.
  if (existsSync(stamp)) rmSync(stamp);
  else rmSync(modules, {recursive: true, force: true});
  console.log('Installing packages…');
  isInstalling = true;
  const start = Date.now();
  const clock = setInterval(
    () => console.log(`Still installing packages (${Math.round((Date.now() - start) / SECOND)} s)…`),
    15 * SECOND,
  );
  const ending = run('npm', ['install', '--no-audit', '--no-fund', '--loglevel=error'], {
    shell: process.platform === 'win32',
  });
  mkdirSync(join(root, '.build'), {recursive: true});
  writeFileSync(atWork, String(child.pid));
  const code = await ending;
  clearInterval(clock);
  rmSync(atWork, {force: true});
  if (code || isStopping) process.exit(code || 1);
  isInstalling = false;
  writeFileSync(stamp, wanted);
}

if (!isInstalled() && isAtWork()) console.log('Packages are being installed already. Waiting for that…');
while (!isInstalled() && isAtWork() && !isStopping) await sleep(SECOND);
if (isStopping) process.exit(1);
if (!isInstalled()) await install();

const node = join(modules, 'node', 'bin', process.platform === 'win32' ? 'node.exe' : 'node');
const [script, ...args] = process.argv.slice(2);
let wasReady = false;
for (let pause = SECOND; ; pause = Math.min(2 * pause, MINUTE)) {
  const ending = run(node, [join(root, 'scripts', script), ...args], {
    stdio: ['inherit', 'inherit', 'inherit', 'ipc'],
    env: {...process.env, PATH: join(modules, 'node', 'bin') + delimiter + process.env.PATH},
  });
  child.on('message', said => {
    if (said !== 'ready') return;
    wasReady = true;
    pause = SECOND;
  });
  const code = await ending;
  // Only what has run well, as the service does, is worth another try.
  if (isStopping || !code || !wasReady) process.exit(code);
  console.error(`The service has ended (${code}). It starts again in ${pause / SECOND} s.`);
  await sleep(pause);
  if (isStopping) process.exit(1);
}
