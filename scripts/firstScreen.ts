import {spawn} from 'node:child_process';
import {cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import {createServer} from 'node:http';
import type {AddressInfo} from 'node:net';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {type Service, startService} from '../service/server.ts';
import {findChromium} from './chromium.ts';

/** The consent dialog is up, and a tab that is pressed is the selected one at the next frame. */
export const tabsAnswer = `async () => {
  const tabs = () => document.querySelectorAll('[role=tab]');
  if (tabs().length < 5 || !document.querySelector('[role=dialog]')) return false;
  tabs()[1].click();
  await new Promise(requestAnimationFrame);
  return tabs()[1].ariaSelected === 'true';
}`;

export const wordsStand = `async () => document.body.innerText.includes('我的')`;

/** Looks at each frame whether the screen is there, and goes on to the next visit. Runs in the page. */
const watch = (report: string, isThere: string) => `<script>{
  const isThere = ${isThere};
  const look = async () => {
    if (!await isThere()) return requestAnimationFrame(look);
    // Laid out and painted, too.
    await new Promise(done => requestAnimationFrame(() => setTimeout(done)));
    location = await (await fetch('${report}?' + performance.now())).text();
  };
  requestAnimationFrame(look);
}</script>`;

const TIMEOUT = 120_000;

export type Site = {
  /** A built browser edition. */
  folder: string;
  /** Source of a function that runs in the page: whether the first screen stands. */
  isThere: string;
};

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
  const finished = new Promise<void>((resolve, reject) => {
    finish = resolve;
    const late = () => reject(new Error(`Visit ${visit} found no first screen`));
    setTimeout(late, TIMEOUT).unref();
  });

  const next = () => `http://localhost-${visit}.localhost:${services[visit % sites.length].port}/`;
  const reports = createServer((request, response) => {
    const time = Number(request.url!.split('?')[1]);
    // The first round warms the browser up.
    if (visit >= sites.length) times[visit % sites.length].push(time);
    if (++visit === (visits + 1) * sites.length) finish();
    response.setHeader('Access-Control-Allow-Origin', '*').end(next());
  }).listen(0);
  const report = `http://localhost:${(reports.address() as AddressInfo).port}/`;

  for (const [index, {folder, isThere}] of sites.entries()) {
    const webDir = join(home, `site${index}`);
    cpSync(folder, webDir, {recursive: true, filter: name => !/index\.html\.(gz|br)$/.test(name)});
    const page = join(webDir, 'index.html');
    writeFileSync(page, readFileSync(page, 'utf8').replace('</head>', `${watch(report, isThere)}</head>`));
    services.push(await startService({port: 0, webDir}));
  }
  const options = ['--headless=new', '--no-sandbox', '--disable-background-networking', '--window-size=390,844'];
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
