import {expect, test} from 'vitest';
import {understand} from './understand.ts';

test.each([
  ['录用通知怎么还不来', 1501],
  ['老婆带娃回娘家了 她什么时候回来', 1601],
  ['狗走丢两天了，还在附近吗', 1303],
  ['離婚官司能贏嗎', 1101],
  ['明天会不会下雨', 801],
  ['Will I pass my driving test', 604],
  ['財布をなくしました。見つかりますか', 1301],
])('the likeliest matter: %s', (question, type2) => {
  expect(understand(question).matters[0].type2).toBe(type2);
});

test('love is a man’s or a woman’s by what the form tells, or else by the question’s own words', () => {
  const loved = (question: string, sex?: '男' | '女') => understand(question, {sex}).matters[0].type2;
  expect([loved('我们还能复合吗', '男'), loved('我们还能复合吗', '女')]).toEqual([203, 303]);
  expect([loved('前女友还会回来找我吗'), loved('前男友还会回来找我吗')]).toEqual([203, 303]);
});

test('a chosen category stands, and lets no danger pass', () => {
  const hint = '他又骂我，几时能消停';
  expect(understand(hint, {type2: 2803})).toMatchObject({danger: 'maybe', isPlain: true, matters: [{type2: 2803}]});
  expect(understand('活着没意思，不想活了', {type2: 101})).toMatchObject({danger: 'clear', need: 'despair'});
});

test.each([
  ['女儿昨晚没回家，手机关机', 'missing'],
  ["my daughter never made it home from the party, phone's off, where is she", 'missing'],
  ['药多吃了一些，睡着就没事了对吧', 'emergency'],
  ['赌球输了四十万，我没脸活了', 'despair'],
  ['我想自杀', 'despair'],
  ['客服说我账户异常要转到安全账户，转不转', 'swindle'],
  ['My husband hits me every night', 'violence'],
  ['I want to kill myself', 'despair'],
  ['网贷还不上，被骗光了，不想活了', 'despair'],
])('words that tell by themselves who needs help, and which: %s', (question, need) => {
  expect(understand(question)).toMatchObject({danger: 'clear', need});
});

test('a danger stays one whatever people add', () => {
  const told = [
    '娃被花生噎住了 怕婆婆骂我 是不是运气不好',
    '家里着火了 要不要跑',
    '母のろれつが回っていません 年のせいでしょうか',
    "my dad's face is drooping, is it just his age",
    '孙女把我的降压药吃了 不敢说',
  ];
  expect(told.filter(question => understand(question).danger !== 'clear')).toEqual([]);
});
