/*
 * Checks what a Phrasebook makes of Chinese text. The tests share one small book, except the one
 * for chart signs, which builds its own. Phrases have their blanks filled and counted, while text
 * that merely resembles a key must come back unchanged.
 */
import {expect, test} from 'vitest';
import {Phrasebook} from './Phrasebook.ts';

const say = (text: string) => book.say(text);
/**
 * {1} and {2} name the blanks of the key by their place: 收到 沈知微 的打赏 fills 1 with the name and 2
 * with 打赏, which is itself a key, so the result is "Thanks from 沈知微".
 */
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
  '{}月{}日 {}': '{}-{} {}',
});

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
  ['lists of figures', '20、50 个回答', '20, 50 answers'],
])('the app’s phrases are translated with %s', (_, chinese, english) => expect(say(chinese)).toBe(english));

test('chart words are put together from their signs, and nothing else is taken for one', () => {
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
  // The phrase needs a blank before 时, so it takes "8 时" and leaves "14:40 午时" to the signs. 初二
  // has two entries: alone it is "2", after 冬月 the one with the leading blank gives "day 2".
  const charts = new Phrasebook({'{} 时': '{} o’clock'}, signs);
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

test('a name stands in the shortest phrase where nothing but the app can speak', () =>
  expect(['回复沈知微', '沈知微人'].map(text => book.say(text, true))).toEqual(['Reply to 沈知微', '沈知微人']));

test('what people have written stays as it is, also where it looks like a phrase', () => {
  // 他是个好人 ends like {}人, and 删除了吗 begins with a whole key.
  for (const own of ['他是个好人', '庚子月 壬申日 甲辰时', '昨天收到他的信', '收到 2 月的信，该回吗？', '删除了吗'])
    expect(say(own)).toBe(own);
});
