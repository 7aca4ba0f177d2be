/*
 * Holds the phrasebook to two duties: to translate what the app says, whatever names and figures
 * stand in it, and to leave alone what people have written. Several tests share one small book in
 * which some phrases compete for the same text. Those about signs, terms and clauses build their
 * own, since these go in as the second and third argument.
 */
import {expect, test} from 'vitest';
import {Phrasebook} from './Phrasebook.ts';

const say = (text: string) => book.say(text);
const book = new Phrasebook({
  删除: 'Delete',
  '{} 个回答': '{} answers',
  '{} 条回复': '{} replies',
  '没有找到“{}”': 'Nothing found for “{}”',
  '收到 {} 的{}': '{2} from {1}',
  打赏: 'Thanks',
  '{}人': '{} people',
  六爻: 'Six lines',
  男: 'Male',
  '男 {}': 'Male, {}',
  '回复{}': 'Reply to {}',
  '、': ', ',
  '{}月{}日 {}': '{2} {1 month}, {3}',
  万: 'k',
  '¥{}': 'CN¥{}',
  '支付 {}': 'Pay {}',
  '{} 个回答等您': '{} answers [waits/wait]',
  '打赏 {}': 'A tip of {}',
  '{} 易币': '{} coins',
  '{} 年 {} 个月': '{} years {} months',
  '一天分为 24个时辰': 'A day has 24 hours',
  '三合、六合': 'both harmonies',
});

// “打赏 17 易币” fits two phrases. “打赏 {}” weighs 2, but “{} 易币” begins with its hole and weighs 2 / 4
// = 0.5, so the tip is tried first and the coins are found within it. As 万 is “k” in this book,
// 1.2万 becomes 12k, while 123万, which is 1230 thousands, is cut to 1.2M.
test.each([
  ['figures', '12 个回答', '12 answers'],
  ['a single one', '1 个回答', '1 answer'],
  ['a single reply', '1 条回复', '1 reply'],
  ['what the user has searched for', '没有找到“明天”', 'Nothing found for “明天”'],
  ['another order of the words', '收到 沈知微 的打赏', 'Thanks from 沈知微'],
  ['the blanks around it', ' 删除 ', ' Delete '],
  ['a dot before it', ' · 删除', ' · Delete'],
  ['each side of a dot', '删除 · 八字 · 3 个回答', 'Delete · 八字 · 3 answers'],
  ['words that also begin a phrase', '男 · 六爻', 'Male · Six lines'],
  ['lists', '没有找到“六爻、打赏”', 'Nothing found for “Six lines, Thanks”'],
  ['a list whose item holds one', '删除、三合、六合、打赏', 'Delete, both harmonies, Thanks'],
  ['a unit below its verb', '打赏 17 易币', 'A tip of 17 coins'],
  ['a verb that follows the count', '1 个回答等您', '1 answer waits'],
  ['several that follow it', '2 个回答等您', '2 answers wait'],
  ['each noun by its own count', '1 年 2 个月', '1 year 2 months'],
  ['ten thousands', '1.2万 个回答', '12k answers'],
  ['millions', '123万 个回答', '1.2M answers'],
  ['the name of a month', '3月5日 14:40', '5 March, 14:40'],
  ['yuan that nobody takes for yen', '支付 ¥30', 'Pay CN¥30'],
  ['a price alone', '¥1,234.50', 'CN¥1,234.50'],
  ['a blank that the book lacks', '一天分为 24 个时辰', 'A day has 24 hours'],
  ['lists of figures', '20、50 个回答', '20, 50 answers'],
])('the app’s phrases are translated with %s', (_, chinese, english) => expect(say(chinese)).toBe(english));

test('chart words are put together from their signs, and nothing else is taken for one', () => {
  // A key with a blank before it is how a sign reads behind another: 初二 alone is 2, but after 冬月
  // it is day 2.
  const signs = {
    丙: 'Bing',
    午: 'Wu',
    戌: 'Xu',
    土: 'Earth',
    冬月: 'Moon 11',
    初二: '2',
    ' 初二': 'day 2',
    ' 时': 'hour',
  };
  const charts = new Phrasebook({'{} 时': '{} o’clock'}, signs);
  // 城 and 年 are no signs here, so 戌城 and 丙午年 stay whole instead of being half translated.
  const said = ['戌土', '14:40 午时', '冬月初二', '初二', '戌土 · 冬月', '8 时', '戌城', '丙午年'].map(text =>
    charts.say(text),
  );
  expect(said).toEqual([
    'Xu Earth',
    '14:40 Wu hour',
    'Moon 11 day 2',
    '2',
    'Xu Earth · Moon 11',
    '8 o’clock',
    '戌城',
    '丙午年',
  ]);
});

test('a term of the craft has one name, wherever it is spoken of', () => {
  const book = new Phrasebook({选用神: 'Choose the [用神]'}, {用神: 'Useful God'}, {用神发动: 'the [用神] moves'});
  expect(['用神', '选用神', '用神发动'].map(text => book.say(text))).toEqual([
    'Useful God',
    'Choose the Useful God',
    'The Useful God moves',
  ]);
});

// “回复{}” has two signs of its own, enough for a name when the app speaks; “{}人” has only one.
test('a name stands in the shortest phrase where nothing but the app can speak', () =>
  expect(['回复沈知微', '沈知微人'].map(text => book.say(text, true))).toEqual(['Reply to 沈知微', '沈知微人']));

test('what people have written stays as it is, also where it looks like a phrase', () => {
  // The first fits “{}人” and the second the phrase for dates, but both would keep unknown Chinese
  // words in their holes, and so they are refused.
  for (const own of ['他是个好人', '庚子月 壬申日 甲辰时', '昨天收到他的信', '收到 2 月的信，该回吗？', '删除了吗'])
    expect(say(own)).toBe(own);
});

test('sentences that Chinese joins with a comma are parted in English, and what only adds to one is not', () => {
  const clauses = {
    '，': ', ',
    不好找: 'It is hard to find',
    你能等: 'You can wait',
    先往东: 'Look east first',
    多在春天: 'most likely in spring',
  };
  const reader = new Phrasebook({}, {}, clauses);
  // “, It” turns into “; It” and then “; it”, whereas “most” below is no word that opens a
  // sentence.
  expect(reader.say('先往东，不好找')).toBe('Look east first; it is hard to find');
  expect(reader.say('你能等，多在春天')).toBe('You can wait, most likely in spring');
});

test('pages of digits hold nobody up', () => {
  const start = performance.now();
  // Beyond 160 signs no pattern is tried, and the search for 万 doesn't start anew behind a digit.
  // If it did, the time would grow with the square of the length.
  say(`圆周率 3.${'1'.repeat(50_000)}`);
  expect(performance.now() - start).toBeLessThan(1000);
});
