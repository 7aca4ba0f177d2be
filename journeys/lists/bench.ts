import {mkdirSync, writeFileSync} from 'node:fs';
import {join, relative} from 'node:path';
import {type Browser, chromium} from 'playwright-core';
import {bundle, root} from '../../scripts/build.ts';
import {findChromium} from '../../scripts/chromium.ts';
import {startService} from '../../service/server.ts';
import {staticPage} from './staticPage.ts';

/** Ours and the other take turns, so that both meet the same machine; what others do on it lengthens single frames. */
const RUNS = 3;

/** How a list of 2,000 posts with pictures scrolls at phone size: the longest frame of a run from end to end with pauses. */
export async function bench() {
  const webDir = await buildList();
  const service = await startService({port: 0, webDir, seed: false});
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--disable-background-networking', '--disable-quic'],
  });
  const address = `http://localhost:${service.port}/`;
  const ours: number[] = [];
  const beside: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    ours.push(await longestFrame(browser, address));
    beside.push(await longestFrame(browser, `${address}static.html`));
  }
  await browser.close();
  await service.stop();
  const median = (frames: number[]) => `${frames.sort((a, b) => a - b)[frames.length >> 1].toFixed(0)} ms`;
  return [{name: 'longest frame of a scrolling list', ours: median(ours), beside: `${median(beside)} (a static page)`}];
}

async function longestFrame(browser: Browser, address: string) {
  const context = await browser.newContext({viewport: {width: 390, height: 844}, isMobile: true, hasTouch: true});
  const page = await context.newPage();
  await page.goto(address);
  await page.getByText('易友0', {exact: true}).waitFor();
  await page.waitForTimeout(500);
  await page.evaluate(() => {
    let last = performance.now();
    const frames: number[] = [];
    const tick = () => {
      const now = performance.now();
      frames.push(now - last);
      last = now;
      requestAnimationFrame(tick);
    };
    requestAnimationFrame(tick);
    Object.assign(window, {frames});
  });
  const finger = await context.newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    finger.send('Input.dispatchTouchEvent', {type, touchPoints: y === undefined ? [] : [{x: 195, y}]});
  /** The list runs on for a while after the finger has left it. */
  const flick = async (from: number, step: number) => {
    await touch('touchStart', from);
    for (let moves = 1; moves <= 8; moves++) await touch('touchMove', from + moves * step);
    await touch('touchEnd');
    await page.waitForTimeout(250);
  };
  for (const step of [-30, -70]) for (let times = 0; times < 5; times++) await flick(750, step);
  const passed = await page.evaluate(() =>
    Math.max(...[...document.querySelectorAll('div, main')].map(element => element.scrollTop)),
  );
  if (passed < 500) throw new Error(`The list has only moved by ${passed}`);
  // A list that runs on for long may reach its beginning again.
  for (let times = 0; times < 3; times++) await flick(150, 70);
  const longest = await page.evaluate(() => Math.max(...(window as unknown as {frames: number[]}).frames.slice(1)));
  await context.close();
  return longest;
}

async function buildList() {
  // Below the project's folder, so that it finds the same packages.
  const project = join(root, '.build/list-bench');
  mkdirSync(project, {recursive: true});
  const write = (name: string, text: string) => writeFileSync(join(project, name), text);
  const source = relative(project, join(import.meta.dirname, 'ListBench.tsx'));
  write(
    'package.json',
    JSON.stringify({name: 'list', main: 'index.js', dependencies: {expo: '*', react: '*', 'react-native': '*'}}),
  );
  write('app.json', JSON.stringify({expo: {name: 'list', slug: 'list', platforms: ['web'], web: {bundler: 'metro'}}}));
  write(
    'index.js',
    `import {registerRootComponent} from 'expo';
     import {ListBench} from '${source}';
     registerRootComponent(ListBench);`,
  );
  const folder = join(project, 'dist');
  await bundle('web', folder, {project});
  writeFileSync(join(folder, 'static.html'), staticPage());
  return folder;
}
