import {mkdirSync, writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {type Browser, type BrowserContext, type BrowserContextOptions, chromium, type Page} from 'playwright-core';
import {afterAll, afterEach} from 'vitest';
import {linkTo} from '../app/entrance/links/handleUrl.ts';
import {buildWeb, root, webDir} from '../scripts/build.ts';
import {findChineseFont, findChromium} from '../scripts/chromium.ts';
import {type MemberName, memberId} from '../service/ground/account/index.ts';
import {type Service, type Settings, startService} from '../service/server.ts';
import {keepSight} from './keepSight.ts';
import {storedOf} from './storedOf.ts';

const USUAL = {width: 390, height: 844};
/** Milliseconds for a press, and for the whole app to start: a busy machine takes ten times as long as an idle one. */
const PATIENCE = {press: 20_000, start: 40_000};

/**
 * Features that the browser leaves alone. Its own suggestions, which nobody sees, would cost more than our pages. The list
 * replaces the one that Playwright gives, which has all other names.
 */
const UNUSED = [
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsUpgrades',
  'MediaRouter',
  'OptimizationHints',
  'PaintHolding',
];

/**
 * Users' browsers keep a page that was left for the back button, with all that it holds open. Chromium can crash over that when the
 * page was left while its database began, as journeys do time and again. So only those get such a browser that are about it, and
 * only those about the time without a network one that keeps the app.
 */
type Kind = 'plain' | 'keepsPages' | 'keepsApp';

const browsers: Partial<Record<Kind, Promise<Browser>>> = {};

/**
 * What the cameras see: two pictures in turn, ten a second. The browser's own test picture is large, and to send it costs more
 * than our pages.
 */
function filmForCamera() {
  const [width, height] = [320, 240];
  const picture = (light: number) => Buffer.concat([Buffer.from('FRAME\n'), Buffer.alloc(width * height * 1.5, light)]);
  const file = join(tmpdir(), `${process.pid}-camera.y4m`);
  writeFileSync(
    file,
    Buffer.concat([Buffer.from(`YUV4MPEG2 W${width} H${height} F10:1 C420\n`), picture(90), picture(160)]),
  );
  return file;
}

const launch = (kind: Kind) =>
  chromium.launch({
    executablePath: findChromium(),
    args: [
      '--disable-background-networking',
      '--disable-quic',
      `--disable-features=${UNUSED}`,
      // A camera and a microphone, which each phone still has to allow.
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${filmForCamera()}`,
    ],
    ignoreDefaultArgs: kind === 'keepsPages' ? ['--disable-back-forward-cache'] : undefined,
  });

/** Remembers the messages that pass by themselves: a busy machine may look only when they have gone. */
function keepToasts() {
  const said: string[] = [];
  Object.assign(window, {said});
  const look = ({addedNodes}: MutationRecord) => {
    for (const node of addedNodes)
      if (node instanceof Element)
        for (const toast of node.querySelectorAll('[role=alert]')) said.push(toast.textContent);
  };
  new MutationObserver(changes => changes.forEach(look)).observe(document, {childList: true, subtree: true});
}

/** The built app with a service of its own, which is filled as at a first start, and phones to use it. */
export class App {
  readonly service: Service;
  readonly address: string;
  private readonly onFault: (error: Error) => void;
  private readonly sharpness: number;
  readonly contexts: BrowserContext[] = [];

  constructor(service: Service, onFault: (error: Error) => void, sharpness: number) {
    this.service = service;
    this.address = `http://localhost:${service.port}`;
    this.onFault = onFault;
    this.sharpness = sharpness;
  }

  /** A new phone, with nothing stored on it. */
  phone(size = USUAL, kind?: Kind) {
    return this.unpack(size, undefined, kind);
  }

  /**
   * The phone of a member, who has agreed to the terms and is logged in: one of the seeded community, or the one with this id. A
   * second phone of theirs needs a name of its own.
   */
  phoneOf(member: MemberName | number, size = USUAL, name = 'phone', kind?: Kind) {
    const userId = typeof member === 'number' ? member : memberId(this.service.db, member);
    const device = `${name} of ${userId}`;
    const {login, marks} = storedOf(this.service.db, userId, device);
    const localStorage = [{name: 'deviceId', value: device}, ...marks.map(([name, value]) => ({name, value}))];
    const records = {name: 'records', autoIncrement: false, indexes: [], records: [{key: 'login', value: login}]};
    const indexedDB = [{name: 'vault', version: 1, stores: [records]}];
    return this.unpack(size, {cookies: [], origins: [{origin: this.address, localStorage, indexedDB}]}, kind);
  }

  private async unpack(viewport: typeof USUAL, stored?: object, kind: Kind = 'plain') {
    const browser = await (browsers[kind] ??= launch(kind));
    const context = await browser.newContext({
      viewport,
      hasTouch: true,
      isMobile: true,
      deviceScaleFactor: this.sharpness,
      locale: 'zh-CN',
      timezoneId: 'Asia/Shanghai',
      // What a worker answers is out of reach for `route`.
      serviceWorkers: kind === 'keepsApp' ? 'allow' : 'block',
      // Playwright takes more than its types say.
      storageState: stored as BrowserContextOptions['storageState'],
    });
    this.contexts.push(context);
    await context.addInitScript(keepToasts);
    const page = await context.newPage();
    page.setDefaultTimeout(PATIENCE.press);
    page.setDefaultNavigationTimeout(PATIENCE.start);
    page.on('pageerror', this.onFault);
    return Object.assign(page, handling(page, this, Boolean(stored)));
  }

  async closePhones() {
    for (const context of this.contexts.splice(0)) await context.close();
  }

  async stop() {
    await this.closePhones();
    await this.service.stop();
  }
}

export type Phone = Page & ReturnType<typeof handling>;

const handling = (page: Page, {address, service}: App, hasAgreed: boolean) => {
  /** The page that the address names lies above the tabs, and shows something. */
  const stand = async () => {
    const terms = page.getByText('同意', {exact: true});
    if (!hasAgreed) {
      await terms.or(page.getByRole('main')).filter({visible: true}).first().waitFor({timeout: PATIENCE.start});
      if (await terms.isVisible()) await terms.click();
    }
    hasAgreed = true;
    const isThere = () => {
      const {search} = new URL(performance.getEntriesByType('navigation')[0].name);
      // Of all pages only tabs have Chinese names.
      const isTab = !search || search.startsWith('?name=%');
      const top = document.querySelectorAll<HTMLElement>('[role=main]')[isTab ? 0 : 1];
      return !!top && (/\S/.test(top.innerText) || !!top.querySelector('iframe'));
    };
    await page.waitForFunction(isThere, undefined, {timeout: PATIENCE.start});
  };
  /** Follows a link from outside, which starts the app, and waits until its page stands. A newcomer agrees to the terms before. */
  const follow = async (link: string) => {
    await page.goto(new URL(link, address).href);
    await stand();
  };
  return {
    follow,

    /** Starts the app and waits only for its first screen: the terms, or the tabs. */
    async begin() {
      await page.goto(address, {waitUntil: 'commit'});
      await page.getByRole('dialog').or(page.getByRole('tab')).first().waitFor({timeout: PATIENCE.start});
    },

    /** Starts the app at its tabs. */
    open: () => follow('/'),

    /** Opens a page by its name, as a link does. */
    go: (name: string, pageData?: object) => follow(`/?${linkTo(name, pageData)}`),

    /** Starts the app anew where it is. */
    async restart() {
      await page.reload();
      await stand();
    },

    /** Presses what carries this text or label and can be seen. */
    async tap(text: string) {
      const target = page.getByText(text, {exact: true}).or(page.getByLabel(text, {exact: true}));
      await target.filter({visible: true}).last().click();
    },

    /** Waits for a message that passes by itself, if it hasn't been there already. Each one counts once. */
    async told(text: string) {
      const hasCome = (text: string) => {
        const {said} = window as unknown as {said: string[]};
        const place = said.findIndex(each => each.includes(text));
        return place >= 0 && said.splice(0, place + 1).length > 0;
      };
      await page.waitForFunction(hasCome, text, {timeout: PATIENCE.start});
    },

    /** Waits until what is being written has been kept: that happens when its writer pauses. */
    async drafted(part: string) {
      const isKept = (text: string) =>
        Object.entries(localStorage).some(([place, draft]) => place.startsWith('draft/') && draft.includes(text));
      await page.waitForFunction(isKept, part);
    },

    /**
     * Waits until the next press counts: right after a tab was pressed or a page has opened, the app takes one for a slip of the
     * finger. Its own clock says how long that is, and stands still where the machine is busy.
     */
    async rest() {
      await page.evaluate(() => new Promise(done => setTimeout(done, 800)));
    },

    /** Asks for a code, and answers the one that the service sends then. */
    async newCode() {
      const {sent} = service.outbox;
      const before = sent.at(-1);
      await this.tap('获取验证码');
      while (sent.at(-1) === before) await page.waitForTimeout(50);
      return sent.at(-1)!.code;
    },

    /** Logs in on the login page, with the code that the service sends. */
    async logIn(email: string) {
      await page.getByText('验证码登录', {exact: true}).click();
      await page.getByPlaceholder('邮箱/手机号').fill(email);
      await page.getByPlaceholder('验证码').fill(await this.newCode());
      await page.getByRole('checkbox').click();
      await page.getByRole('button', {name: '登录', exact: true}).click();
    },

    /** Logs out, from the tab of one's own things. */
    async logOut() {
      await this.tap('设置');
      await this.tap('退出登录');
      await page.getByRole('alertdialog').getByText('退出登录', {exact: true}).click();
      await page.getByText('登录 / 注册').waitFor();
    },

    /** Saves what can be seen to .build/shots. */
    async shot(name: string) {
      const folder = join(root, '.build/shots');
      mkdirSync(folder, {recursive: true});
      await page.screenshot({path: join(folder, `${name}.png`)});
    },
  };
};

/**
 * The built app in a real browser, for the journeys of one file, with a service of its own that is filled as at a first start:
 * ```ts
 * const app = await startApp();
 *
 * test('an answer reaches the asker while they look at their question', async () => {
 *   const asker = await app.phoneOf('林小满'); // a member of the seeded community, logged in
 *   await asker.go('publicResultPage', {paipan: {id: 1000}}); // as a link does; open() leads to the tabs
 *   await asker.getByText('应在午日').waitFor();
 * });
 * ```
 * The phones are put away after each journey. A fault of a page fails the journey.
 */
export async function startApp(settings?: Partial<Settings>) {
  const service = await startService({port: 0, webDir, ...settings});
  const fail = (error: Error) => {
    throw error;
  };
  const app = new App(service, fail, 1);
  afterEach(async test => {
    await keepSight(test, app.contexts);
    await app.closePhones();
  });
  // The browser stays for the next file.
  afterAll(() => app.stop());
  return app;
}

/**
 * The same for a look at the app, with sharp pictures. Write a script, such as `.build/try.ts` (git ignores it), with `look()` in
 * place of `startApp()` and `app.stop()` at the end. `phone.shot('answer')` saves `.build/shots/answer.png`.
 */
export async function look(settings?: Partial<Settings>) {
  findChineseFont();
  await buildWeb();
  const app = new App(await startService({port: 0, webDir, ...settings}), error => console.error(error), 2);
  const stop = async () => {
    await App.prototype.stop.call(app);
    for (const browser of Object.values(browsers)) await (await browser).close();
  };
  return Object.assign(app, {stop});
}
