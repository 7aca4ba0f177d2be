import {action, list, refuse, text, type UserContext, whole, reading} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {schedule, unschedule} from '../../ground/jobs.ts';
import {HOUR} from '../../ground/limits.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {
  type Chart,
  checkNotRemoved,
  earningsOf,
  isPublic,
  offerStateOf,
  ownChart,
  PaipanType,
  readableChart,
  tellWatchers,
} from '../../charts/paipan/index.ts';
import {facesOf, standingOf} from '../../ground/account/index.ts';
import {RELIABILITY} from '../../people/rankings/index.ts';
import {mayWriteTo} from '../../people/relations/index.ts';
import {ordersFor} from '../../money/orders/index.ts';
import {tell} from '../../ground/messages/index.ts';
import {appointmentsOpen, LEAST_HONEST, offerLevels, readings} from '../../people/levels/index.ts';
import {bestMasters, type Masters, mastersFor} from './masters.ts';
import {offerOf, placesOf, ReleaseMode, takePlace} from './offers.ts';
import {APPOINTED, appointedUntil, openToAll} from './publishing.ts';

const OFTEN = {most: 60, span: HOUR};
/** Each time that a question opens again, all masters are told. */
const SELDOM = {most: 20, span: HOUR};

/** Between ten and seven in Beijing few masters are awake. */
const isNight = () => [22, 23, 0, 1, 2, 3, 4, 5, 6].includes((new Date().getUTCHours() + 8) % 24);

function runningOffer(db: Database, chartId: number, userId: number) {
  const chart = ownChart(db, chartId, userId);
  const offer = offerOf(db, chartId);
  if (!offer || offerStateOf(chart) !== 1) refuse('悬赏已结束');
  checkNotRemoved(db, chartId);
  if (chart.paipantype === PaipanType.TO_ONE_MASTER) refuse('一对一咨询不能更换大师');
  return {chart, offer};
}

/** The reward is high enough, and nobody has come by themselves. */
const whyNoAppointment = (db: Database, {id, priceLevel}: Chart) => {
  if (!offerLevels.some(level => level.priceLevel === priceLevel && level.canAppoint))
    return '这个悬赏金额不能指定大师';
  return placesOf(db, id).some(({isAppointed}) => !isAppointed) ? '已有大师抢答，不能再指定' : '';
};

/** What the asker chooses after paying, and whom. */
export const appointing = {
  /** The state of a published question, for its asker and masters who may answer. */
  getPanAptData: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => {
    const chart = readableChart(db, paiPanId, userId);
    const offer = offerOf(db, paiPanId);
    if (!offer) return {panAptUsers: [], panNoticeUsers: [], declinedIds: [] as number[], reChangeModeData: undefined};
    const {places, leastWords, choiceEndsAt} = offer;
    const appointed = placesOf(db, paiPanId).filter(({isAppointed}) => isAppointed);
    const faces = facesOf(
      db,
      appointed.map(({masterId}) => masterId),
    );
    return {
      panAptUsers: appointed.map(({masterId, answeredAt}) => ({
        appointUser: {
          id: masterId,
          name: faces(masterId).nickName,
          headPhotoSource: faces(masterId).avatar,
        },
        canReAppoint: answeredAt === null,
        isReplied: answeredAt !== null,
      })),
      panNoticeUsers:
        chart.userId === userId
          ? db.all<{masterId: number}>('SELECT masterId FROM masterNotice WHERE chartId = ?', paiPanId)
          : [],
      /** Masters who have given back their place and can have none any more. */
      declinedIds: chart.userId === userId ? declinedBy(db, paiPanId) : [],
      reChangeModeData: {
        releaseMode: chart.releaseMode,
        places,
        leastWords,
        choiceEndsAt,
        /** When the places that are left are everybody's. */
        opensAt: appointed.length ? appointedUntil(appointed) : choiceEndsAt,
        canAppoint: !whyNoAppointment(db, chart),
        canRaise: offerLevels.some(({priceLevel}) => priceLevel > chart.priceLevel),
        stopTime: chart.offerStopTime ?? 0,
        /** The order by which the asker has paid. It may have earned them an award. */
        orderId: chart.userId === userId ? (ordersFor(db, userId, paiPanId)[0] ?? 0) : 0,
      },
    };
  }),

  updatePaiPanMode: action(
    {paiPanId: whole(), mode: whole(1)},
    ({paiPanId, mode}, context) => {
      const {db, userId} = context;
      const {chart, offer} = runningOffer(db, paiPanId, userId);
      if (mode !== ReleaseMode.PERSONAL) {
        // A second press must not tell them again.
        if (chart.releaseMode === ReleaseMode.GRAB) return {isSucc: 1};
        for (const to of openToAll(context, paiPanId))
          tell(context, 'appointmentMoved', {from: userId, to, paipanId: paiPanId});
        unschedule(db, 'offerOpens', paiPanId);
        return {isSucc: 1};
      }
      const reason = whyNoAppointment(db, chart);
      if (reason) refuse(reason);
      db.update('chart', paiPanId, {releaseMode: ReleaseMode.PERSONAL});
      // Masters who were appointed from another phone keep their time.
      const isAwaited = placesOf(db, paiPanId).some(({answeredAt}) => answeredAt === null);
      if (!offer.choiceEndsAt && !isAwaited)
        schedule(db, 'offerOpens', paiPanId, Date.now() + HOUR, {chartId: paiPanId});
      return {isSucc: 1};
    },
    SELDOM,
  ),

  /** Every master who can be appointed, those whom the caller follows apart. */
  getUserAptDataList: action({paiPanId: whole(0), start: whole(0)}, ({paiPanId}, context) => {
    const {userId} = context;
    // Those who can answer at once come first.
    const ready = (masters: Masters) =>
      masters.toSorted((a, b) => b.status - a.status || Number(b.isOnLine) - Number(a.isOnLine));
    // Masters whom the caller follows or has appointed may be far from the best.
    const followed = 'user.id IN (SELECT followedId FROM attention WHERE userId = ?)';
    const appointed = 'user.id IN (SELECT masterId FROM offerPlace WHERE chartId = ? AND isAppointed = 1)';
    return {
      attentionUserAptList: ready(bestMasters(context, `AND ${followed}`, userId)),
      userAptList: ready([
        ...mastersFor(context, `AND ${appointed} AND NOT ${followed}`, paiPanId, userId),
        ...bestMasters(context, `AND NOT ${appointed} AND NOT ${followed}`, paiPanId, userId),
      ]),
      isNight: isNight(),
    };
  }),

  fuzzySearchUserAptDataList: reading(
    action({name: text(50), ...pageStart(20)}, ({name, ...asked}, context) => {
      const page = pageOf(asked);
      const named = `AND instr(lower(nickName), lower(?)) ORDER BY ${RELIABILITY} DESC, user.id ${page.sql}`;
      return {searchUserAptList: mastersFor(context, named, name, ...page.values)};
    }),
  ),

  appointUsers: action(
    {paiPanId: whole(), appointUserIds: list(whole()), cancelAppointUserIds: list(whole())},
    ({paiPanId, appointUserIds, cancelAppointUserIds}, context) => {
      const {db, userId} = context;
      const {chart, offer} = runningOffer(db, paiPanId, userId);
      if (chart.releaseMode !== ReleaseMode.PERSONAL) refuse('请先选择指定大师');
      for (const masterId of cancelAppointUserIds) {
        const isGone = db.run(
          'DELETE FROM offerPlace WHERE chartId = ? AND masterId = ? AND isAppointed = 1 AND answeredAt IS NULL',
          paiPanId,
          masterId,
        );
        if (!isGone) refuse('这位大师已经回答了，不能更换');
        tell(context, 'appointmentMoved', {from: userId, to: masterId, paipanId: paiPanId});
      }
      const amount = earningsOf(chart, offer);
      for (const masterId of new Set(appointUserIds)) {
        mustTakeOrders(db, masterId, userId);
        if (declinedBy(db, paiPanId).includes(masterId)) refuse('这位大师婉拒了这个占问，请换一位');
        if (!takePlace(db, paiPanId, masterId, true)) refuse(`最多指定 ${offer.places} 位大师`);
        tell(context, 'appointedToAnswer', {from: userId, to: masterId, paipanId: paiPanId, amount});
      }
      db.run('UPDATE offer SET choiceEndsAt = 0 WHERE chartId = ?', paiPanId);
      schedule(db, 'offerOpens', paiPanId, Date.now() + APPOINTED, {chartId: paiPanId});
      tellWatchers(context, paiPanId, 'question');
      return {isSucc: 1};
    },
    OFTEN,
  ),

  /** Tells a master who takes no orders at present that somebody would like their answer. */
  noticeUser: action(
    {paiPanId: whole(0), noticeUserId: whole()},
    ({paiPanId, noticeUserId}, context) => {
      const {db, userId} = context;
      const isForAll = paiPanId > 0 && isPublic(ownChart(db, paiPanId, userId));
      const standing = standingOf(db, noticeUserId);
      if (!standing?.masterLevel || noticeUserId === userId) refuse('没有找到这位大师');
      if (standing.honestPoint < LEAST_HONEST) refuse('这位大师诚信分不足，现在不能接单');
      if (!mayWriteTo(db, userId, noticeUserId)) refuse('对方已将您拉黑，无法提醒');
      const row = {chartId: paiPanId, userId, masterId: noticeUserId, at: Date.now()};
      const isNew = !db.get(
        'SELECT 1 FROM masterNotice WHERE chartId = ? AND userId = ? AND masterId = ?',
        paiPanId,
        userId,
        noticeUserId,
      );
      if (isNew) db.insert('masterNotice', row);
      if (isNew) tell(context, 'askedToOpen', {from: userId, to: noticeUserId, paipanId: paiPanId, isPublic: isForAll});
      return {isSucc: 1, panNoticeUser: {masterId: noticeUserId}};
    },
    OFTEN,
  ),

  /** Whether a master can be asked at present, and what for. */
  getStatus: action({userId: whole()}, ({userId: masterId}, {db, userId}) => ({
    readings,
    isOpenApt: !whyNotAsked(db, masterId, userId),
    isNoticeUser: Boolean(
      db.get('SELECT 1 FROM masterNotice WHERE userId = ? AND masterId = ? AND chartId = 0', userId, masterId),
    ),
  })),
};

/** Somebody waits so long for a master for whom they have no question yet. */
const PATIENCE = 30 * 24 * HOUR;

/** Tells those who had wished for it that the master takes orders now. */
export function tellWhoWaits(context: UserContext) {
  const {db, userId: from} = context;
  const now = Date.now();
  const waiting = db.all<{userId: number; chartId: number}>(
    `SELECT notice.userId, chartId FROM masterNotice AS notice LEFT JOIN chart ON chart.id = chartId
     WHERE masterId = ? AND (chartId = 0 AND at > ? OR offerStopTime > ? AND releaseMode <> ${ReleaseMode.GRAB})`,
    from,
    now - PATIENCE,
    now,
  );
  db.run('DELETE FROM masterNotice WHERE masterId = ?', from);
  for (const {userId: to, chartId: paipanId} of waiting) {
    if (paipanId) tell(context, 'opensForQuestion', {from, to, paipanId});
    else tell(context, 'opensForAll', {from, to, target: {page: 'UserDataPage', data: {userId: from}}});
  }
}

const declinedBy = (db: Database, chartId: number) =>
  db.all<{masterId: number}>('SELECT masterId FROM placeLeft WHERE chartId = ?', chartId).map(({masterId}) => masterId);

/** Why this asker can't have this master's answer for money now; empty where they can. */
function whyNotAsked(db: Database, masterId: number, asker: number) {
  const standing = standingOf(db, masterId);
  const isMaster = standing?.isNewEnterState === 1 && (standing.masterLevel ?? 0) > 0;
  if (!isMaster || masterId === asker || standing.honestPoint < LEAST_HONEST) return '这位用户不能被指定';
  if (!appointmentsOpen(db, masterId)) return '这位大师暂不接受指定';
  // They couldn't answer what was paid for.
  if (!mayWriteTo(db, masterId, asker)) return '您已拉黑对方，请先移出黑名单';
  return mayWriteTo(db, asker, masterId) ? '' : '对方已将您拉黑，无法指定';
}

export function mustTakeOrders(db: Database, masterId: number, asker: number) {
  const reason = whyNotAsked(db, masterId, asker);
  if (reason) refuse(reason);
}
