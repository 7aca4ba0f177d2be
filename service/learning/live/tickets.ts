import type {Database} from '../../ground/database.ts';
import {type JobContext, schedule} from '../../ground/jobs.ts';
import {MINUTE} from '../../ground/limits.ts';
import {refundOrder} from '../../money/orders/index.ts';

/** Whoever has paid for a broadcast that was shorter gets their money back. The terms for broadcasts and their form say so, too. */
export const SHORTEST = 10 * MINUTE;

type Priced = {price: number; userId: number; recordId: number | null};

/** Whether somebody may see and hear what is broadcast in a room: once paid for, on all their devices. */
export const isAdmitted = (db: Database, {price, userId: anchor, recordId}: Priced, userId: number) =>
  price <= 0 ||
  userId === anchor ||
  db.get('SELECT 1 FROM liveTicket WHERE recordId = ? AND userId = ? AND returnedAt IS NULL', recordId, userId) !==
    undefined;

/** One after another: there may be thousands. */
export function returnTickets(db: Database, recordId: number) {
  const sql = 'SELECT orderId FROM liveTicket WHERE recordId = ? AND returnedAt IS NULL';
  for (const {orderId} of db.all<{orderId: number}>(sql, recordId))
    schedule(db, 'ticketBack', orderId, Date.now(), {orderId});
}

export const ticketBack = ({orderId}: {orderId: number}, context: JobContext) =>
  refundOrder(context, orderId, '直播不到十分钟就结束了，票款已退回为易币');
