/*
 * Measures how long searches take in a database in memory that it fills itself. bench saves the
 * charts, each with an answer and its owner's judgement, runs readCharts until nothing is left to
 * read, and only then times the searches. The goals are words beside the results; nothing is
 * compared with them.
 */
import {Database} from '../../ground/database.ts';
import {createUser} from '../../ground/account/index.ts';
import {prepareTables} from '../../server.ts';
import {chartsWith, GroupType} from '../mine/lists.ts';
import {findCases, goodCases} from './findCases.ts';
import {readCharts} from './readCharts.ts';

/**
 * Must be a multiple of OWN: 200,000 / 2000 = 100, so each hundredth index becomes one of the own
 * charts.
 */
const CHARTS = 200_000;
/** The charts of somebody who has cast every day for years. */
const OWN = 2000;
const WORDS =
  '他 还会 回来 吗 面试 能过 房子 什么时候 卖掉 孩子 考试 生意 合作 复合 工作 调动 手术 顺利 钥匙 丢了'.split(' ');

/** Searches among as many charts as a large community has, all of them cases and a third of them about love. */
export async function bench() {
  const db = new Database(':memory:');
  prepareTables(db, false);
  const [me, others] = ['我', '大家'].map(nickName => createUser(db, {nickName}));
  db.transaction(() => {
    for (let index = 0; index < CHARTS; index++) saveCase(db, index, index % (CHARTS / OWN) ? others : me);
  });
  while (db.transaction(() => readCharts(db)));

  const features = '官鬼发动 子孙持世 官鬼青龙 官鬼动化生 上爻卯木 上爻持应 三爻持世 归魂卦';
  const search = {features, selectedType1: 3, selectedType2: -1, paipanId: 0, kind: 0, start: 0, limit: 10};
  const own = {list: GroupType.MY_PAI_PAN, userId: me, type: 0};
  return [
    {name: 'similar cases among 200,000', ours: time(() => findCases(db, search)), beside: 'goal: below 100 ms'},
    {
      name: 'cases like a question among 200,000',
      ours: time(() => findCases(db, {...search, kind: 302})),
      beside: 'goal: below 100 ms',
    },
    {name: 'the latest good ones', ours: time(() => goodCases(db, search)), beside: 'goal: below 5 ms'},
    {
      name: 'own charts by a word, among 200,000',
      ours: time(() => chartsWith(db, own, '复合', {start: 0})),
      beside: 'goal: below 100 ms',
    },
  ];
}

function saveCase(db: Database, index: number, userId: number) {
  // index / 100 moves the words on by one for each hundred. Without it every own chart, whose
  // index is a multiple of 100, would get the first of the 20 words. Index 1300 gives 1313 % 20 =
  // 13 for step 1 and 3913 % 20 = 13 for step 3, which is 复合.
  const word = (step: number) => WORDS[Math.floor(index / 100 + index * step) % WORDS.length];
  const chartId = db.insert('chart', {
    userId,
    paiPanTypeId: 0,
    castId: String(index),
    qigua: 2,
    input: [0, 2, 4, 6, 8, 10].map(shift => (index >> shift) & 3).join(),
    theTime: `2024-${10 + (index % 3)}-${10 + (index % 20)} 10:30`,
    desc: word(1) + word(3) + word(7) + word(11),
    myDescribe: '',
    type1: index % 3 ? (index % 18) + 1 : 3,
    type2: 301,
    name: '',
    sex: 2,
    age: 0,
    profession: '',
    saveTime: index,
    paipantype: 0,
  });
  const answerId = db.insert('answer', {chartId, userId, content: '', at: 0});
  db.insert('remark', {chartId, answerId, userId, evaluation: 1, content: '准', at: 0});
}

function time(work: () => unknown[]) {
  const times = Array.from({length: 9}, () => {
    const start = performance.now();
    // A search that finds nothing would be quick for the wrong reason.
    if (!work().length) throw new Error('Nothing was found');
    return performance.now() - start;
  });
  // The fifth of nine sorted times is the median, so a single slow run doesn't show.
  return `${times.sort((a, b) => a - b)[4].toFixed(1)} ms`;
}
