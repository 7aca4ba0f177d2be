import {globSync, mkdirSync, statSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import {chromium} from 'playwright-core';
import {startService} from '../service/server.ts';
import {buildWeb, bundle, compress, root, webDir} from './build.ts';
import {findChromium} from './chromium.ts';

type Row = {name: string; ours: string; beside: string};

/** Each of these files measures its part in one run, ours beside something to compare it with. */
const parts = globSync('{almanac,service,journeys}/**/bench.ts', {cwd: root}).sort();

const rows: Row[] = [];
for (const part of parts) {
  const {bench} = (await import(join(root, part))) as {bench(): Promise<Row[]>};
  rows.push(...(await bench()));
}
rows.push(...(await firstScreen()));
console.table(Object.fromEntries(rows.map(({name, ours, beside}) => [name, {ours, beside}])));
process.exit(0);

/** Size and speed of the browser edition beside an app of the same framework that shows five words. */
async function firstScreen(): Promise<Row[]> {
  await buildWeb();
  const empty = await buildEmptyApp();
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--disable-background-networking', '--disable-quic'],
  });
  const open = async (folder: string) => {
    const service = await startService({port: 0, webDir: folder});
    const times: number[] = [];
    for (let run = 0; run < 12; run++) {
      const context = await browser.newContext({viewport: {width: 390, height: 844}});
      const page = await context.newPage();
      const start = performance.now();
      await page.goto(`http://localhost:${service.port}/`, {waitUntil: 'commit'});
      await page.waitForFunction(() => document.body.innerText.includes('我的'), undefined, {polling: 'raf'});
      times.push(performance.now() - start);
      await context.close();
    }
    await service.stop();
    return times.sort((a, b) => a - b)[times.length >> 1];
  };
  await open(empty);
  const [ours, beside] = [await open(webDir), await open(empty)];
  await browser.close();
  return [
    {name: 'browser bundle at the first screen, gzip', ours: size(webDir), beside: `${size(empty)} (empty app)`},
    {name: 'time to the five tabs', ours: `${ours.toFixed(0)} ms`, beside: `${beside.toFixed(0)} ms (empty app)`},
  ];
}

function size(folder: string) {
  const scripts = globSync('_expo/static/js/web/index-*.js.gz', {cwd: folder});
  return `${(scripts.reduce((sum, name) => sum + statSync(join(folder, name)).size, 0) / 1000).toFixed(0)} KB`;
}

async function buildEmptyApp() {
  // Below the project's folder, so that it finds the same packages.
  const project = join(root, '.build/empty-app');
  mkdirSync(project, {recursive: true});
  const write = (name: string, text: string) => writeFileSync(join(project, name), text);
  write(
    'package.json',
    JSON.stringify({name: 'empty', main: 'index.js', dependencies: {expo: '*', react: '*', 'react-native': '*'}}),
  );
  write(
    'app.json',
    JSON.stringify({expo: {name: 'empty', slug: 'empty', platforms: ['web'], web: {bundler: 'metro'}}}),
  );
  write(
    'index.js',
    `import {registerRootComponent} from 'expo';
     import {createElement} from 'react';
     import {Text, View} from 'react-native';
     registerRootComponent(() => createElement(View, null, createElement(Text, null, '排盘 消息 易圈 悬赏 我的')));`,
  );
  const folder = join(project, 'dist');
  await bundle('web', folder, project);
  compress(folder);
  return folder;
}
