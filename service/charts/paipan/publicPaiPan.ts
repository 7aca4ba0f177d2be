import {randomUUID} from 'node:crypto';
import {z} from 'zod';
import {isType1} from '../../../almanac/liuyao/typeData.ts';
import {action, flag, openAction, reading, refuse, text, whole} from '../../ground/action.ts';
import {ageOf, SECRET, sexOf} from './castFields.ts';
import {chartPage, offerNow, offerStateOf, ownChart, PaipanType, toldStateOf} from './chart.ts';
import type {Chart} from './CastChart.ts';
import {keepNeed, needOf, needShape} from './need.ts';
import {readableChart, shareKeyOf} from './readers.ts';
import {checkNotRemoved} from './removing.ts';
import {tellWatchers} from './watching.ts';

const given = (most: number) => z.string().trim().max(most).optional();
const givenWhole = () => whole().optional();

/** The question in a request. Fields that are missing stay as they are in the chart. */
const questionShape = {
  name: given(50),
  sex: givenWhole(),
  age: givenWhole(),
  type1: whole().refine(isType1).optional(),
  type2: givenWhole(),
};
type Question = {name?: string; sex?: number; age?: number; type1?: number; type2?: number};

const question = ({name, sex, age, type1, type2}: Question): Partial<Chart> => ({
  name,
  type1,
  type2,
  sex: sex === undefined ? undefined : sexOf(sex),
  age: age === undefined ? undefined : ageOf(age),
});

/** Keeps the notes on a question that is or was answered for a reward: masters rely on them. */
function keepNotes({myDescribe, ...chart}: Chart, next = myDescribe) {
  if (offerStateOf(chart) && myDescribe && next !== myDescribe) refuse('悬赏的补充说明保存后不能修改');
}

/**
 * Keeps the question, with the fields that decide how its chart is read: an answer must not stand below another question. Fields
 * that were missing can be added.
 */
function keepQuestion(chart: Chart, next: Partial<Chart>) {
  const {desc, type1, type2, sex} = chart;
  const told = [
    desc && 'desc',
    type1 > 0 && type2 >= 0 && 'type1',
    type2 > 0 && 'type2',
    sex !== SECRET && 'sex',
  ] as const;
  const isChanged = told.some(part => part && (next[part] ?? chart[part]) !== chart[part]);
  if (offerStateOf(chart) && isChanged) refuse('悬赏的占问不能修改');
}

export const publicPaiPan = {
  toPan: reading(
    openAction(
      {pid: whole(), shareKey: text(), limit: whole(0), isOnlyGetPaiPan: flag()},
      ({pid, shareKey}, {db, userId}) => chartPage(db, readableChart(db, pid, userId, shareKey), userId, shareKey),
    ),
  ),

  getShareKey: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => ({
    shareKey: shareKeyOf(db, ownChart(db, paiPanId, userId)),
  })),

  /** Older apps ask after each login, and read nothing of the answer. */
  getOfferPrompt: action({}, () => ({})),

  completePaiPanData: action(
    {...questionShape, id: whole(), desc: given(200), profession: given(50), myDescribe: given(1000)},
    ({id, desc, profession, myDescribe, ...asked}, {db, userId}) => {
      const chart = ownChart(db, id, userId);
      keepNotes(chart, myDescribe);
      const next = {...question(asked), desc, profession, myDescribe};
      keepQuestion(chart, next);
      db.update('chart', chart.id, next);
      return {result: 1};
    },
    {isRepeatable: true},
  ),

  /** What its owner presses on the card below the chart: whether all is well, and which matter they mean. */
  answerCard: action(
    {...needShape, paiPanId: whole(), type1: questionShape.type1, type2: questionShape.type2},
    ({paiPanId, need, type1, type2}, {db, userId}) => {
      const chart = ownChart(db, paiPanId, userId);
      keepQuestion(chart, {type1, type2});
      if (type1 !== undefined) db.update('chart', chart.id, {type1, type2});
      keepNeed(db, chart.id, need);
      return {result: 1};
    },
    {isRepeatable: true},
  ),

  saveEdit: action(
    {paiPanId: whole(), myDescribe: text()},
    ({paiPanId, myDescribe}, {db, push, userId}) => {
      const chart = ownChart(db, paiPanId, userId);
      keepNotes(chart, myDescribe);
      db.update('chart', chart.id, {myDescribe});
      // Masters may be writing their answer by now.
      tellWatchers({push}, chart.id, 'question');
      return {editData: {pid: chart.id, myDescribe}};
    },
    {isRepeatable: true},
  ),

  getOfferData: openAction({paipanId: whole()}, ({paipanId}, {db, userId}) => {
    const chart = readableChart(db, paipanId, userId);
    return {
      oneToOneId: 0,
      master: null,
      ...toldStateOf(chart),
      stopTime: chart.offerStopTime ?? 0,
      offerAmount: chart.offerAmount,
      priceLevel: chart.priceLevel,
      topExpiryTime: offerNow(db, chart, userId).topExpiryTime,
    };
  }),

  /** A fresh copy of a question whose reward is over, to be published again. Until it is, asking once more gives the same copy. */
  republishPaiPan: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => {
    const chart = ownChart(db, paiPanId, userId);
    if (offerStateOf(chart) === 1) refuse('还在悬赏中，不能再次发布哟!');
    checkNotRemoved(db, paiPanId);
    const waiting = db.get<{id: number}>(
      'SELECT id FROM chart WHERE copyOf = ? AND paipantype = 1 AND paipanState = 0',
      paiPanId,
    );
    if (waiting) return {paiPanId: waiting.id};
    const {paiPanTypeId, chatRoomId, qigua, input, theTime, isLateZi, desc, myDescribe, type1, type2} = chart;
    const {name, sex, age, profession} = chart;
    const casting = {paiPanTypeId, chatRoomId, qigua, input, theTime, isLateZi, desc, myDescribe, type1, type2};
    const person = {name, sex, age, profession};
    const copy = {...casting, ...person, userId, castId: randomUUID(), copyOf: paiPanId, saveTime: Date.now()};
    const id = db.insert('chart', copy);
    keepNeed(db, id, needOf(db, paiPanId));
    return {paiPanId: id};
  }),
};

export const releasePaiPan = {
  /** Corrects what a chart asks before it is published. */
  updatePaiPan: action(
    {...questionShape, paiPanId: whole(), description: given(200), paiPanTypeId: whole(0)},
    ({paiPanId, description, ...asked}, {db, userId}) => {
      const chart = ownChart(db, paiPanId, userId);
      const next = {...question(asked), desc: description};
      keepQuestion(chart, next);
      db.update('chart', chart.id, next);
      return {result: 1};
    },
    {isRepeatable: true},
  ),
};

const followed = {userId: whole(0), paipanId: whole(), paiPanTypeId: whole(0)};

export const attentionPaiPan = {
  attention: action(followed, ({paipanId}, {db, userId}) => {
    const {id} = readableChart(db, paipanId, userId);
    db.run('INSERT OR IGNORE INTO chartAttention VALUES (?, ?, ?)', userId, id, Date.now());
    return {};
  }),

  cancleAttention: action(followed, ({paipanId}, {db, userId}) => {
    db.run('DELETE FROM chartAttention WHERE userId = ? AND chartId = ?', userId, paipanId);
    return {};
  }),
};

export const offerExcludePaiPan = {
  /** Also a question that the user may see in the list and not read. */
  insertOfferExcludePaiPan: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => {
    const select = 'INSERT OR IGNORE INTO offerExclusion SELECT ?, id, ? FROM chart WHERE id = ? AND paipantype = ?';
    db.run(select, userId, Date.now(), paiPanId, PaipanType.PUBLISHED);
    return {};
  }),

  updateExcludeNotAvailable: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => {
    db.run('DELETE FROM offerExclusion WHERE userId = ? AND chartId = ?', userId, paiPanId);
    return {};
  }),
};

export const quiCe = {
  writeQuiCeLog: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => {
    const {id} = ownChart(db, paiPanId, userId);
    db.run('INSERT OR IGNORE INTO quiCeLog VALUES (?, ?)', id, Date.now());
    return {};
  }),
};
