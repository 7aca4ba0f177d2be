import {type ChildProcess, execFileSync, spawn} from 'node:child_process';
import {
  chmodSync,
  copyFileSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import {tmpdir} from 'node:os';
import {delimiter, join} from 'node:path';
import {afterAll, expect, test} from 'vitest';

// A project whose npm takes until it may end, and whose one script is a small service.
const root = mkdtempSync(join(tmpdir(), 'ruvazu-'));
const children: ChildProcess[] = [];
afterAll(() => {
  for (const child of children) child.kill('SIGKILL');
  rmSync(root, {recursive: true});
});
mkdirSync(join(root, 'scripts'));
mkdirSync(join(root, 'bin'));
copyFileSync(join(import.meta.dirname, 'run.mjs'), join(root, 'scripts/run.mjs'));
writeFileSync(join(root, 'package-lock.json'), '{}');
const npm = join(root, 'bin/npm');
writeFileSync(
  npm,
  `#!/bin/sh
trap '' INT TERM
echo begun >> "${root}/installs"
if [ -e node_modules ]; then exit; fi
mkdir -p node_modules/node/bin
while [ -d "${root}" ] && [ ! -e "${root}/mayEnd" ]; do sleep 0.1; done
ln -s "${process.execPath}" node_modules/node/bin/node
`,
);
chmodSync(npm, 0o755);
writeFileSync(
  join(root, 'scripts/service.mjs'),
  `process.send('ready', () => console.log('up ' + process.pid));
process.on('disconnect', () => process.exit());
setInterval(() => {}, 1000);`,
);

function start() {
  const env = {...process.env, PATH: join(root, 'bin') + delimiter + process.env.PATH};
  const child = spawn(process.execPath, [join(root, 'scripts/run.mjs'), 'service.mjs'], {env});
  children.push(child);
  let said = '';
  for (const output of [child.stdout, child.stderr]) output.on('data', part => (said += part));
  return {child, said: () => said, services: () => [...said.matchAll(/up (\d+)/g)].map(([, pid]) => Number(pid))};
}
/** One that has ended keeps its number until somebody takes note, which some containers never do. */
const isAlive = (pid: number) => {
  try {
    process.kill(pid, 0);
    return !/^[ZX]/.test(execFileSync('ps', ['-o', 'stat=', '-p', String(pid)], {encoding: 'utf8'}));
  } catch {
    return false;
  }
};

test('a start that was killed while it installed leaves no half-filled folder to the next one', async () => {
  const killed = start();
  await expect.poll(killed.said).toContain('Installing packages');
  await expect.poll(() => existsSync(join(root, '.build/installing'))).toBe(true);
  killed.child.kill('SIGKILL');
  const next = start();
  await expect.poll(next.said).toContain('Waiting for that');
  writeFileSync(join(root, 'mayEnd'), '');
  await expect.poll(next.services).toHaveLength(1);
  expect(readFileSync(join(root, 'installs'), 'utf8')).toBe('begun\nbegun\n');
  next.child.kill('SIGTERM');
  await expect.poll(() => isAlive(next.services()[0])).toBe(false);
});

test('a service that dies comes back, and ends with the command that has started it', async () => {
  const {child, services} = start();
  await expect.poll(services).toHaveLength(1);
  process.kill(services()[0], 'SIGKILL');
  await expect.poll(services).toHaveLength(2);
  child.kill('SIGKILL');
  await expect.poll(() => isAlive(services()[1])).toBe(false);
});

test('Ctrl-C ends an installation at once, although npm would rather go on', async () => {
  for (const left of ['node_modules', 'mayEnd']) rmSync(join(root, left), {recursive: true});
  const {child} = start();
  const installing = join(root, '.build/installing');
  await expect.poll(() => existsSync(installing)).toBe(true);
  const npmId = Number(readFileSync(installing, 'utf8'));
  child.kill('SIGINT');
  await expect.poll(() => [child.exitCode, isAlive(npmId)]).toEqual([137, false]);
});
