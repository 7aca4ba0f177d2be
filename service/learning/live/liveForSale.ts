import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {BillKind} from '../../ground/ledger/index.ts';
import {MINUTE} from '../../ground/limits.ts';
import {earnLater, type Goods} from '../../money/orders/index.ts';
import {shareOf} from '../courses/index.ts';
import {banOf, BanStatus} from './bans.ts';
import {hubOf} from './hub.ts';
import {LiveState, recordOf, roomOf} from './rooms.ts';
import {isAdmitted, SHORTEST} from './tickets.ts';

const OVER = '直播已结束';

/** A broadcast that this user can pay for now. */
function openTo(db: Database, recordId: number, userId: number) {
  const record = recordOf(db, recordId) ?? refuse(OVER);
  const room = roomOf(db, record.roomId);
  if (room.recordId !== recordId || room.state !== LiveState.STARTED) refuse(OVER);
  const ban = banOf(db, recordId, userId);
  if (ban?.status === BanStatus.KICK) refuse(ban.reason);
  if (isAdmitted(db, room, userId)) refuse(record.price > 0 ? '您已经可以看这场直播' : '这场直播免费，可以直接看');
  if (room.lostUntil) refuse('主播的网络断开了，恢复后再进入');
  return record;
}

/** `goodsId` names the broadcast. Whoever has paid may come back until it ends. */
export const liveForSale: Goods = {
  offer({goodsId}, {db, userId}) {
    const {price, title, id: recordId} = openTo(db, goodsId, userId);
    return {price: price * 10, name: title, about: {recordId}};
  },
  whyOver({id}, {db}) {
    const {recordId} = db.get<{recordId: number}>(
      `SELECT about ->> 'recordId' AS recordId FROM payOrder WHERE id = ?`,
      id,
    )!;
    return recordOf(db, recordId)?.stopTime === null ? undefined : OVER;
  },
  kind: {from: BillKind.POST_BUY_HISTORY, to: BillKind.POST_LEDGER_HISTORY},

  deliver(order, {db}) {
    const {id: orderId, userId, price, about} = order;
    // Meanwhile it may have ended, or been paid for in another way: that money goes back.
    const {id: recordId, userId: anchor, startTime} = openTo(db, about.recordId, userId);
    const share = shareOf(price);
    db.insert('liveTicket', {orderId, recordId, userId, share, at: Date.now()});
    // One that breaks off is waited for before it counts as over.
    earnLater(db, order, {userId: anchor, share, until: startTime! + SHORTEST + 2 * MINUTE});
  },

  takeBack({id, userId}, {db}) {
    db.run('UPDATE liveTicket SET returnedAt = ? WHERE orderId = ?', Date.now(), id);
    const running = db.get<{roomId: number}>(
      `SELECT roomId FROM liveTicket JOIN liveRecord ON liveRecord.id = liveTicket.recordId
       JOIN liveRoom ON liveRoom.id = roomId AND liveRoom.recordId = liveRecord.id WHERE orderId = ?`,
      id,
    );
    if (running) hubOf(db).empty(running.roomId, userId);
  },
  // It comes back by itself, or when the operator says so.
  returnable: () => () => false,
};
