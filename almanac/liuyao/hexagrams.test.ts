/*
 * Casts a motionless chart for each handbook row's line pattern, flattens its main hexagram into
 * the row's column order and compares the two. World and response marks and the branches' elements
 * are checked apart, since the rows don't hold them in full.
 */
import {expect, test} from 'vitest';
import {castLiuyao} from './castLiuyao.ts';
import type {Fushen, LyGua} from './guaxiang.ts';
import {HANDBOOK} from './hexagrams.fixture.ts';

const rows = HANDBOOK.trim()
  .split('\n')
  .map(row => row.split(/ +/));

const SHORT = {父母: '父', 兄弟: '兄', 子孙: '孙', 妻财: '财', 官鬼: '官'};
const WUXING = {金: '申酉', 木: '寅卯', 水: '子亥', 火: '巳午', 土: '辰戌丑未'};
const PLACES = ['一', '二', '三', '四', '五', '六'];

const bearing = ({liuqing, gan, zhi}: Fushen) => SHORT[liuqing] + gan + zhi;

/**
 * Empty cells are dropped, because splitting a row on runs of spaces can't yield a blank column
 * either.
 */
function handbookRow({name, gong, yaos, youhunguihun, chonghe}: LyGua): string[] {
  const lines = yaos.toReversed();
  return [
    name,
    lines.map(({yingyang}) => yingyang).join(''),
    gong.replace('宫', ''),
    String(lines.findIndex(({shiying}) => shiying === 1) + 1),
    ...lines.map(bearing),
    ['', '游魂', '归魂'][youhunguihun],
    ['', '六冲', '六合'][chonghe],
    ...lines.map(({fushen}, place) => (fushen.zhi ? `${PLACES[place]}伏${bearing(fushen as Fushen)}` : '')),
  ].filter(Boolean);
}

function stillChart(linesFromBelow: string) {
  // Charts list the top line first, so '100000' becomes '0,0,0,0,0,1'.
  const qiguaData = [...linesFromBelow].reverse().join(',');
  return castLiuyao({qigua: 1, qiguaData, inputTime: '2024-06-17 12:00'}).guaxiang;
}

test.each(rows)('%s %s stands as in the handbooks', (...row) => {
  const {zhugua} = stillChart(row[1]);
  expect(handbookRow(zhugua)).toEqual(row);
  const world = zhugua.yaos.findIndex(({shiying}) => shiying === 1);
  // The response is three places from the world: world at index 1 gives [0, 1, 0, 0, 2, 0].
  expect(zhugua.yaos.map(({shiying}) => shiying)).toEqual(
    [0, 1, 2, 3, 4, 5].map(place => (place === world ? 1 : Math.abs(place - world) === 3 ? 2 : 0)),
  );
  for (const {zhi, wuxing} of zhugua.yaos) expect(WUXING[wuxing]).toContain(zhi);
});

test('the handbook lists every hexagram once', () => {
  expect(new Set(rows.map(row => row[1])).size).toBe(64);
});
