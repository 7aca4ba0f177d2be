import type {Teller} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {unschedule} from '../../ground/jobs.ts';
import {BillKind, book, earnAgain, NO_ORDER, payBack, purseOf, share, tillOf} from '../../ground/ledger/index.ts';
import {type Chart, earningsOf, PaipanType} from '../../charts/paipan/index.ts';
import {returnCoupons} from '../../money/orders/index.ts';
import {tell} from '../../ground/messages/index.ts';
import {offerOf, placesOf} from './offers.ts';

/** The name under which the reward of a question is held until it ends. */
export const rewardOf = (chartId: number) => `offer ${chartId}`;

/**
 * Every master who has answered earns one place's part of the reward. For the others' parts the asker gets back what they have
 * paid themselves: a coupon is no way to coins.
 */
export function offerEnds({chartId}: {chartId: number}, context: Teller) {
  const {db} = context;
  const offer = offerOf(db, chartId);
  const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId);
  if (!offer || !chart || offer.isSettled) return;
  db.run('UPDATE offer SET isSettled = 1 WHERE chartId = ?', chartId);

  // Never the question: the books outlive the account of whoever has asked it.
  const about = {userId: chart.userId, paipanId: chartId};
  const reward = chart.offerAmount * 10;
  const part = earningsOf(chart, offer);
  const earners = placesOf(db, chartId).filter(({answeredAt}) => answeredAt !== null);
  const shares = earners.map(({masterId}) => ({
    to: purseOf(masterId),
    amount: part,
    kind: {to: BillKind.BEREWARD},
    about,
  }));
  const left = reward - part * earners.length;
  const back = Math.min(left, Math.ceil((offer.paid * (offer.places - earners.length)) / offer.places));
  const house = left > back ? [{to: 'house' as const, amount: left - back, kind: {}, about}] : [];
  share(db, rewardOf(chartId), [...shares, ...house], {to: BillKind.REWARD});

  if (!earners.length) returnCoupons(db, chart.userId, chartId);
  for (const {masterId} of earners) tell(context, 'offerShared', {to: masterId, paipanId: chartId, amount: part});
  if (chart.paipantype === PaipanType.TO_ONE_MASTER) {
    const outcome = earners.length ? '已完成' : `没有等到解读，${back / 10} 易币已退回`;
    tell(context, 'appointmentEnded', {to: chart.userId, paipanId: chartId, outcome});
  } else tell(context, 'offerEnded', {to: chart.userId, paipanId: chartId, amount: back});
}

const lateKey = (chartId: number, masterId: number) => `late ${rewardOf(chartId)} ${masterId}`;

/** What a master has earned by their answer. Nobody but the house has paid for it if that came late. */
const shareOf = (db: Database, chartId: number, masterId: number) =>
  db.get<{key: string; isLate: number}>(
    `SELECT key, 0 AS isLate FROM transfer WHERE fromAccount = ? AND toAccount = ?
     UNION ALL SELECT key, 1 FROM transfer WHERE key = ?`,
    `held:${rewardOf(chartId)}`,
    purseOf(masterId),
    lateKey(chartId, masterId),
  );

/** The answer of a master was removed by mistake, and the reward has ended since or others have the place. */
export function rewardLate(context: Teller, chartId: number, masterId: number) {
  const {db} = context;
  const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId)!;
  const amount = earningsOf(chart, offerOf(db, chartId)!);
  const about = {userId: chart.userId, paipanId: chartId};
  book(db, {
    key: lateKey(chartId, masterId),
    from: tillOf(NO_ORDER),
    to: purseOf(masterId),
    amount,
    kind: {to: BillKind.BEREWARD},
    about,
    like: `hold ${rewardOf(chartId)}`,
  });
  tell(context, 'offerShared', {to: masterId, paipanId: chartId, amount});
}

/** The answer that a master has earned by is gone: its asker gets what they have paid for it themselves. */
export function returnReward(db: Database, chartId: number, masterId: number) {
  const offer = offerOf(db, chartId);
  const share = shareOf(db, chartId, masterId);
  if (!offer || !share) return;
  const {userId} = db.get<{userId: number}>('SELECT userId FROM chart WHERE id = ?', chartId)!;
  const part = {to: purseOf(userId), amount: share.isLate ? 0 : Math.floor(offer.paid / offer.places)};
  payBack(db, share.key, '回答已删除，退回悬赏', part);
}

/** It has come back, since nothing was wrong with it. */
export function restoreReward(db: Database, chartId: number, masterId: number) {
  const share = shareOf(db, chartId, masterId);
  if (share) earnAgain(db, share.key, '回答已恢复，退回悬赏');
}

/** Ends a question before its time if it was put to one master alone, who won't answer it. Answers whether it was. */
export function endIfForOne(context: Teller, chartId: number) {
  const chart = context.db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId)!;
  if (chart.paipantype !== PaipanType.TO_ONE_MASTER) return false;
  context.db.update('chart', chartId, {offerStopTime: Date.now()});
  unschedule(context.db, 'offerEnds', chartId);
  offerEnds({chartId}, context);
  return true;
}
