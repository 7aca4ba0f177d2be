/*
 * Casts six-line charts from fixed coin strings and checks the report that comes of them. The
 * tests go through `report`, which holds the casting time and the present day still, so that
 * months, days and texts can be compared literally. The last one sweeps many coin strings and
 * looks only for gaps and sameness.
 */
import {expect, test} from 'vitest';
import {castLiuyao} from '../castLiuyao.ts';
import {reportOn} from './index.ts';

const COINS = 2;
const [WORK, LOVE, MONEY, ILLNESS, LOST] = [1501, 202, 402, 701, 1301];
const today = {year: 2026, month: 12, day: 23};

function report(qiguaData: string, type2: number, answers: string[] = []) {
  const theTime = '2026-12-20 09:10';
  // The category is the number without its last two digits: 402 gives 4, and 0 stays 0.
  const asked = {type1: Math.floor(type2 / 100), type2};
  const {guaxiang} = castLiuyao({qigua: COINS, qiguaData, inputTime: theTime, ...asked});
  return reportOn(guaxiang, {...asked, theTime}, answers, today);
}

test('the months to come begin with the present one, and the month that clashes with the use god is the worst', () => {
  const {useGod, course} = report('0,1,1,2,0,1', MONEY);
  expect(useGod).toContain('妻财辰土');
  expect(course.map(({name}) => name[0]).join('')).toBe('子丑寅卯辰巳午未申酉戌亥');
  // A month of the course begins with its solar term, hence the 5th and not the 1st.
  expect(course[1].from).toEqual({year: 2027, month: 1, day: 5});
  const worst = course.toSorted((a, b) => a.weight - b.weight)[0];
  expect(worst).toMatchObject({name: '戌月', says: '被戌月冲破，是为月破'});
});

test('what is decided within days is told by days', () => {
  const {course, improves} = report('1,1,0,0,3,1', WORK);
  expect(course.map(({name}) => name).slice(0, 3)).toEqual(['未日', '申日', '酉日']);
  // Days run through the twelve branches: the 23rd is 未 (7), and eight days on 15 % 12 gives 3, 卯.
  expect(improves[0].useTime).toContain('12 月 31 日（卯日）');
});

test('each author counts once for a line that their text names, wherever it stands', () => {
  const answers = ['妻财辰土持世，辰土又动', '五爻官鬼酉金与辰土相合，拖到酉日', '可以租'];
  // The first text names 辰土 twice and still adds one; the third names no branch and adds nothing.
  expect(report('0,1,1,2,0,1', MONEY, answers).viewPoints).toEqual([
    {point: '三爻妻财辰土发动', note: '用神', num: 2},
    {point: '五爻官鬼酉金', note: '泄气，耗用神的力', num: 1},
    {point: '应期在酉日', note: '大师们说到的时间', num: 1},
  ]);
});

test('the conclusion brings together what the matter turns on, the times, and what the masters agree on', () => {
  const answers = ['妻财辰土独发', '辰土持世，可以租', '先谈价'];
  expect(report('0,1,1,2,0,1', MONEY, answers)).toMatchObject({
    conclusion: '能赚一点，利不厚。',
    findings: [
      '底气在“正临辰日，有力”。',
      '往后看，辰月（4 月 5 日起）最得力，戌月（10 月 8 日起）最难。要紧的动作放在前者，后者只守不攻。',
      '3 位大师里有 2 位落在三爻妻财辰土上，与推演取的用神一致。',
    ],
  });
});

test('nobody is told how to move an illness, nor to wait for a better day, nor to rearrange their room for a lost key', () => {
  const illness = report('0,0,1,3,1,0', ILLNESS);
  expect(illness).toMatchObject({change: '', improves: [], follows: '医药看四爻子孙午火'});
  expect(illness.findings.join()).not.toContain('只守不攻');
  expect(report('0,1,0,0,2,1', LOST).improves).toHaveLength(1);
});

test('reports on different charts differ, and none has a gap', () => {
  const seen = new Set<string>();
  // Two bits make each coin digit: 11 gives 3,2,0,0,0,0. The odd step reaches all four questions,
  // over 373 charts.
  for (let lines = 0; lines < 4096; lines += 11) {
    const coins = [0, 2, 4, 6, 8, 10].map(shift => (lines >> shift) & 3).join(',');
    const {useGod, helps, harms, ...rest} = report(coins, [LOVE, MONEY, WORK, 0][lines % 4]);
    const text = JSON.stringify({useGod, helps, harms, rest});
    // JSON turns a bare NaN into null; "undefined" shows where a template took in a missing value,
    // doubled punctuation where a part was empty.
    expect(text).not.toMatch(/undefined|null|NaN|；；|。。|，，/);
    seen.add(JSON.stringify([useGod, helps, harms]));
  }
  expect(seen.size).toBeGreaterThan(250);
});
