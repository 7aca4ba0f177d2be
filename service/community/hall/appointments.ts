import {action, refuse, type Teller, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {standingOf} from '../../ground/account/index.ts';
import {tell} from '../../ground/messages/index.ts';
import {endIfForOne, type Place, RUNNING, type RunningOffer, tellOfSeats, tellWhoWaits} from '../offers/index.ts';
import {offerRows} from './lists.ts';
import {appointmentsOpen, canBeAppointed, LEAST_HONEST} from '../../people/levels/index.ts';
import {answerBy, leavePlace} from './places.ts';

const keep = (db: Database, userId: number, column: 'isOpen' | 'rulesReadAt', value: number) =>
  db.run(
    `INSERT INTO appointSwitch (userId, ${column}) VALUES (?, ?)
     ON CONFLICT (userId) DO UPDATE SET ${column} = excluded.${column}`,
    userId,
    value,
  );

const rulesRead = (db: Database, userId: number) =>
  Boolean(
    db.get<{rulesReadAt: number | null}>('SELECT rulesReadAt FROM appointSwitch WHERE userId = ?', userId)?.rulesReadAt,
  );

function giveBackPlace(context: Teller, {chartId, masterId, isAppointed}: Place) {
  const {db} = context;
  if (!leavePlace(db, chartId, masterId)) return false;
  tellOfSeats(context, chartId);
  if (isAppointed) tell(context, 'appointmentDeclined', {from: masterId, paipanId: chartId});
  endIfForOne(context, chartId);
  return true;
}

/** A master can answer no more: their places are others', and who has asked them alone gets the money back. */
export function giveBackPlaces(context: Teller & {userId: number}) {
  const places = context.db.all<Place>(
    `SELECT offerPlace.* FROM offerPlace JOIN chart ON chart.id = chartId
     WHERE masterId = ? AND answeredAt IS NULL AND offerStopTime > ?`,
    context.userId,
    Date.now(),
  );
  for (const place of places) giveBackPlace(context, place);
}

/** What masters do about the questions that they have been given, or have taken. */
export const masterAppointments = {
  /** Whether the caller can be appointed, and wants to be. */
  getUserAptStatus: action({}, (_, {db, userId}) => ({
    userAptStatus: {
      hasAuth: (standingOf(db, userId)?.masterLevel ?? 0) > 0,
      isRead: rulesRead(db, userId),
      userStatus: appointmentsOpen(db, userId) ? 1 : 0,
    },
  })),

  readRules: action({}, (_, {db, userId}) => {
    keep(db, userId, 'rulesReadAt', Date.now());
    return {};
  }),

  changeStatus: action(
    {status: whole()},
    ({status}, context) => {
      const {db, userId} = context;
      if (status === 1) {
        const standing = standingOf(db, userId)!;
        if (standing.honestPoint < LEAST_HONEST) refuse(`诚信分达到 ${LEAST_HONEST} 分才能接单`);
        if (!canBeAppointed(standing)) refuse('成为大师后才能接单');
        if (!rulesRead(db, userId)) refuse('请先阅读接单规则');
      }
      keep(db, userId, 'isOpen', status === 1 ? 1 : 0);
      if (status === 1) tellWhoWaits(context);
      return {isSucc: 1};
    },
    {isRepeatable: true},
  ),

  /** Gives a place back: an appointed master declines, another has changed their mind. The asker can choose somebody else. */
  declinePlace: action({paiPanId: whole()}, ({paiPanId}, context) => {
    const {db, userId} = context;
    const place = db.get<Place>('SELECT * FROM offerPlace WHERE chartId = ? AND masterId = ?', paiPanId, userId);
    if (!place) refuse('这个占问没有等您回答');
    if (!giveBackPlace(context, place)) refuse('您已经回答过了');
    return {};
  }),

  /** Questions that wait for the caller's answer, the most urgent first, or those that they have answered. */
  getMyOrders: action({...pageStart(), isAnswered: whole(0)}, ({isAnswered, ...asked}, {db, userId}) => {
    const page = pageOf(asked);
    const orders = db.all<RunningOffer & Place>(
      isAnswered
        ? `SELECT chart.*, offer.*, place.*, 0 AS taken FROM offerPlace AS place
           JOIN chart ON chart.id = place.chartId JOIN offer ON offer.chartId = chart.id
           WHERE masterId = ? AND answeredAt IS NOT NULL AND isRemoved = 0
           ORDER BY answeredAt DESC ${page.sql}`
        : `SELECT * FROM offerPlace AS place JOIN (${RUNNING}) AS chart ON chart.id = place.chartId
           WHERE masterId = ? AND answeredAt IS NULL ORDER BY isAppointed, takenAt ${page.sql}`,
      ...(isAnswered ? [] : [Date.now()]),
      userId,
      ...page.values,
    );
    return {
      data: offerRows(db, orders, userId).map((row, index) => ({
        ...row,
        isAppointed: Boolean(orders[index].isAppointed),
        /** Their own time, which ends before the reward does. */
        answerBy: answerBy(db, orders[index], orders[index]),
      })),
    };
  }),
};
