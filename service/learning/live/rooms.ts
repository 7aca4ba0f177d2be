import {refuse, type Teller} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type JobContext, schedule, unschedule} from '../../ground/jobs.ts';
import {facesOf} from '../../ground/account/index.ts';
import {MINUTE} from '../../ground/limits.ts';
import {categoryOf} from '../courses/index.ts';
import type {LiveChatMessage, LiveNews, RoomNow} from './news.ts';
import {isAdmitted, returnTickets, SHORTEST} from './tickets.ts';

export const LiveState = {IDLE: 0, STARTED: 1, BANNED: 2} as const;

export type Room = {
  id: number;
  userId: number;
  forumId: number;
  title: string;
  coverImg: string;
  price: number;
  orientation: number;
  liveType: number;
  state: number;
  recordId: number | null;
  paperId: number | null;
  pages: number;
  page: number;
  isCameraOff: number;
  lostUntil: number | null;
  lostAt: number | null;
  /** Since when it is given to nobody. */
  bannedAt: number;
};

export type LiveRecord = {
  id: number;
  roomId: number;
  userId: number;
  forumId: number;
  title: string;
  coverImg: string;
  price: number;
  maxViews: number;
  startTime: number | null;
  stopTime: number | null;
};

/** So long a broadcast that has broken off may come back. */
const PATIENCE = MINUTE;

export const roomOf = (db: Database, id: number) =>
  db.get<Room>('SELECT * FROM liveRoom WHERE id = ?', id) ?? refuse('没有找到这个直播间');

export const recordOf = (db: Database, id: number | null) =>
  id === null ? undefined : db.get<LiveRecord>('SELECT * FROM liveRecord WHERE id = ?', id);

/** The name of the room for the app's socket, which knows who is there. */
export const placeOf = (roomId: number) => `live ${roomId}`;
/** Where those are who haven't paid yet. They only hear whether the broadcast runs. */
export const doorOf = (roomId: number) => `live ${roomId} door`;

/** Tells everybody in a room. Only the service speaks there. */
export const tellRoom = (push: JobContext['push'], roomId: number, news: NewsOf, place = placeOf(roomId)) =>
  push.toRoom(place, {pageName: 'live', roomId, ...news});
type NewsOf = LiveNews extends infer One ? (One extends LiveNews ? Omit<One, 'pageName' | 'roomId'> : never) : never;

/** Whether the user has watched this broadcast. Their socket may be away at the moment. */
export const hasCome = (db: Database, recordId: number | null, userId: number) =>
  db.get('SELECT 1 FROM liveViewer WHERE recordId = ? AND userId = ?', recordId, userId) !== undefined;

export function peopleIn(db: Database, ids: readonly number[]) {
  const faces = facesOf(db, ids);
  return (userId: number) => {
    const {nickName, avatar} = faces(userId);
    return {userId, nickName, avatar};
  };
}

export const personIn = (db: Database, userId: number) => peopleIn(db, [userId])(userId);

const lineOf = (db: Database, roomId: number, userId: number, line: Partial<LiveChatMessage>): LiveChatMessage => ({
  id: '',
  time: Date.now(),
  content: '',
  sendUser: personIn(db, userId),
  liveRoomId: String(roomId),
  duration: 5000,
  type: 'general',
  desc: '',
  ...line,
});

export function say({db, push}: Teller, roomId: number, userId: number, line: Partial<LiveChatMessage>) {
  const message = lineOf(db, roomId, userId, line);
  tellRoom(push, roomId, {kind: 'barrage', messages: [message]});
  return message;
}

/** What people write stays. */
export const wordsOf = (id: number, isOwner: boolean, content: string): Partial<LiveChatMessage> => ({
  id: String(id),
  content,
  duration: -1,
  type: isOwner ? 'manager' : 'general',
});

/** A phone that was away for long needs only the latest. */
const MOST_MISSED = 50;

export const lastLine = (db: Database) => db.get<{id: number | null}>('SELECT max(id) AS id FROM liveBarrage')!.id ?? 0;

/** What has been written since this line, oldest first. It begins with the latest lines of all rooms, which are few. */
export const linesSince = (db: Database, room: Room, heard: number) =>
  db
    .all<{id: number; userId: number; content: string; at: number}>(
      'SELECT * FROM liveBarrage WHERE id > ? AND +recordId = ? ORDER BY id DESC LIMIT ?',
      heard,
      room.recordId,
      MOST_MISSED,
    )
    .reverse()
    .map(({id, userId, content, at}) =>
      lineOf(db, room.id, userId, {...wordsOf(id, userId === room.userId, content), time: at}),
    );

function roomNow(db: Database, room: Room, running = recordOf(db, room.recordId)): RoomNow {
  const record =
    running ??
    db.get<LiveRecord>(
      'SELECT * FROM liveRecord WHERE roomId = ? AND stopTime IS NOT NULL ORDER BY id DESC LIMIT 1',
      room.id,
    );
  return {
    state: room.state,
    activeRecordId: record?.id ?? -1,
    startTime: record?.startTime ?? 0,
    stopTime: record?.stopTime ?? 0,
    waits: room.lostUntil ? Math.max(0, room.lostUntil - Date.now()) : 0,
    isCameraOff: room.isCameraOff === 1,
    page: room.page,
    pages: room.pages,
  };
}

export function tellState({db, push}: Teller, roomId: number) {
  const room = roomNow(db, roomOf(db, roomId));
  for (const place of [placeOf(roomId), doorOf(roomId)]) tellRoom(push, roomId, {kind: 'room', room}, place);
}

/** What a shared link says of a room. */
export function livePreview(db: Database, id: number) {
  const {title, coverImg, userId, state} = roomOf(db, id);
  if (state === LiveState.BANNED) refuse('直播间已封禁');
  return {title, text: `${personIn(db, userId).nickName}的直播`, image: coverImg};
}

/** Rooms as the app's lists and pages read them, each with how many people are there. */
export function roomRecords(db: Database, rooms: readonly Room[]) {
  const people = peopleIn(
    db,
    rooms.map(({userId}) => userId),
  );
  const records = db.each<LiveRecord>(
    'id',
    'SELECT * FROM liveRecord WHERE id IN (SELECT value FROM json_each(?))',
    rooms.map(({recordId}) => recordId),
  );
  const papers = db.each<{id: number; realName: string}>(
    'id',
    'SELECT id, realName FROM file WHERE id IN (SELECT value FROM json_each(?))',
    rooms.map(({paperId}) => paperId),
  );
  return (room: Room, count = 0) => {
    const [record] = records(room.recordId);
    return {
      id: room.id,
      user: people(room.userId),
      category: {id: room.forumId, name: categoryOf(room.forumId)?.name ?? '', logo: '', desc: ''},
      forumId: room.forumId,
      title: room.title,
      coverImg: room.coverImg,
      price: room.price,
      orientation: room.orientation,
      liveType: room.liveType,
      attachment: papers(room.paperId)[0]?.realName ?? '',
      maxViews: record?.maxViews ?? 0,
      /** Nobody is counted who isn't there. */
      vUsers: 0,
      count,
      ...roomNow(db, room, record),
    };
  };
}

export const roomRecord = (db: Database, room: Room, count = 0) => roomRecords(db, [room])(room, count);

/**
 * Pictures have begun to arrive, for the first time or again. A room is live while pictures arrive, whatever anybody says: `begin`,
 * `breakOff` and `finish` alone change its state.
 */
export function begin(context: Teller, roomId: number) {
  const {db, push} = context;
  const room = db.get<Room>('SELECT * FROM liveRoom WHERE id = ?', roomId);
  const record = recordOf(db, room?.recordId ?? null);
  if (!room || !record || room.state === LiveState.BANNED) return;
  if (!record.startTime) db.update('liveRecord', record.id, {startTime: Date.now()});
  db.update('liveRoom', roomId, {state: LiveState.STARTED, lostUntil: null, lostAt: null});
  unschedule(db, 'liveLost', roomId);
  // People who came before the broadcast watch it, too.
  for (const userId of push.peopleIn(placeOf(roomId)))
    if (userId !== room.userId && isAdmitted(db, room, userId))
      db.run('INSERT OR IGNORE INTO liveViewer VALUES (?, ?)', record.id, userId);
  tellState(context, roomId);
}

/** Pictures have stopped without a word: the network of the broadcaster, or we ourselves, may come back. */
export function breakOff(context: Teller, roomId: number, lostAt = Date.now()) {
  const {db} = context;
  const room = db.get<Room>('SELECT * FROM liveRoom WHERE id = ?', roomId);
  if (room?.state !== LiveState.STARTED || room.lostUntil) return;
  const lostUntil = Date.now() + PATIENCE;
  db.update('liveRoom', roomId, {lostUntil, lostAt});
  schedule(db, 'liveLost', roomId, lostUntil, {roomId});
  tellState(context, roomId);
}

/** Ends a broadcast. One that never had a picture is listed nowhere. */
export function finish(context: Teller, roomId: number, state: number = LiveState.IDLE) {
  const {db} = context;
  const room = db.get<Room>('SELECT * FROM liveRoom WHERE id = ?', roomId);
  if (!room || room.state === LiveState.BANNED) return;
  const record = recordOf(db, room.recordId);
  const isOver = {state, recordId: null, page: 0, isCameraOff: 0, lostUntil: null, lostAt: null};
  db.update('liveRoom', roomId, isOver);
  unschedule(db, 'liveLost', roomId);
  // The time in which nobody came back is no part of it.
  if (record?.startTime) {
    const stopTime = Math.max(record.startTime, room.lostAt ?? Date.now());
    db.update('liveRecord', record.id, {stopTime});
    if (stopTime - record.startTime < SHORTEST)
      returnTickets(db, record.id, '直播不到十分钟就结束了，票款已退回为易币');
  }
  tellState(context, roomId);
}
