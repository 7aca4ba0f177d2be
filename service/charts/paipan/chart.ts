import type {LyGuaxiang} from '../../../almanac/liuyao/index.ts';
import {yongShenZhi} from '../../../almanac/liuyao/yongShenZhi.ts';
import {typeNames} from '../../../almanac/liuyao/typeData.ts';
import {faceOf, type Standing} from '../../ground/account/index.ts';
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {REMOVED} from '../../ground/desk/index.ts';
import {birthFields} from './birth.ts';
import {isOfBirth, LIUYAO, PICTURES, QIMEN} from './chartTypes.ts';
import {figureOf} from './figures.ts';
import {needOf} from './need.ts';
import {EARLIER, pictureFields} from './pictureFields.ts';
import {qimenFields} from './qimen.ts';
import type {CastChart, Chart} from './CastChart.ts';

/** The `paipanState` of a chart whose owner has taken it back. Whoever talked below it still reads it. */
export const DELETED = 2;

export const PaipanType = {
  /** A question that everybody may read. */
  PUBLISHED: 0,
  PLAIN: 1,
  /** A question to one master, for the two of them. */
  TO_ONE_MASTER: 2,
} as const;

/** For queries: questions that everybody may read, unless their owner has deleted them. */
export const IS_PUBLIC = `(chart.paipantype = ${PaipanType.PUBLISHED} AND chart.isRemoved = 0)`;

/** Questions that cost more are for those alone who have passed the exam. */
export const MOST_OPEN_LEVEL = 3;

export const isDeleted = ({paipanState}: Pick<Chart, 'paipanState'>) => paipanState === DELETED;

/** Whether the chart is this user's, who hasn't deleted it. */
export const isOwn = (chart: Chart, userId: number | undefined) => chart.userId === userId && !isDeleted(chart);

export const isPublic = ({paipantype, isRemoved}: Chart) => paipantype === PaipanType.PUBLISHED && !isRemoved;

/** Everybody may read it, and needs no link from its owner. */
export const isOpenToAll = (chart: Chart) => isPublic(chart) && chart.priceLevel <= MOST_OPEN_LEVEL;

/** Only its owner may know who owns a plain chart, or one that was removed or taken back. */
export const isNameless = (chart: Chart) =>
  chart.paipantype === PaipanType.PLAIN || Boolean(chart.isRemoved) || isDeleted(chart);

/** Stands in place of a link's key: the case base shows published questions without saying whose they are. */
export const AS_CASE = 'case';

/** Whether this viewer may not know whose it is. An unsaved cast has no owner. */
export const hidesOwner = (db: Database, chart: Chart, viewer: number | undefined, shareKey = '') =>
  chart.id !== 0 &&
  !isOwn(chart, viewer) &&
  (isNameless(chart) ||
    shareKey === AS_CASE ||
    (chart.paipantype === PaipanType.TO_ONE_MASTER && !isAsked(db, chart.id, viewer)));

const isAsked = (db: Database, chartId: number, viewer: number | undefined) =>
  db.get('SELECT 1 FROM offerPlace WHERE chartId = ? AND masterId = ?', chartId, viewer) !== undefined;

/** What messages about a chart say of it. */
export function toldOfChart(db: Database, id: number) {
  const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', id);
  if (!chart) return;
  const {userId: ownerId, desc: question, releaseMode, paipantype} = chart;
  return {ownerId, question, releaseMode, paipantype, hidesOwner: (viewer: number) => hidesOwner(db, chart, viewer)};
}

/** The chart, for its owner alone. Others learn of one that they can't read as little as of one that isn't there. */
export function ownChart(db: Database, id: number, userId: number): Chart {
  const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', id);
  if (chart && isOwn(chart, userId)) return chart;
  return refuse(chart && isOpenToAll(chart) && !isDeleted(chart) ? '只有排盘人才能修改！' : '没有找到这个排盘');
}

/** 0 never offered, 1 reward open, 2 reward ended. That of a question which was removed runs on, and nobody answers it meanwhile. */
export function offerStateOf({paipantype, offerStopTime}: Pick<Chart, 'paipantype' | 'offerStopTime'>) {
  if (paipantype === PaipanType.PLAIN || !offerStopTime) return 0;
  return offerStopTime > Date.now() ? 1 : 2;
}

/** What the app is told. Who can't go on with a question that was removed has a plain chart before them. */
export const toldStateOf = (chart: Pick<Chart, 'paipantype' | 'offerStopTime' | 'isRemoved'>) =>
  chart.isRemoved
    ? {paipantype: PaipanType.PLAIN, offerState: 0}
    : {paipantype: chart.paipantype, offerState: offerStateOf(chart)};

/** What an answer earns, in tenths: each place brings the same part of the reward. */
export const earningsOf = ({offerAmount}: Pick<Chart, 'offerAmount'>, {places}: {places: number}) =>
  Math.floor((offerAmount * 10) / places);

const PERSONAL = 2;

/** Asked of masters whom the asker has chosen, and not of whoever comes first. */
export const isPersonal = ({releaseMode}: Chart) => releaseMode === PERSONAL;

/** How long an open reward keeps the question on top, and what this viewer can earn: nothing if the question was put to others. */
export function offerNow(db: Database, chart: Chart, viewer: number | undefined) {
  const offer =
    toldStateOf(chart).offerState === 1
      ? db.get<{places: number; topUntil: number}>('SELECT places, topUntil FROM offer WHERE chartId = ?', chart.id)
      : undefined;
  if (!offer) return {earnings: 0, topExpiryTime: 0};
  const place = 'SELECT 1 FROM offerPlace WHERE chartId = ? AND masterId = ?';
  const isForOthers = isPersonal(chart) && !db.get(place, chart.id, viewer);
  return {earnings: isForOthers ? 0 : earningsOf(chart, offer), topExpiryTime: offer.topUntil};
}

/** A cast that nobody has saved. */
export function unsaved(chart: CastChart, userId = 0): Chart {
  return {
    ...chart,
    id: 0,
    userId,
    copyOf: null,
    shareKey: null,
    saveTime: 0,
    paipanState: 0,
    isRemoved: 0,
    paipantype: PaipanType.PLAIN,
    releaseMode: 0,
    priceMode: 0,
    priceLevel: 0,
    offerAmount: 0,
    offerStartTime: null,
    offerStopTime: null,
  };
}

/** A copy that was made to be published again says the same as the question that was removed. */
export const saysWhatWasRemoved = (db: Database, id: number) =>
  db.get(`${EARLIER} SELECT 1 FROM earlier JOIN chart USING (id) WHERE isRemoved = 1`, id) !== undefined;

/** What the owner no longer shows, and others read only for what they have said or bought below it. */
function takenBack(chart: Chart) {
  if (chart.isRemoved) return {desc: REMOVED, input1: []};
  return isDeleted(chart) ? {input1: []} : {};
}

const SEX_NAMES = ['', '男', '女', ''];
const MASKED = '****';
/** People cast with their phone number. */
const PHONE = /^(\d{4})\d{4}(\d{3})$/;

/**
 * The chart as the app shows it to somebody who may read it. Only its owner sees whose a plain chart is, whom it is about, its
 * notes, and what they have told of themselves. Each viewer is told what is theirs (`isOwner`, `count`).
 */
export function chartPage(db: Database, chart: Chart, viewer: number | undefined, givenKey = '') {
  // The other types have figures of their own: what reads one looks at the type first.
  const guaxiang = figureOf(chart) as LyGuaxiang;
  const isOpen = isOpenToAll(chart);
  // An unsaved cast belongs to the user who has it.
  const isOwner = chart.id === 0 || isOwn(chart, viewer);
  const isHideGZInfo = hidesOwner(db, chart, viewer, givenKey);
  const personal = isHideGZInfo ? {userId: 0, name: chart.name && MASKED, age: 0, profession: '', myDescribe: ''} : {};
  const {castId, copyOf: _, isLateZi: __, shareKey, offerStartTime, offerStopTime, ...shown} = chart;
  return {
    paipan: {
      ...shown,
      input: isOwner ? chart.input : chart.input.replace(PHONE, '$1****$2'),
      isyeziShi: chart.isLateZi ?? 0,
      ...(isOfBirth(chart) && birthFields(chart)),
      ...(chart.paiPanTypeId === PICTURES && pictureFields(db, chart)),
      ...(chart.paiPanTypeId === QIMEN && qimenFields(chart)),
      ...personal,
      ...(!isOwner && takenBack(chart)),
      ...typeNames(chart.type1, chart.type2),
      sexName: SEX_NAMES[chart.sex],
      // The app saves the chart by this, so that saving it again makes no second one. Only the user who has cast the chart gets it.
      castId: isOwner ? castId : '',
      // For the links of this chart. Readers of a private chart have come by such a link themselves, and a chart that is open to
      // all needs none.
      shareKey: givenKey === AS_CASE ? AS_CASE : isOpen ? '' : (shareKey ?? ''),
      isOpen,
      ...(isHideGZInfo ? NOBODY : ownerOf(db, chart.userId)),
      isOwner,
      need: isOwner ? needOf(db, chart.id) : '',
      /** It was against the rules, and can't be published again. */
      isRemoved: isOwner && saysWhatWasRemoved(db, chart.id),
      count: viewer && isFollowed(db, viewer, chart.id) ? 1 : 0,
      ...toldStateOf(chart),
      ...offerNow(db, chart, viewer),
      offerStartTime: offerStartTime ?? 0,
      offerStopTime: offerStopTime ?? 0,
    },
    guaxiang,
    isHideGZInfo,
    gaiLiangZhis: chart.paiPanTypeId === LIUYAO ? [yongShenZhi(guaxiang)] : [],
  };
}

function ownerOf(db: Database, userId: number) {
  const {nickName: name, avatar: headPhotoSource, gender, emblem} = faceOf(db, userId);
  return {
    user: {id: userId, name, headPhotoSource, gender, emblem},
    // How reliably they have told answerers whether they were right.
    zyData: db.get<Pick<Standing, 'feedbackRate'>>('SELECT feedbackRate FROM standing WHERE userId = ?', userId),
  };
}

const NOBODY = {user: {id: 0, name: MASKED, headPhotoSource: '', gender: null, emblem: undefined}, zyData: undefined};

const isFollowed = (db: Database, userId: number, chartId: number) =>
  db.get('SELECT 1 FROM chartAttention WHERE userId = ? AND chartId = ?', userId, chartId) !== undefined;
