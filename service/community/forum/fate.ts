import {nayinOf} from '../../../almanac/bazi/index.ts';
import {pairName, pillarsOf, readTime} from '../../../almanac/calendar/index.ts';
import type {Board} from './Board.ts';

/** Boards for people who share a pillar of their birth have numbers of their own, which tell the pillar. */
const FIRST = 300_000_000;
const PAIRS = 60;
/** In the order of the app's numbers for them, from 1. */
const PILLARS = [
  {of: 'year', sign: '年'},
  {of: 'month', sign: '月'},
  {of: 'day', sign: '日'},
  {of: 'hour', sign: '时'},
] as const;

export const isFate = (gid: number) => gid >= FIRST && gid < FIRST + PILLARS.length * PAIRS;

const partsOf = (gid: number) => ({place: Math.floor((gid - FIRST) / PAIRS), pair: (gid - FIRST) % PAIRS});

/** 1 year, 2 month, 3 day, 4 hour */
export const fateType = (gid: number) => partsOf(gid).place + 1;

export function fateBoard(gid: number): Board {
  const {place, pair} = partsOf(gid);
  const name = `${pairName(pair)}${PILLARS[place].sign}生`;
  const about = `${nayinOf(pair)}命。同柱的人在这里说自己的事，别人看不到。`;
  return {gid, name, forums: [{id: gid, name}], about, isClosed: true};
}

/** The boards of somebody's birth, such as "1990-04-01 08:30"; none without one. */
export function fateOf(birthday: string): number[] {
  const birth = readTime(birthday);
  if (!birth) return [];
  const pillars = pillarsOf(birth);
  return PILLARS.map(({of}, place) => FIRST + place * PAIRS + pillars[of]);
}

/** The part of each pillar that is compared: its stem or its branch. */
const COMPARED = [
  {words: '年干相同', signs: 10},
  {words: '月支相同', signs: 12},
  {words: '日干相同', signs: 10},
  {words: '时辰相同', signs: 12},
];

/** What the births of two people have in common, told by the boards that each of them belongs to. */
export const agreements = (one: readonly number[], other: readonly number[]) =>
  COMPARED.flatMap(({words, signs}, place) => {
    const [a, b] = [one, other].map(gids => gids.map(partsOf).find(parts => parts.place === place)?.pair);
    return a !== undefined && b !== undefined && a % signs === b % signs ? words : [];
  });
