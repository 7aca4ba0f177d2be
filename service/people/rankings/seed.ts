import {weekStart} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {type MemberName, memberId, seedEach} from '../../ground/account/index.ts';
import {countAnew, countAnswers} from './figures.ts';
import {RankType} from './weekly.ts';

const LIUYAO = 0;

/** What the masters of the first community had answered before: the question's category, charts, and how often they were right. */
const earlier: Partial<Record<MemberName, [type1: number, charts: number, accuracy: number][]>> = {
  沈知微: [
    [15, 604, 0.94],
    [3, 518, 0.91],
    [6, 322, 0.92],
    [4, 187, 0.87],
    [13, 96, 0.83],
  ],
  周慎之: [
    [4, 466, 0.91],
    [1, 391, 0.88],
    [18, 142, 0.86],
    [11, 74, 0.82],
  ],
  顾南乔: [
    [3, 587, 0.89],
    [2, 263, 0.86],
    [5, 81, 0.79],
  ],
  陆怀舟: [
    [13, 238, 0.87],
    [12, 164, 0.85],
    [11, 92, 0.76],
  ],
  温如许: [
    [6, 121, 0.83],
    [28, 88, 0.79],
  ],
  程砚秋: [
    [15, 46, 0.82],
    [25, 21, 0.76],
  ],
};

/** The lists of the week before the first one that the service counts itself. */
const lastWeek: Record<number, [MemberName, number][]> = {
  [RankType.THANKS]: [
    ['沈知微', 46],
    ['顾南乔', 38],
    ['周慎之', 31],
    ['陆怀舟', 17],
    ['温如许', 9],
    ['程砚秋', 4],
  ],
  [RankType.ACCURACY]: [
    ['沈知微', 94.1],
    ['周慎之', 90.9],
    ['陆怀舟', 88.9],
    ['顾南乔', 87.5],
    ['温如许', 83.3],
  ],
  [RankType.ANSWERS]: [
    ['顾南乔', 63],
    ['沈知微', 58],
    ['周慎之', 41],
    ['陆怀舟', 26],
    ['温如许', 18],
    ['程砚秋', 11],
  ],
};

export function seedRankings(db: Database) {
  seedEach(db, Object.entries(earlier), ([name, rows]) => {
    for (const [type1, charts, accuracy] of rows) {
      // Two askers of three come back and say how it went.
      const judged = Math.round((charts * 2) / 3);
      db.insert('earlierFigures', {
        userId: memberId(db, name as MemberName),
        paiPanTypeId: LIUYAO,
        type1,
        charts,
        answers: Math.round(charts * 1.1),
        words: charts * 260,
        judged,
        accurate: Math.round(judged * accuracy),
        thanks: Math.round(judged * accuracy * 0.8),
      });
    }
  });
  countAnew(db);
  countAnswers(db);
  const week = weekStart(Date.now());
  seedEach(db, Object.entries(lastWeek), ([rankType, rows]) => {
    for (const [index, [name, value]] of rows.entries())
      db.insert('ranking', {rankType: Number(rankType), week, place: index + 1, userId: memberId(db, name), value});
  });
  db.insert('counted', {what: 'week', upTo: week});
}
