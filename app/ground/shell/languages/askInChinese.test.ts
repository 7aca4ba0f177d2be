/*
 * Runs askInChinese over a small list of texts, in three languages.
 */
import {afterAll, expect, test} from 'vitest';
import {I18n, init, languages, prepareLocale} from '../I18n.ts';
import {askInChinese} from './askInChinese.ts';

await init(languages);
afterAll(() => I18n.switch('zh_CN'));

const written = ['能否复合', '地天泰', '復合之後', 'peace of mind'];
/**
 * Case counts here: "Peace" misses "peace of mind" and so goes on to 地天泰.
 */
const ask = async (words: string) => written.filter(text => text.includes(words));

test.each([
  ['en_US', 'Peace', ['地天泰']],
  ['en_US', 'peace of', ['peace of mind']],
  ['ja_JP', '復縁', ['能否复合']],
  ['zh_TW', '地天泰', ['地天泰']],
  ['zh_TW', '能否復合', ['能否复合']],
  ['zh_TW', '復合', ['復合之後']],
  ['en_US', 'nothing of ours', []],
] as const)('in %s somebody who looks for %s finds %s', async (language, words, found) => {
  await prepareLocale(language);
  I18n.switch(language);
  expect(await askInChinese(words)(ask, true)).toEqual(found);
});

test('the next page is one of the words that were found', async () => {
  await prepareLocale('en_US');
  I18n.switch('en_US');
  const search = askInChinese('Peace');
  await search(ask, true);
  // This ask returns the very words it is given, which shows that later pages keep what the first
  // page switched to.
  expect(await search(async words => [words], false)).toEqual(['地天泰']);
});
