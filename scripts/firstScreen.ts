import {spawn} from 'node:child_process';
import {cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import {createServer} from 'node:http';
import type {AddressInfo} from 'node:net';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {type Service, startService} from '../service/server.ts';
import {findChromium} from './chromium.ts';

type Screen = {
  /** Source of a function that runs in the page: whether everything stands. */
  isThere: string;
  /** Source of another one: whether it is more than a picture. */
  reacts: string;
};

/** The consent dialog and below it the tabs, of which one that is pressed is the selected one at the next frame. */
export const tabs: Screen = {
  isThere: `() => document.querySelectorAll('[role=tab]').length === 5 && document.querySelector('[role=dialog]')`,
  reacts: `async () => {
    const tab = () => document.querySelectorAll('[role=tab]')[1];
    tab().click();
    await new Promise(requestAnimationFrame);
    return tab().ariaSelected === 'true';
  }`,
};

export const words: Screen = {isThere: `() => document.body.innerText.includes('我的')`, reacts: '() => true'};

/** Looks at each frame whether the screen is there, and goes on to the next visit. Runs in the page. */
const watch = (report: string, {isThere, reacts}: Screen) => `<script>{
  const look = async () => {
    if (!(${isThere})()) return requestAnimationFrame(look);
    // Laid out and painted, too.
    await new Promise(done => requestAnimationFrame(() => setTimeout(done)));
    const time = performance.now();
    if (!await (${reacts})()) return requestAnimationFrame(look);
    location = await (await fetch('${report}?' + time)).text();
  };
  requestAnimationFrame(look);
}</script>`;

/** Milliseconds for one visit. */
const TIMEOUT = 60_000;
/** Milliseconds in which a page finishes what it does in the background, so that the next one doesn't pay for it. */
const REST = 300;

/** A built browser edition, and what it shows first. */
type Site = {folder: string; screen: Screen};

/**
 * Milliseconds from opening each site to its first screen, in turns, so that a busy moment of the machine meets all of them.
 * The browser visits them by itself: one that is watched by a debugger is slower. Each visit is a first one, to a host that the
 * browser doesn't know yet.
 */
export async function timeFirstScreens(sites: Site[], visits: number) {
  const home = mkdtempSync(join(tmpdir(), 'first-screen-'));
  const times = sites.map((): number[] => []);
  const services: Service[] = [];
  let visit = 0;
  let finish = () => {};
  let late: NodeJS.Timeout;
  const finished = new Promise<void>((resolve, reject) => {
    finish = resolve;
    late = setTimeout(() => reject(new Error(`Visit ${visit} found no first screen`)), TIMEOUT).unref();
  });

  const next = () => `http://localhost-${visit}.localhost:${services[visit % sites.length].port}/`;
  const reports = createServer((request, response) => {
    const time = Number(request.url!.split('?')[1]);
    late.refresh();
    // The first round warms the browser up.
    if (visit >= sites.length) times[visit % sites.length].push(time);
    if (++visit === (visits + 1) * sites.length) finish();
    setTimeout(() => response.setHeader('Access-Control-Allow-Origin', '*').end(next()), REST);
  }).listen(0);
  const report = `http://localhost:${(reports.address() as AddressInfo).port}/`;

  for (const [index, {folder, screen}] of sites.entries()) {
    const webDir = join(home, `site${index}`);
    cpSync(folder, webDir, {recursive: true, filter: name => !/index\.html\.(gz|br)$/.test(name)});
    const page = join(webDir, 'index.html');
    writeFileSync(page, readFileSync(page, 'utf8').replace('</head>', `${watch(report, screen)}</head>`));
    services.push(await startService({port: 0, webDir}));
  }
  // In English it would load a phrase book first, which most people never need.
  const options = [
    '--headless=new',
    '--lang=zh-CN',
    '--accept-lang=zh-CN',
    '--no-sandbox',
    '--disable-background-networking',
    '--window-size=390,844',
  ];
  const browser = spawn(findChromium(), [...options, `--user-data-dir=${join(home, 'profile')}`, next()], {
    stdio: 'ignore',
  });
  try {
    await finished;
  } finally {
    const closed = new Promise(resolve => browser.on('exit', resolve));
    browser.kill();
    await closed;
    reports.close();
    for (const service of services) await service.stop();
    rmSync(home, {recursive: true, force: true, maxRetries: 5});
  }
  return times.map(all => all.sort((a, b) => a - b));
}
