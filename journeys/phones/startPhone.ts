import {afterAll} from 'vitest';
import type {LocaleName} from '../../app/ground/shell/languages/locale.ts';
import type {PageName} from '../../app/ground/shell/pages.ts';
import {startService} from '../../service/server.ts';
import {storedOf} from '../storedOf.ts';
import {DEVICE} from './expo.ts';
import {NativePhone} from './NativePhone.ts';
import {OWNER, pageData} from './pages.ts';

/** For the tests of one file: the phone of a member who reads this language, with a service of its own. */
export async function startPhone(platform: 'android' | 'ios', language: LocaleName = 'zh_CN') {
  const service = await startService({port: 0});
  const {login, marks} = storedOf(service.db, OWNER, DEVICE);
  marks.push(['unimportant/app-language/-1', JSON.stringify({data: language, at: Date.now()})]);
  const phone = new NativePhone(platform, service.port, {login, marks});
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
