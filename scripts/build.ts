import {execFile} from 'node:child_process';
import {createHash} from 'node:crypto';
import {existsSync, globSync, readFileSync, statSync, writeFileSync} from 'node:fs';
import {rename, rm} from 'node:fs/promises';
import {basename, join} from 'node:path';
import {promisify} from 'node:util';
import {brotliCompress, constants, gzip} from 'node:zlib';
import {LOCALES, localeOf} from '../markup/phrasebook/locales.ts';
import {writeOpenings} from './openings.ts';

export const root = join(import.meta.dirname, '..');
export const webDir = join(root, '.build/web');

const run = promisify(execFile);
const SOURCES = [
  'app/**',
  'almanac/**',
  'markup/**',
  'public/**',
  'app.json',
  'babel.config.cjs',
  'metro.config.js',
  'package-lock.json',
];

/** Builds the browser edition unless the one that is there was made from the same sources. */
export async function buildWeb() {
  if (isMadeFrom(digest(), webDir)) return;
  writeOpenings();
  const sources = digest();
  console.log('Building the browser edition…');
  // Made beside the old one and put in its place whole: nobody is served half an app.
  const fresh = `${webDir}-${process.pid}`;
  await bundle('web', fresh);
  speedUpFirstPage(fresh);
  listFiles(fresh);
  await compress(fresh);
  writeFileSync(join(fresh, '.sources'), sources);
  // The service goes on offering the files of the one before: tabs that are open ask for pages by its names.
  const earlier = `${webDir}-earlier`;
  await rm(earlier, {recursive: true, force: true});
  if (existsSync(webDir)) await rename(webDir, earlier);
  await rename(fresh, webDir);
}

const phonesDir = join(root, '.build/phones');

/** Builds the editions for phones as text that can be read, and run without a phone, under the same condition. */
export async function buildPhones() {
  if (isMadeFrom(digest(), phonesDir)) return;
  writeOpenings();
  const sources = digest();
  await bundle(['android', 'ios'], phonesDir, {options: ['--no-bytecode', '--no-minify']});
  writeFileSync(join(phonesDir, '.sources'), sources);
}

export const phoneBundle = (platform: 'android' | 'ios') =>
  join(phonesDir, globSync(`_expo/static/js/${platform}/*.js`, {cwd: phonesDir})[0]);

/** Several platforms at once are made in one process, which looks at the files only once. */
export async function bundle(
  platforms: 'web' | ('android' | 'ios')[],
  folder: string,
  {project = root, options = []}: {project?: string; options?: string[]} = {},
) {
  await rm(folder, {recursive: true, force: true});
  const expo = join(root, 'node_modules/expo/bin/cli');
  const args = [
    expo,
    'export',
    '--output-dir',
    folder,
    ...options,
    ...[platforms].flat().flatMap(platform => ['-p', platform]),
  ];
  const env = {...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1', NODE_ENV: 'production' as const};
  try {
    await run(process.execPath, args, {cwd: project, env, maxBuffer: 1e8});
  } catch (error) {
    const {stdout, stderr} = error as {stdout: string; stderr: string};
    throw new Error(`The bundle for ${[platforms].flat().join(' and ')} does not build:\n${stdout}\n${stderr}`);
  }
}

/**
 * Browsers ask for only two things of little urgency at a time: the sign and the module loader stand in the page itself, so that
 * nothing is before the first script. That comes in halves, which are compiled side by side while they arrive. A bundle is a row
 * of module definitions, and the lines that run them stand at its end.
 */
function speedUpFirstPage(folder: string) {
  const read = (name: string) => readFileSync(join(folder, name), 'utf8');
  const [tag, name] = read('index.html').match(/<script src="([^"]+\/index-[^"]+)" defer><\/script>/)!;
  const script = read(name);
  const middle = script.lastIndexOf('\n__d(', script.length / 2);
  const firstName = name.replace('/index-', '/modules-');
  writeFileSync(join(folder, firstName), script.slice(0, middle));
  writeFileSync(join(folder, name), script.slice(middle));
  const page = read('index.html')
    .replace(tag, () => askForWords(folder, script) + tag.replace(name, firstName) + tag)
    .replace(/<script src="([^"]+\/__expo-metro-runtime-[^"]+)" defer>/, (_, loader) => `<script>${read(loader)}`)
    .replace('<img src="/icon.svg" alt="" />', () => read('icon.svg'));
  writeFileSync(join(folder, 'index.html'), page);
}

/**
 * Readers of other languages than simplified Chinese wait for the words of the first screen. The page asks for them together with
 * the first script, in one file with the code that reads them. It finds the language as the app does.
 */
function askForWords(folder: string, script: string) {
  const readers: string[] = JSON.parse(script.match(/\["[^"]+\/Phrasebook-[^\]]+\]/)![0]);
  const books: Record<string, string> = {};
  for (const file of globSync('_expo/static/js/web/??_??-*.js', {cwd: folder})) {
    const book = readFileSync(join(folder, file), 'utf8');
    if (!book.includes('exports={phrases:')) continue;
    const language = basename(file).slice(0, 5);
    const parts = [...readers, `/${file}`];
    const text = [
      ...readers.map(reader => readFileSync(join(folder, reader), 'utf8')),
      book,
      // The loader doesn't ask for these any more.
      `for(const part of ${JSON.stringify(parts)})__expo_chunk_completion__.add(new URL(part,document.baseURI).href)`,
    ].join('\n');
    books[language] = `/_expo/static/js/web/${language}-${createHash('md5').update(text).digest('hex')}.js`;
    writeFileSync(join(folder, books[language]), text);
  }
  // Written as a part of the page, it runs before the scripts behind it.
  return `<script>{
const LOCALES = ${JSON.stringify(LOCALES)};
${localeOf}
let chosen;
try { chosen = JSON.parse(localStorage.getItem('unimportant/app-language/-1')).data; } catch {}
const book = ${JSON.stringify(books)}[LOCALES.includes(chosen) ? chosen : localeOf(navigator.languages, 'zh_CN')];
if (book) document.write('<script defer fetchpriority="high" src="' + book + '"><\\/script>');
}</script>`;
}

/** The browser keeps these for when there is no network: see `public/worker.js`. */
function listFiles(folder: string) {
  const files = globSync('**/*.*', {cwd: folder}).filter(name => /[.-][0-9a-f]{32}\.\w+$/.test(name));
  const worker = join(folder, 'worker.js');
  const names = JSON.stringify(files.map(name => `/${name.replaceAll('\\', '/')}`).sort());
  writeFileSync(
    worker,
    readFileSync(worker, 'utf8').replace('FILES = []', () => `FILES = ${names}`),
  );
}

/** Compressed bytes of a page and of the scripts that it loads before its first screen. */
export function firstBundle(folder: string) {
  const scripts = readFileSync(join(folder, 'index.html'), 'utf8').matchAll(/<script src="([^"]+)"/g);
  const names = ['index.html', ...Array.from(scripts, ([, name]) => name)];
  return names.reduce((sum, name) => sum + statSync(join(folder, `${name}.gz`)).size, 0);
}

const zipped = promisify(gzip);
const pressed = promisify(brotliCompress);

/** Compressing once, as well as it goes, costs the service nothing at each request. */
export async function compress(folder: string) {
  const names = globSync('**/*.{js,html,css,json,svg,wasm,ttf}', {cwd: folder});
  await Promise.all(
    names.map(async name => {
      const file = join(folder, name);
      const content = readFileSync(file);
      const [gz, br] = [zipped(content, {level: 9}), pressed(content, {params: {[constants.BROTLI_PARAM_QUALITY]: 9}})];
      writeFileSync(`${file}.gz`, await gz);
      writeFileSync(`${file}.br`, await br);
    }),
  );
}

function isMadeFrom(sources: string, folder: string) {
  const stamp = join(folder, '.sources');
  return existsSync(stamp) && readFileSync(stamp, 'utf8') === sources;
}

function digest() {
  const hash = createHash('sha256');
  const ignored = /\.test\.tsx?$|^app\/testing\//;
  for (const name of SOURCES.flatMap(pattern => globSync(pattern, {cwd: root})).sort()) {
    const file = join(root, name);
    if (!ignored.test(name) && statSync(file).isFile()) hash.update(name).update(readFileSync(file));
  }
  return hash.digest('hex');
}
