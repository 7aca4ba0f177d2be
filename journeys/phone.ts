import {mkdirSync} from 'node:fs';
import {join} from 'node:path';
import {type Browser, type BrowserContext, chromium, type Page} from 'playwright-core';
import {afterAll, afterEach, beforeAll, expect} from 'vitest';
import {root, webDir} from '../scripts/build.ts';
import {findChromium} from '../scripts/chromium.ts';
import {type Service, startService} from '../service/server.ts';

export type Phone = Page & {
  /** Opens the app, agrees to its terms and waits for the tabs. */
  open(path?: string): Promise<void>;
  /** Presses what carries this text or label and can be seen. */
  tap(text: string): Promise<void>;
  /** Logs in on the login page, with the code that the service sends. */
  logIn(email: string): Promise<void>;
};

let service: Service;
let browser: Browser;
const contexts: BrowserContext[] = [];

/** Starts the built app with a service of its own, filled as at a first start. */
export function startApp() {
  beforeAll(async () => {
    service = await startService({port: 0, webDir});
    browser = await chromium.launch({
      executablePath: findChromium(),
      args: ['--disable-background-networking', '--disable-quic'],
      // As in every user's browser, a page that was left goes on holding what it has opened.
      ignoreDefaultArgs: ['--disable-back-forward-cache'],
    });
  }, 120_000);
  afterEach(async () => {
    for (const context of contexts.splice(0)) await context.close();
  });
  afterAll(async () => {
    await browser?.close();
    await service?.stop();
  });
  return {
    get service() {
      return service;
    },
    address: () => `http://localhost:${service.port}`,
    /** A new phone, with nothing stored on it. Faults of a page fail the journey. */
    async phone(size = {width: 390, height: 844}): Promise<Phone> {
      const context = await browser.newContext({
        viewport: size,
        hasTouch: true,
        isMobile: true,
        locale: 'zh-CN',
        timezoneId: 'Asia/Shanghai',
      });
      contexts.push(context);
      const page = await context.newPage();
      page.setDefaultTimeout(10_000);
      page.on('pageerror', error => {
        throw error;
      });
      return Object.assign(page, {
        async open(path = '/') {
          await page.goto(`http://localhost:${service.port}${path}`);
          await page.getByText('同意', {exact: true}).click();
          await page.getByRole('tab', {name: '排盘'}).waitFor();
        },
        async tap(text: string) {
          const target = page.getByText(text, {exact: true}).or(page.getByLabel(text, {exact: true}));
          await target.filter({visible: true}).last().click();
        },
        async logIn(email: string) {
          await page.getByText('验证码登录', {exact: true}).click();
          await page.getByPlaceholder('邮箱/手机号').fill(email);
          await page.getByText('获取验证码', {exact: true}).click();
          await expect.poll(() => service.outbox.sent.at(-1)?.to).toBe(email);
          await page.getByPlaceholder('验证码').fill(service.outbox.sent.at(-1)!.code);
          await page.getByRole('checkbox').click();
          await page.getByRole('button', {name: '登录', exact: true}).click();
        },
      });
    },
  };
}

/** Saves what the phone shows to .build/shots, to be looked at. */
export async function shot(phone: Page, name: string) {
  const folder = join(root, '.build/shots');
  mkdirSync(folder, {recursive: true});
  await phone.screenshot({path: join(folder, `${name}.png`)});
}
