import type {Teller} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type JobContext, schedule} from '../../ground/jobs.ts';
import {MINUTE} from '../../ground/limits.ts';
import {refundOrder, restoreSales, returnSales} from '../../money/orders/index.ts';

/** Whoever has paid for a broadcast that was shorter gets their money back. The terms for broadcasts and their form say so, too. */
export const SHORTEST = 10 * MINUTE;

type Priced = {price: number; userId: number; recordId: number | null};

/** Whether somebody may see and hear what is broadcast in a room: once paid for, on all their devices. */
export const isAdmitted = (db: Database, {price, userId: anchor, recordId}: Priced, userId: number) =>
  price <= 0 ||
  userId === anchor ||
  db.get('SELECT 1 FROM liveTicket WHERE recordId = ? AND userId = ? AND returnedAt IS NULL', recordId, userId) !==
    undefined;

const ticketsOf = (db: Database, recordId: number) =>
  db
    .all<{orderId: number}>('SELECT orderId FROM liveTicket WHERE recordId = ? AND returnedAt IS NULL', recordId)
    .map(({orderId}) => orderId);

/** Gives everybody who has paid for a broadcast their money, one after another: there may be thousands. */
export function returnTickets(db: Database, recordId: number, why: string) {
  for (const orderId of ticketsOf(db, recordId)) schedule(db, 'ticketBack', orderId, Date.now(), {orderId, why});
}

/** The operator has ended a broadcast, or found later that something was wrong with it. They have read what that costs. */
export const returnBanned = (context: Teller, recordId: number, cause?: string) =>
  returnSales(context, ticketsOf(context.db, recordId), '这场直播违反了平台规定，票款已退回为易币', cause);

/** Its anchor has earned by them again, which another ban has to take back. */
export function restoreTickets(db: Database, cause: string) {
  for (const {id} of restoreSales(db, cause)) db.run('UPDATE liveTicket SET returnedAt = NULL WHERE orderId = ?', id);
}

/** The name under which tickets come back when a room is banned. */
export const banOfRoom = (roomId: number) => `live room ${roomId}`;

export function ticketBack({orderId, why}: {orderId: number; why: string}, context: JobContext) {
  // The operator may have been quicker.
  if (context.db.get('SELECT 1 FROM liveTicket WHERE orderId = ? AND returnedAt IS NULL', orderId))
    refundOrder(context, orderId, why);
}

export const noteSeen = (db: Database, recordId: number, userId: number) =>
  db.run(
    'UPDATE liveTicket SET seenAt = ? WHERE recordId = ? AND userId = ? AND returnedAt IS NULL AND seenAt IS NULL',
    Date.now(),
    recordId,
    userId,
  );

/** There was no room for somebody who has paid: they get their money, unless they have seen something of the broadcast. */
export function returnUnseen(context: Teller, recordId: number, userId: number) {
  const ticket = context.db.get<{orderId: number}>(
    'SELECT orderId FROM liveTicket WHERE recordId = ? AND userId = ? AND returnedAt IS NULL AND seenAt IS NULL',
    recordId,
    userId,
  );
  if (ticket) refundOrder(context, ticket.orderId, '人太多，没能看成直播，票款已退回为易币');
}
