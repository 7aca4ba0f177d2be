import {afterAll, expect, test} from 'vitest';
import type {LocaleName} from '../../app/ground/shell/languages/locale.ts';
import {startService} from '../../service/server.ts';
import {storedOf} from '../storedOf.ts';
import {DEVICE} from './expo.ts';
import {NativePhone} from './NativePhone.ts';
import {OWNER, pageData} from './pages.ts';

/** The tests of one edition, on the phone of somebody who reads this language. */
export async function openEveryPage(platform: 'android' | 'ios', language: LocaleName) {
  const service = await startService({port: 0});
  const {login, marks} = storedOf(service.db, OWNER, DEVICE);
  marks.push(['unimportant/app-language/-1', JSON.stringify({data: language, at: Date.now()})]);
  const phone = new NativePhone(platform, service.port, {login, marks});
  await phone.start();
  afterAll(async () => {
    phone.stop();
    await service.stop();
  });

  test(`the app starts in ${language}`, () => {
    expect(phone.faults).toEqual([]);
    const isChinese = phone.screen.words().includes('排盘');
    expect(isChinese).toBe(language === 'zh_CN');
  });

  const {getStackPages, getTabPages} = phone.module('getStackPages');
  const {open, router} = phone.module('router');
  test.each(Object.keys({...getTabPages(), ...getStackPages()}))('%s opens', async name => {
    phone.faults.length = 0;
    open(name, {pageData: (pageData as Record<string, unknown>)[name]}, true);
    await phone.rest();
    expect(phone.faults).toEqual([]);
    expect(phone.screen.words()).not.toEqual([]);
    router.popToTop();
    await phone.rest();
  });
}
