import {expect, test} from 'vitest';
import {BRANCHES} from '../../calendar/index.ts';
import {elementOf} from '../branches.ts';
import {castLiuyao} from '../castLiuyao.ts';
import {boardOf} from './board.ts';
import {interpret} from './interpret.ts';
import {byResult} from './movement.ts';
import {standingOf, sumOf} from './strength.ts';
import {findUseGod} from './useGod.ts';

const COINS = 2;
const [LOVE, MONEY, WEATHER, LOST, HOUSE] = [3, 4, 8, 13, 18];

function read(qiguaData: string, inputTime: string, type1: number) {
  const {guaxiang} = castLiuyao({qigua: COINS, qiguaData, inputTime, type1});
  const useGod = findUseGod(boardOf(guaxiang), type1, guaxiang.yongYao?.liuqing);
  return {useGod, passages: interpret(guaxiang, {type1, theTime: inputTime})};
}

const bearing = (name: string) => {
  const branch = BRANCHES.indexOf(name);
  return {name, branch, element: elementOf(branch), liuqing: '妻财' as const};
};
const boardAt = (month: string, day: string, voids = '') => ({
  month: BRANCHES.indexOf(month),
  day: BRANCHES.indexOf(day),
  voids: [...voids].map(each => BRANCHES.indexOf(each)),
  lines: [],
});

test.each([
  ['a line that month and day feed is strong', '寅', false, '亥', '子', '', 4],
  ['the month breaks what it clashes with', '午', false, '子', '丑', '', -3],
  ['the day stirs a strong still line', '子', false, '亥', '午', '', 3],
  ['and breaks a weak one', '午', false, '亥', '子', '', -5],
  ['what moves strongly is not scattered', '子', true, '亥', '午', '', 2],
  ['void without any backing is void indeed', '午', false, '亥', '亥', '午未', -7],
  ['void with backing is only late', '午', false, '巳', '寅', '午未', 3],
  ['the clash fills the void', '午', false, '巳', '子', '午未', 2],
  ['a weak line lies in its tomb', '午', false, '申', '戌', '', -3],
  ['harmony of the day lifts a still line', '午', false, '巳', '未', '', 3],
  ['and ties a moving one', '午', true, '巳', '未', '', 1],
])('%s', (_, line, isMoving, month, day, voids, expected) => {
  expect(sumOf(standingOf({...bearing(line), isMoving}, boardAt(month, day, voids)))).toBe(expected);
});

test.each([
  ['寅', '卯', '化进神'],
  ['卯', '寅', '化退神'],
  ['丑', '辰', '化进神'],
  ['寅', '酉', '回头克'],
  ['寅', '子', '回头生'],
  ['巳', '亥', '回头克'],
  ['午', '戌', '自入其墓'],
  ['子', '子', '伏吟'],
])('%s that turns into %s: %s', (from, into, says) => {
  const line = {...bearing(from), place: 1, isMoving: true, isStirred: false, isWorld: false, isResponse: false};
  expect(byResult({...line, result: bearing(into)}, boardAt('辰', '辰'))?.says).toContain(says);
});

test.each([
  ['an enemy that feeds the helper forgets to harm', '2,2,1,0,0,0', '2025-11-15 09:10', WEATHER, '贪生元神而忘克'],
  ['an enemy alone harms', '2,0,0,0,0,0', '2025-11-15 09:10', LOVE, '忌神上爻子孙酉金发动来克'],
  ['a missing relation is looked for beneath', '0,0,1,0,0,0', '2025-09-01 09:10', HOUSE, '伏于初爻妻财未土之下'],
  ['a line that turns against itself is lost', '3,0,0,0,0,0', '2025-04-22 09:10', MONEY, '化兄弟酉金，回头克'],
])('%s', (_, lines, time, category, says) => {
  expect(read(lines, time, category).passages[0].text).toContain(says);
});

test('of two lines that could be meant the moving one is', () => {
  // 泽雷随: 辰 moves at the third place, 未 lies still at the top.
  expect(read('0,1,1,2,0,1', '2026-12-23 05:10', MONEY).useGod.line).toMatchObject({place: 3, name: '妻财辰土'});
});

test('what is lost is due on the days that lift what holds it back, the nearest first', () => {
  const [first] = read('0,1,0,0,2,1', '2026-12-18 09:10', LOST).passages;
  expect(first.yingQi).toBe('午日（12月22日）或未日（12月23日），月破之爻，逢合逢值才补得上');
});

test('no chart reads like another, and none has a gap', () => {
  const seen = new Set<string>();
  for (let lines = 0; lines < 4096; lines += 5) {
    const coins = [0, 2, 4, 6, 8, 10].map(shift => (lines >> shift) & 3).join(',');
    const time = `2025-${String(1 + (lines % 12)).padStart(2, '0')}-${String(1 + (lines % 28)).padStart(2, '0')} 09:10`;
    const {passages} = read(coins, time, lines % 29);
    expect(JSON.stringify(passages)).not.toMatch(/undefined|null|NaN|；；|。。|，，|""，/);
    seen.add(passages[0].text);
  }
  expect(seen.size).toBeGreaterThan(810);
});
