/*
 * Joins live broadcasting to the service: its routes, tables, desk and timed work, and what
 * happens when a user stops broadcasting or leaves. An end that starts here makes the same pair of
 * calls, `finish` and then the hub's `empty`. The job makes them once the wait for a lost anchor
 * is over; stopping and leaving share `endBroadcast`, which finds the room by its owner.
 */
import type {Teller, UserContext} from '../../ground/action.ts';
import type {Feature} from '../../ground/feature.ts';
import {MINUTE} from '../../ground/limits.ts';
import {coverOf, paperOf} from './opening.ts';
import {coursewareRoutes} from './courseware.ts';
import {liveDesk} from './desk.ts';
import {hubOf, liveRoutes, noteAlive} from './hub.ts';
import {finish, type Room} from './rooms.ts';
import {seedLive} from './seed.ts';
import {liveTables} from './tables.ts';
import {returnBanned, ticketBack} from './tickets.ts';

export {liveBarrage, liveRecord, liveRoom} from './actions.ts';
export {liveBan} from './bans.ts';
export {accusationApp} from './reports.ts';
export {liveForSale} from './liveForSale.ts';
export {livePreview} from './rooms.ts';
export {rewardedLive} from './rewardedLive.ts';

export const live: Feature = {
  tables: liveTables,
  routes(site, services) {
    coursewareRoutes(site, services);
    // The address that viewers share.
    site.open.get<{Params: {id: string}}>('/liveRoom/show/:gid/:kind/:id(^\\d{1,9}).html', async ({params}, reply) => {
      // The two parts of the address before the number are ignored. The pattern lets one to nine
      // digits through, so 7 becomes `{"roomId":7}` and is sent as `%7B%22roomId%22:7%7D`.
      const pageParams = encodeURI(JSON.stringify({roomId: Number(params.id)}));
      return reply.redirect(`/?name=liveRoomPlay&pageParams=${pageParams}`);
    });
  },
  soleRoutes: liveRoutes,
  seed: seedLive,
  desk: liveDesk,
  jobs: {
    /** Nobody has come back in time. */
    liveLost({roomId}: {roomId: number}, context) {
      finish(context, roomId);
      hubOf(context.db).empty(roomId);
    },
    ticketBack,
  },
  routines: {liveAlive: {every: MINUTE, run: noteAlive}},
  stop: stopBroadcast,
  leave: forgetLive,
};

function endBroadcast(context: Teller & {userId: number}) {
  const {db, userId} = context;
  const room = db.get<Room>('SELECT * FROM liveRoom WHERE userId = ?', userId);
  if (!room) return undefined;
  finish(context, room.id);
  hubOf(db).empty(room.id);
  // The row was read before `finish`, so this is the record the room had until then.
  return room.recordId;
}

function stopBroadcast(context: Teller & {userId: number}) {
  const recordId = endBroadcast(context);
  if (recordId) returnBanned(context, recordId);
}

/**
 * The order matters: rows that hang on a record are found through `liveRecord`, and reports also
 * through `liveRoom`. So these two are emptied last, and the broadcast is ended while its room can
 * still be looked up.
 */
function forgetLive(context: UserContext) {
  const {db, files, userId} = context;
  endBroadcast(context);
  const own = 'SELECT id FROM liveRecord WHERE userId = ?1';
  for (const table of ['liveViewer', 'liveBarrage', 'liveBan'])
    db.run(`DELETE FROM ${table} WHERE userId = ?1 OR recordId IN (${own})`, userId);
  // The files of a report are filed under its number, which only the deleted rows can still tell.
  const reports = db.all<{id: number}>(
    `DELETE FROM liveReport WHERE userId = ?1 OR writerId = ?1 OR recordId IN (${own})
       OR roomId IN (SELECT id FROM liveRoom WHERE userId = ?1) RETURNING id`,
    userId,
  );
  for (const {id} of reports) files.release(`liveReport ${id}`);
  db.run('DELETE FROM liveRecord WHERE userId = ?', userId);
  db.run('DELETE FROM liveRoom WHERE userId = ?', userId);
  files.release(coverOf(userId));
  files.release(paperOf(userId));
}
