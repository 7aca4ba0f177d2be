import {expect, test} from 'vitest';
import type {LocaleName} from '../../app/ground/shell/languages/locale.ts';
import type {PageName} from '../../app/ground/shell/pages.ts';
import {startPhone} from './startPhone.ts';

/** The tests of one edition, on the phone of somebody who reads this language. */
export async function openEveryPage(platform: 'android' | 'ios', language: LocaleName) {
  const phone = await startPhone(platform, language);

  test(`the app starts in ${language}`, () => {
    expect(phone.faults).toEqual([]);
    const isChinese = phone.screen.words().includes('排盘');
    expect(isChinese).toBe(language === 'zh_CN');
  });

  const {getStackPages, getTabPages} = phone.module('getStackPages');
  const pages = Object.keys({...getTabPages(), ...getStackPages()}) as PageName[];
  test.each(pages)('%s opens', async name => {
    phone.faults.length = 0;
    await phone.open(name);
    expect(phone.faults).toEqual([]);
    const words = phone.screen.words();
    expect(words).not.toEqual([]);
    // Of a date that phones can't read, for one.
    expect(words.filter(word => /NaN|undefined|\[object/.test(word))).toEqual([]);
    await phone.backToTabs();
  });
}
