import {spawn} from 'node:child_process';
import {join} from 'node:path';
import {buildPhones, buildWeb, firstBundle, phoneBundle, root, webDir} from './build.ts';
import {findChromium} from './chromium.ts';
import {unusedExports} from './exports.ts';
import {wrongImports} from './layers.ts';
import {nakedValues} from './looks.ts';
import {garbledSentences} from './sentences.ts';

/** Compressed bytes. Code that makes it grow belongs behind an `import()`: see "The first screen" in ARCHITECTURE.md. */
const FIRST_SCREEN = 185_000;

type Check = [name: string, run: () => Promise<void>];

const browser = findBrowser();

const tool =
  (file: string, ...args: string[]) =>
  () =>
    command(process.execPath, join(root, 'node_modules', file), ...args);
const vitest = (...projects: string[]) =>
  tool('vitest/vitest.mjs', 'run', ...projects.flatMap(project => ['--project', project]));

/** Rows run one after another, the checks of a row side by side: each row keeps the machine busy without crowding it. */
const rows: Check[][] = [
  [
    ['types', tool('typescript/bin/tsc')],
    ['lint', tool('oxlint/bin/oxlint', '--deny-warnings')],
    ['layers', findsNothing(wrongImports)],
    ['looks', findsNothing(nakedValues)],
    ['sentences', findsNothing(garbledSentences)],
    ['exports', findsNothing(unusedExports)],
    ['format', tool('@biomejs/biome/bin/biome', 'format', '.')],
    ['browser bundle', checkFirstScreen],
  ],
  [
    ['unit tests', vitest('node', 'app')],
    ['editions for phones', checkPhones],
  ],
  // Alone: they wait for a browser, which others would keep waiting.
  browser ? [['journeys', vitest('journeys')]] : [],
];

let failed = 0;
let passed = 0;
for (const row of rows) {
  await Promise.all(
    row.map(async ([name, run]) => {
      const start = Date.now();
      try {
        await run();
        passed++;
        console.log(`✓ ${name} (${((Date.now() - start) / 1000).toFixed(1)} s)`);
      } catch (error) {
        failed++;
        console.log(`✗ ${name}\n${error instanceof Error ? error.message : error}`);
      }
    }),
  );
}
console.log(`${passed} passed, ${failed} failed${browser ? '' : ', 1 skipped'}`);
process.exitCode = failed ? 1 : 0;

/** Without a browser everything else is still worth trying, except where nobody reads what was left out. */
function findBrowser() {
  try {
    return (process.env.CHROMIUM = findChromium());
  } catch (error) {
    if (process.env.CI) throw error;
    console.log(`${(error as Error).message}\nThe journeys are left out.`);
  }
}

function findsNothing(find: () => string[]) {
  return async () => {
    const found = find();
    if (found.length) throw new Error(found.join('\n'));
  };
}

async function checkFirstScreen() {
  await buildWeb();
  const size = firstBundle(webDir);
  if (size > FIRST_SCREEN) throw new Error(`The first screen loads ${size} bytes, more than ${FIRST_SCREEN}.`);
}

/** Both are compiled for phones, and every page is opened. */
async function checkPhones() {
  await buildPhones();
  const folder = {darwin: 'osx-bin', win32: 'win64-bin'}[process.platform as string] ?? 'linux64-bin';
  const compiler = join(root, 'node_modules/hermes-compiler/hermesc', folder, 'hermesc');
  const compile = (platform: 'android' | 'ios') =>
    command(compiler, '-w', '-O0', '-emit-binary', '-out', join(root, `.build/${platform}.hbc`), phoneBundle(platform));
  await Promise.all([compile('android'), compile('ios'), vitest('phones')()]);
}

/** Its output is shown only when it fails, whole and in one piece. */
function command(program: string, ...args: string[]) {
  return new Promise<void>((resolve, reject) => {
    const child = spawn(program, args, {cwd: root, env: {...process.env, NO_COLOR: '1'}});
    const output: Buffer[] = [];
    child.stdout.on('data', part => output.push(part));
    child.stderr.on('data', part => output.push(part));
    child.on('error', reject);
    child.on('close', code => (code === 0 ? resolve() : reject(new Error(Buffer.concat(output).toString()))));
  });
}
