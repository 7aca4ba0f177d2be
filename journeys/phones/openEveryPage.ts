import {mkdirSync, writeFileSync} from 'node:fs';
import {dirname} from 'node:path';
import {afterAll, expect, test} from 'vitest';
import type {LocaleName} from '../../app/ground/shell/languages/locale.ts';
import type {PageName} from '../../app/ground/shell/pages.ts';
import {APP_PAGES} from '../../service/ground/desk/index.ts';
import {startPhone} from './startPhone.ts';
import {findUntranslated, untranslatedList} from './untranslated.ts';

/** Examples for developers, and pages where features of charts are written in their own signs, or people's words come shortened. */
const MAY_BE_CHINESE: readonly string[] = ['page_example1', 'describeCasePage', 'chooseFeatures'];

/** The tests of one edition, on the phone of somebody who reads this language. */
export async function openEveryPage(platform: 'android' | 'ios', language: LocaleName) {
  const phone = await startPhone(platform, language);

  test(`the app starts in ${language}`, () => {
    expect(phone.faults).toEqual([]);
    const isChinese = phone.screen.words().includes('排盘');
    expect(isChinese).toBe(language === 'zh_CN');
  });

  const untranslated = findUntranslated(phone.db, language);
  const left: string[] = [];
  afterAll(() => {
    const list = untranslatedList(language);
    mkdirSync(dirname(list), {recursive: true});
    writeFileSync(list, left.join('\n'));
  });
  const {getStackPages, getTabPages} = phone.module('getStackPages');
  const pages = Object.keys({...getTabPages(), ...getStackPages()}) as PageName[];
  test('the desk leads nobody to a page that isn’t there', () => {
    expect(pages).toEqual(expect.arrayContaining(Object.keys(APP_PAGES)));
  });
  test.each(pages)('%s opens', async name => {
    phone.faults.length = 0;
    await phone.open(name);
    expect(phone.faults).toEqual([]);
    const words = phone.screen.words();
    expect(words).not.toEqual([]);
    // Such words come, for one, from a date that phones can't read.
    expect(words.filter(word => /NaN|undefined|\[object/.test(word))).toEqual([]);
    const chinese = untranslated([...words, ...phone.screen.labels()]);
    left.push(...chinese.map(text => `${name}: ${text}`));
    await phone.backToTabs();
    // Readers of another language would find Chinese there: `npm run phrases` says what a book lacks.
    if (!MAY_BE_CHINESE.includes(name)) expect(chinese).toEqual([]);
  });
}
