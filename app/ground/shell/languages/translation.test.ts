/*
 * Checks how texts and pictures are found by key, how they reach readers of each language, and
 * which language the app starts in. Tables registered by one test stay registered for the next,
 * and the newest is asked first, so the tests use keys of their own. Before each test the language
 * goes back to simplified Chinese.
 */
import {autorun} from 'mobx';
import {beforeEach, expect, test, vi} from 'vitest';
import {
  addBusLanguages,
  ConverterBean,
  I18n,
  i,
  init,
  initI18n,
  languages,
  prepareLocale,
  readable,
  t,
  toCurrency,
} from '../I18n.ts';
import {Phrasebook} from '../../../../markup/phrasebook/Phrasebook.ts';
import {get, put} from '../storage.ts';
import {currentLocale, localeOf} from './locale.ts';
import {initSharedTexts} from '../texts/index.ts';

beforeEach(async () => {
  await init(languages);
  initSharedTexts();
  I18n.switch('zh_CN');
});

test('scoped tables are read under their scope, root tables from the root', () => {
  // The fourth argument has the pictures. English has none here, so the 7 of simplified Chinese is
  // shown below. A key without the scope skips this table, and a key that no table has comes back
  // itself.
  initI18n({zh_CN: {close: '关闭 %{name}'}, en_US: {close: 'Close %{name}'}}, 'live', null, {zh_CN: {close: 7}});
  expect(t('live.close', {name: '直播'})).toBe('关闭 直播');
  expect(t('close')).toBe('close');
  expect(t('private.share.shareTitle')).toBe('有人起了一卦，快来看看吧');
  I18n.switch('en_US');
  expect(i('live.close')).toBe(7);
  expect(t('live.close', {name: 'it'})).toBe('Close it');
});

// The key is a.b.title, so the first row looks up a.b.male and puts 他 for %{#key}; %{x#key} has no
// value and becomes empty. With the scope x.y it is x.y.male, hence 她. In the last row x#key(y)
// names the text xy and fills %{x#key} with 丙.
test.each([
  ['#key(male)', {}, '他好'],
  ['#KEY(male)', {}, '他好'],
  ['#key(male)', {scope: 'x.y'}, '她好'],
  ['x#key(y)', {}, '好丙'],
])('the scope value %s fills a placeholder with another text', (scopeValue, more, expected) => {
  initI18n({zh_CN: {a: {b: {title: '%{#key}好%{x#key}', male: '他', xy: '丙'}}, x: {y: {male: '她'}}}});
  expect(t('a.b.title', {scopeValue, ...more})).toBe(expected);
});

test('business tables added later are found, and a second one replaces a whole group', () => {
  addBusLanguages({zh_CN: {reply: {old: '旧', both: '一'}, other: {kept: '在'}}});
  // The new reply group takes the place of the old one, so its text "old" is gone and the key
  // comes back, while the group "other" stays.
  addBusLanguages({zh_CN: {reply: {both: '二'}}, zh_TW: {}}, {zh_CN: {personal: {hot: 3}}});
  expect([t('bus.reply.both'), t('bus.reply.old'), t('bus.other.kept')]).toEqual(['二', 'bus.reply.old', '在']);
  I18n.switch('zh_TW');
  expect(i('bus.personal.hot')).toBe(3);
});

test('a language that has no text of its own gives the simplified one, to be translated when it is drawn', async () => {
  addBusLanguages({zh_CN: {level: {own: '简体', made: '乙丑年排盘'}}, zh_TW: {level: {own: '自有'}}});
  // Switching only starts the loading and does not wait for it, so the dictionaries have to be
  // there before the conversion is checked.
  await prepareLocale('zh_TW');
  I18n.switch('zh_TW');
  expect([t('bus.level.own'), t('bus.level.made')]).toEqual(['自有', '乙丑年排盘']);
  expect(readable(t('bus.level.made'))).toBe('乙丑年排盤');
});

test('a list of texts comes as one', () => {
  addBusLanguages({zh_CN: {steps: {names: ['起卦', '断卦']}}});
  expect(t<string[]>('bus.steps.names')).toEqual(['起卦', '断卦']);
});

test('the converter changes texts only for readers of traditional Chinese', async () => {
  const boards = [{name: '六爻论坛', id: 5}];
  // The very same object comes back, not a copy.
  expect(ConverterBean.to(boards)).toBe(boards);
  await prepareLocale('zh_TW');
  I18n.switch('zh_TW');
  expect(ConverterBean.to(boards)).toEqual([{name: '六爻論壇', id: 5}]);
  expect(ConverterBean.to('占问：乙丑日，泽山咸，则凶')).toBe('占問：乙丑日，澤山咸，則凶');
  expect(ConverterBean.to('确定要注销账号吗？')).toBe('確定要註銷帳號嗎？');
  // One simplified character can have several traditional ones, and the words around it decide: 克
  // becomes 剋 in 相克 but stays in 100 克, and 冲 becomes 沖 in 六冲 but 衝 in 冲出去.
  for (const [simplified, traditional] of [
    ['藏干 年干', '藏干 年干'],
    ['复合 写回复 复制', '復合 寫回覆 複製'],
    ['三天后，在应用内存储', '三天後，在應用內儲存'],
    ['六冲 相克 化泄 太冲动', '六沖 相剋 化泄 太衝動'],
    ['木主生发', '木主生發'],
    ['巳火受子月克，又被亥日冲散', '巳火受子月剋，又被亥日沖散'],
    ['再占一卦，舍其旬空', '再占一卦，捨其旬空'],
    ['100 克巧克力，冲出去', '100 克巧克力，衝出去'],
    ['退出登录', '登出'],
  ])
    expect(ConverterBean.to(simplified)).toBe(traditional);
  expect(ConverterBean.to('视频消息，提现')).toBe('影片消息，提領');
  // Here only the characters change; the line above also takes the words used in Taiwan.
  expect(ConverterBean.spelled('视频消息，提现')).toBe('視頻消息，提現');
  expect(ConverterBean.to('排盤', true)).toBe('排盘');
  // The call before went the other way; this one shows that the direction holds for a single call
  // only.
  expect(ConverterBean.to('排盘')).toBe('排盤');
  expect([ConverterBean.to(''), ConverterBean.to(0), ConverterBean.to(undefined)]).toEqual(['', 0, undefined]);
});

test('nothing is drawn again for a language that is there already', async () => {
  await prepareLocale('en_US');
  // What a change has told comes a moment later.
  await Promise.resolve();
  // Reading the language makes autorun an observer of it. It runs once at the start, so a second
  // run could only come from loading the book again.
  const draw = vi.fn(() => void currentLocale());
  const stop = autorun(draw);
  await prepareLocale('en_US');
  await Promise.resolve();
  stop();
  expect(draw).toHaveBeenCalledOnce();
});

test('the chosen language comes back at the next start', async () => {
  put('app-language', '-1', 'ja_JP', null, true);
  await init();
  expect(I18n.getLanguage()).toBe('ja_JP');
  // A name outside LOCALES counts as no choice. It is not overwritten either, as the last line
  // shows.
  put('app-language', '-1', 'klingon', null, true);
  I18n.switch('zh_CN');
  await init();
  expect(I18n.getLanguage()).toBe('zh_CN');
  expect(await get('app-language', '-1', true)).toBe('klingon');
});

test('until somebody chooses, the app speaks the language of their phone', async () => {
  // An empty name is in no list of languages, so this stands for a user who has not chosen.
  put('app-language', '-1', '', null, true);
  vi.stubGlobal('navigator', {languages: ['ja-JP']});
  await init();
  expect(I18n.getLanguage()).toBe('ja_JP');
  put('app-language', '-1', 'zh_CN', null, true);
  await init();
  expect(I18n.getLanguage()).toBe('zh_CN');
  vi.unstubAllGlobals();
});

// The first language in the phone's order that the app has is taken, so French before Japanese
// gives Japanese. French alone gives English, and an empty list the given default.
test.each([
  [['en-GB', 'zh-CN'], 'en_US'],
  [['zh-Hant-HK'], 'zh_TW'],
  [['zh-TW'], 'zh_TW'],
  [['zh-Hans-SG'], 'zh_CN'],
  [['fr-FR', 'ja'], 'ja_JP'],
  [['fr-FR'], 'en_US'],
  [[], 'zh_CN'],
])('a phone that speaks %s starts in %s', (languages, locale) => expect(localeOf(languages, 'zh_CN')).toBe(locale));

test('amounts', () => expect([toCurrency(1234.5, {unit: '￥'}), toCurrency(-3)]).toEqual(['￥1,234.50', '-$3.00']));

test.each(['en_US', 'ja_JP', 'zh_TW'] as const)(
  'the first screen and the casting form say the same in %s as with the books that follow',
  async name => {
    const {default: opening} = await import(`./opening/${name}.json`);
    // Blanks are filled with 12, so {}年{}月{}日 is compared as 12年12月12日.
    const texts = [...Object.keys({...opening.phrases, ...opening.signs}), '2026年', '{}年{}月{}日', '还需 {} 次'].map(
      text => text.replaceAll('{}', '12'),
    );
    const small = new Phrasebook(opening.phrases, opening.signs, opening.readings);
    const said = texts.map(text => [text, small.say(text, true)]);
    await prepareLocale(name);
    I18n.switch(name);
    // For zh_TW no large book exists: once the dictionaries are loaded the converter answers, and
    // the small book has to agree with it.
    expect(said).toEqual(texts.map(text => [text, readable(text, true)]));
    I18n.switch('zh_CN');
  },
);
