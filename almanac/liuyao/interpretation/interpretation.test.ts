/*
 * These tests check the readings at two depths. The first ones build a line and a calendar time by
 * hand and compare the scales' numbers and words directly. The others cast a whole chart through
 * `read`, which runs `castLiuyao` and then `interpret`, and look for a phrase, a date or a count
 * of passages. The helpers keep no state, so the tests can run in any order.
 */
import {expect, test} from 'vitest';
import {BRANCHES} from '../../calendar/index.ts';
import {elementOf} from '../branches.ts';
import {castLiuyao} from '../castLiuyao.ts';
import {standingOf, wangXiangOf} from '../strength.ts';
import {boardOf} from './board.ts';
import {byChange, conditionOf} from './condition.ts';
import {interpret} from './interpret.ts';
import {findUseGod} from './useGod.ts';

const COINS = 2;

/**
 * `qiguaData` holds six values from the top line down: 0 and 1 lie still, 2 and 3 move. In
 * '0,1,1,2,0,1' the fourth value moves, which is place 3 counted from the bottom. The chart is
 * returned as well, for tests that look beneath the wording.
 */
function read(qiguaData: string, theTime: string, type2: number, desc = '') {
  // The first level is cut from the second, 1801 giving 18, so the two always agree and
  // `interpret` builds its rule numbers from `type2`.
  const asked = {type1: Math.floor(type2 / 100), type2, desc};
  const {guaxiang} = castLiuyao({qigua: COINS, qiguaData, inputTime: theTime, ...asked});
  return {guaxiang, passages: interpret(guaxiang, {...asked, theTime})};
}

/**
 * A line reduced to its branch and what follows from it. The relation is the same for all, and `as
 * const` keeps it a literal type instead of a plain string.
 */
const bearing = (name: string) => {
  const branch = BRANCHES.indexOf(name);
  return {name, branch, element: elementOf(branch), liuqing: '妻财' as const};
};
/**
 * `voids` is split into single characters, so '午未' gives two branches and the default gives an
 * empty list.
 */
const timeOf = (month: string, day: string, voids = '') => ({
  month: BRANCHES.indexOf(month),
  day: BRANCHES.indexOf(day),
  voids: [...voids].map(each => BRANCHES.indexOf(each)),
});

// All 12 × 12 × 12 combinations are tried, so the word and the number can't drift apart at some
// rare one. A sum of exactly 0 counts as strong.
test('a line that is marked as strong is never read as weak, and the other way round', () => {
  for (const line of BRANCHES.keys())
    for (const month of BRANCHES.keys())
      for (const day of BRANCHES.keys()) {
        const {byMonth, byDay} = standingOf(line, month, day);
        expect(wangXiangOf(line, month, day).startsWith('旺')).toBe(byMonth + byDay >= 0);
      }
});

// The columns are title, line, whether it moves, month, day, voids, strength and flaw. Strength
// and flaw are checked apart because neither follows from the other: 午 in the month of 子 rises
// from -3 to 0 when the day is 寅, yet stays flawed, while a weak line in its tomb has -3 and no
// flaw.
test.each([
  ['a line that month and day feed is strong', '寅', false, '亥', '子', '', 4, false],
  ['the month breaks what it clashes with', '午', false, '子', '丑', '', -3, true],
  ['even where the day backs it', '午', false, '子', '寅', '', 0, true],
  ['the day stirs a strong still line', '子', false, '亥', '午', '', 3, false],
  ['and breaks a weak one', '午', false, '亥', '子', '', -5, true],
  ['what moves strongly is left whole', '子', true, '亥', '午', '', 2, false],
  ['what moves weakly is shaken', '午', true, '酉', '子', '', -3, false],
  ['void without any backing is void indeed', '午', false, '亥', '亥', '午未', -7, true],
  ['void with backing is only late', '午', false, '巳', '寅', '午未', 3, false],
  ['the clash fills the void', '午', false, '巳', '子', '午未', 2, false],
  ['strong metal is born in 巳', '酉', false, '戌', '巳', '', 3, false],
  ['weak metal is pressed by it', '酉', false, '子', '巳', '', -3, false],
  ['a weak line lies in its tomb', '午', false, '申', '戌', '', -3, false],
  ['harmony of the day lifts a still line', '午', false, '巳', '未', '', 3, false],
  ['and ties a moving one', '午', true, '巳', '未', '', 1, false],
])('%s', (_, line, isMoving, month, day, voids, strength, isFlawed) => {
  // The line has no `result`, so what a moving line turns into plays no part in these strengths.
  const condition = conditionOf({...bearing(line), isMoving}, timeOf(month, day, voids));
  expect(condition).toMatchObject({strength, isFlawed});
});

test.each([
  ['寅', '卯', '化进神'],
  ['卯', '寅', '化退神'],
  ['丑', '辰', '化进神'],
  ['寅', '酉', '回头克'],
  ['寅', '子', '回头生'],
  ['巳', '亥', '克者无力'],
  ['午', '戌', '自入其墓'],
  ['子', '子', '伏吟'],
])('%s that turns into %s: %s', (from, into, says) => {
  // Month 辰 and day 酉 clash with neither 酉 nor 子, and only 戌 and 亥 are void. So 酉 and 子 act back
  // with full effect, while 亥 shows the powerless case.
  const line = {...bearing(from), isMoving: true, result: bearing(into)};
  // 亥 is void: it can't turn back.
  expect(byChange(line, timeOf('辰', '酉', '戌亥')).says).toContain(into === '戌' ? '墓' : says);
});

test.each([
  ['an enemy that feeds the helper forgets to harm', '2,2,1,0,0,0', '2025-01-02 09:10', 801, '转去生了元神'],
  ['an enemy alone harms', '2,0,0,0,0,0', '2025-09-15 09:10', 301, '忌神上爻子孙酉金发动来克'],
  ['a missing relation is looked for beneath', '0,0,1,0,0,0', '2025-09-01 09:10', 1801, '伏于初爻妻财未土之下'],
  ['a line that turns against itself is lost', '3,0,0,0,0,0', '2025-04-22 09:10', 402, '化兄弟酉金，回头克'],
])('%s', (_, lines, time, kind, says) => {
  // The phrase may stand in any passage, but only `text` is searched: dates and advice don't
  // count.
  expect(
    read(lines, time, kind)
      .passages.map(({text}) => text)
      .join(),
  ).toContain(says);
});

// The first two rows share chart and time, and only the kind differs, which changes the line that
// stands for the matter. In the row for 101 the chart has no water line, which would be its 官鬼. 12
// November lies in the month of 亥, itself water, so the month takes that place.
test.each([
  // 天水讼: 申 has month and day, and 午 in the asker's line holds it down.
  ['who is well off doesn’t yet love', '1,1,1,0,1,0', '2026-09-07 20:01', 202, '受世爻克制，对方心里不服'],
  ['兄弟 in the asker’s line squanders money', '1,1,1,0,1,0', '2026-09-07 20:01', 402, '兄弟持世，与用神相克'],
  ['an enemy that is fed harms more', '2,2,2,1,0,0', '2027-06-10 22:47', 304, '仇神上爻兄弟酉金发动，助长忌神'],
  ['a void line that is fed isn’t lost', '0,0,1,0,1,2', '2027-03-22 01:33', 2601, '虽旬空而有元神来生'],
  ['who unites with a line forgets to harm it', '2,0,3,0,2,1', '2027-02-06 12:32', 201, '化兄弟寅木，同入一局'],
  ['the month stands in for a line that isn’t there', '1,1,1,0,1,0', '2026-11-12 09:10', 101, '月建就是官鬼'],
  ['a union is told by its name', '2,0,0,2,2,0', '2027-01-23 09:17', 2801, '成巳酉丑合金局：合力来助用神'],
])('%s', (_, lines, time, kind, says) => {
  const said = read(lines, time, kind).passages.map(({text}) => text);
  expect(said.join('\n')).toContain(says);
});

test('the date of an exam is fixed by others, and a hope for this year is told when it comes later', () => {
  expect(read('0,1,0,1,1,1', '2026-09-05 20:01', 601).passages[0].yingQi).toBe('');
  const [{text}] = read('1,0,0,0,1,1', '2026-12-15 17:36', 102, '今年能升职吗').passages;
  expect(text).toMatch(/今年赶不上，多在2027年/);
  const [thisWeek] = read('0,2,2,2,3,0', '2027-05-28 05:19', 404, '这周能还吗').passages;
  // The answer drops the bracketed branch from the date, so the full stop follows 6月2日 at once.
  // `yingQi` keeps the bracket, as the next case shows.
  expect(thisWeek.text).toMatch(/^收得回来，要多催几次，这周赶不上，多在6月2日。/);
  const [nextMonth] = read('0,1,0,1,2,2', '2027-07-19 19:29', 404, '下个月能还吗').passages;
  // Cast in July and asked about next month, the date may not fall before 1 August.
  expect(nextMonth.yingQi).toMatch(/^8月1日（子日）/);
  // Whoever asks about tomorrow wants no other day.
  expect(read('0,1,0,1,2,2', '2027-07-19 19:29', 404, '明天能还吗').passages[0].yingQi).toBe('');
});

test('who has been kept waiting hears of no day, nor who asks for a whole life of a month', () => {
  // Chart and time stay the same in each call, so a different date can only come from the kind and
  // the words.
  const due = (type2: number, desc: string) => read('0,1,0,1,2,2', '2027-07-19 19:29', type2, desc).passages[0].yingQi;
  // 三个月 says how much is owed and sets no deadline, so the answer may lie in a later year.
  expect(due(404, '老板欠我三个月工资，要得回来吗')).toMatch(/^20\d\d年.*月/);
  expect(due(404, '年前能要回来吗')).toMatch(/^20\d\d年.*月/);
  // After the year only a comma or 才 may follow: a month here would fail.
  expect(due(903, '我什么时候能享福')).toMatch(/^20\d\d年(?:或20\d\d年)?(?:，|才)/);
});

test('who fears for a certain day or for the next year looks out on none of the days before', () => {
  const [nextYear, onADay, now] = ['奶奶明年身体怎么样', '奶奶二十号开刀，平安吗', '奶奶身体怎么样'].map(
    desc => read('0,1,0,1,2,2', '2027-07-19 19:29', 704, desc).passages[0],
  );
  expect(nextYear.yingQi).toMatch(/^2028年.*留意身体的变化/);
  // With a fixed day there is no date to wait for, and the advice shrinks to the one sentence that
  // names no other day.
  expect([onADay.yingQi, onADay.advice]).toEqual(['', '不舒服随时去医院。']);
  expect(read('0,1,0,1,2,2', '2027-07-19 19:29', 704, 'grandma is operated on the 20th').passages[0].yingQi).toBe('');
  expect(now.yingQi).toMatch(/^7月.*留意身体的变化/);
});

test('only what was left at home is looked for there', () => {
  const places = (desc: string) =>
    read('0,1,0,1,2,2', '2027-07-19 19:29', 1301, desc).passages.filter(({label}) => label === '方位').length;
  // 车 in 电动车钥匙 or 车站附近 must not be taken for a thing left in a vehicle, as in 出租车上 below. The
  // second argument of `expect` names the phrase that failed.
  for (const near of ['钥匙找不到了', '电动车钥匙不见了', '猫在车站附近丢了']) expect(places(near), near).toBe(1);
  for (const away of [
    '钥匙掉在出租车上了',
    '单车被人骑走了',
    '坐地铁把耳机弄丢了',
    '丢的快递还能找到吗',
    '钱包在商场丢了',
  ])
    expect(places(away), away).toBe(0);
});

test('of two lines that could be meant the moving one is', () => {
  // 泽雷随: 辰 moves at the third place, 未 lies still at the top.
  const {guaxiang} = read('0,1,1,2,0,1', '2026-12-23 05:10', 402);
  expect(findUseGod(boardOf(guaxiang), '妻财').line).toMatchObject({place: 3, name: '妻财辰土'});
});

test('the reading says whom it takes the question to be about', () => {
  const [{text}] = read('0,0,1,3,1,0', '2026-12-20 09:10', 702, '母亲的膝盖要不要做手术？').passages;
  // The doctor's word comes before the answer, since health is at stake. The reasons start after
  // the line break, first with the person meant and then with the line that stands for them.
  expect(text).toMatch(/^手术的事听医生的安排；.*\n您问的是长辈，看父母爻。身体看二爻父母亥水/);
});

// `desc` comes last so that rows can leave it out. The first two rows must agree: 23:30 on the
// 17th already counts as the 18th. Rows that expect only 月） or 日） check the unit of the date and
// leave the date itself open.
test.each([
  [
    'what the month breaks waits for its union or its own day',
    '0,1,0,0,2,1',
    '2026-12-18 09:10',
    1301,
    '12月22日（午日）',
  ],
  ['the day begins at 23:00', '0,1,0,0,2,1', '2026-12-17 23:30', 1301, '12月22日（午日）'],
  ['a void is over with its ten days', '0,1,0,0,0,1', '2026-12-27 09:10', 1301, '1月3日（午日）'],
  [
    'a void is over as soon where the matter could take months',
    '0,1,0,1,1,1',
    '2026-12-01 09:10',
    301,
    '12月6日（寅日）',
  ],
  ['nobody marries within the week', '0,1,0,0,0,0', '2026-12-01 09:10', 302, '月）', '什么时候能结婚'],
  ['a clash opens the tomb', '0,0,1,0,0,1', '2026-12-18 09:10', 1301, '日）'],
  ['months have their year', '0,1,1,2,0,1', '2026-12-20 09:10', 402, '2027年4月5日至5月5日（辰月）'],
])('%s', (_, lines, time, kind, due, desc = '') => {
  expect(read(lines, time, kind, desc).passages[0].yingQi).toContain(due);
});
