import {afterAll} from 'vitest';
import type {LocaleName} from '../../app/ground/shell/languages/locale.ts';
import type {PageName} from '../../app/ground/shell/pages.ts';
import {startService} from '../../service/server.ts';
import {storedOf} from '../storedOf.ts';
import {DEVICE} from './expo.ts';
import {NativePhone} from './NativePhone.ts';
import {OWNER, pageData} from './pages.ts';

/**
 * A phone edition without a phone, for the tests of one file: that of a member who reads this language, with a service of its own.
 * The script engine of phones lacks some of what Node and browsers have, such as `Intl.PluralRules`, and so does this one;
 * `app/engine.ts` adds what our code can't do without.
 *
 * Every page is opened. One that opens with data needs an example of it in `pages.ts`, and one that needs another native module
 * finds its stand-in in `expo.ts` or `reactNative.ts`. `npx vitest run --project phones -t topicPage` tries one page.
 *
 * With `pressed` the user has started the app by a notice about this.
 */
export async function startPhone(platform: 'android' | 'ios', language: LocaleName = 'zh_CN', pressed?: object) {
  const service = await startService({port: 0});
  const {login, marks} = storedOf(service.db, OWNER, DEVICE);
  marks.push(['unimportant/app-language/-1', JSON.stringify({data: language, at: Date.now()})]);
  const phone = new NativePhone(platform, service.port, {login, marks}, pressed);
  await phone.start();
  afterAll(async () => {
    phone.stop();
    await service.stop();
  });

  const {open, router} = phone.module('router');
  return Object.assign(phone, {
    db: service.db,
    async open(name: PageName) {
      open(name, {pageData: (pageData as Record<string, unknown>)[name]}, true);
      await phone.rest();
    },
    async backToTabs() {
      router.popToTop();
      await phone.rest();
    },
  });
}
