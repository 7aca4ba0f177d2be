import {
  action,
  openAction,
  refuse,
  slowUserAction,
  text,
  type UserContext,
  whole,
  reading,
} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {MINUTE} from '../../ground/limits.ts';
import {pageOf} from '../../ground/paging.ts';
import {passTo} from '../../ground/site.ts';
import {transact} from '../../ground/transact.ts';
import {categoryOf, COURSES} from '../courses/index.ts';
import {BanStatus, silenceOf} from './bans.ts';
import {hubOf} from './hub.ts';
import {countPages, isVerified, openBroadcast, wishShape} from './opening.ts';
import {
  doorOf,
  hasCome,
  lastLine,
  linesSince,
  type LiveRecord,
  LiveState,
  peopleIn,
  placeOf,
  recordOf,
  type Room,
  roomOf,
  roomRecord,
  roomRecords,
  say,
  tellState,
  wordsOf,
} from './rooms.ts';
import {isAdmitted, SHORTEST} from './tickets.ts';

/** Among more viewers nobody reads who comes in, and to tell thousands of thousands would keep the service from all else. */
const CROWD = 200;

/** Everybody has one, from the first time that they want to broadcast. */
function ownRoom(db: Database, userId: number) {
  db.run('INSERT OR IGNORE INTO liveRoom (userId) VALUES (?)', userId);
  return db.get<Room>('SELECT * FROM liveRoom WHERE userId = ?', userId)!;
}

/** The addresses of the document's pages. They serve the caller alone. */
const pagesFor = ({db, session}: UserContext, {id, pages, paperId}: Room) =>
  Array.from({length: pages}, (_, page) => passTo(db, session, `/live/courseware/${id}/${paperId}-${page + 1}.webp`));

export const liveRoom = {
  /** The caller's own, as they left it. Without a verified name it has no stream. */
  getRoomByUserId: reading(
    action({userId: whole(0)}, (_, {db, userId, session}) => {
      const room = ownRoom(db, userId);
      const streamId = isVerified(db, userId) ? `live-${room.id}` : '';
      return {room: {...roomRecord(db, room), streamId, isElsewhere: hubOf(db).isElsewhere(room, session.id)}};
    }),
  ),

  /**
   * Comes into a room. A phone whose connection was lost comes in again: it names the last line of all that it has `heard`, and is
   * told what it has missed.
   */
  getActiveRoom: action({roomId: whole(), userId: whole(0), heard: whole(-1)}, ({roomId, heard}, context) => {
    const {db, push, userId, session} = context;
    if (roomId < 1) refuse('没有找到这个直播间');
    const room = roomOf(db, roomId);
    const ban = silenceOf(db, room, userId);
    const isOwner = room.userId === userId;
    const isKicked = ban?.status === BanStatus.KICK;
    const mustPay = !isAdmitted(db, room, userId);
    const isIn = !isKicked && !(mustPay && room.state === LiveState.STARTED);
    push.leave(doorOf(roomId), session.id);
    if (!isKicked) push.enter(isIn ? placeOf(roomId) : doorOf(roomId), session.id);
    const count = hubOf(db).countOf(room);
    if (room.state === LiveState.STARTED && !isOwner && isIn) {
      const isNew = db.run('INSERT OR IGNORE INTO liveViewer VALUES (?, ?)', room.recordId!, userId);
      if (isNew && count <= CROWD) say(context, roomId, userId, {type: 'enter'});
    }
    return {
      room: {...roomRecord(db, room, count), streamId: `live-${roomId}`, mustPay},
      ban,
      isBanUser: isOwner,
      pages: isIn ? pagesFor(context, room) : [],
      heard: lastLine(db),
      missed: heard < 0 || !room.recordId || !isIn ? [] : linesSince(db, room, heard),
    };
  }),

  leaveRoom: action({roomId: whole()}, ({roomId}, {push, session}) => {
    for (const place of [placeOf(roomId), doorOf(roomId)]) push.leave(place, session.id);
    return {};
  }),

  /** The rooms with a picture now, those with the most viewers first. One that has broken off comes back with its anchor. */
  selectLiveRoomList: openAction({page: whole(1), size: whole(20), gid: whole(COURSES)}, ({page, size}, {db}) => {
    const {sql, values} = pageOf({pageNum: page, limit: size});
    const rooms = db.all<Room>(
      `SELECT liveRoom.* FROM liveRoom JOIN liveRecord ON liveRecord.id = recordId
       WHERE state = ? AND lostUntil IS NULL ORDER BY maxViews DESC, liveRoom.id ${sql}`,
      LiveState.STARTED,
      ...values,
    );
    const recordOfRoom = roomRecords(db, rooms);
    return {rooms: rooms.map(room => recordOfRoom(room, hubOf(db).countOf(room)))};
  }),

  /** Opens a broadcast; it has begun when its first picture arrives. Answers the number of its record. */
  run: slowUserAction(wishShape, async (wish, context) => {
    const pages = await countPages(context, wish.attachment);
    return transact(context, push => ({data: openBroadcast({...context, push}, wish, pages)}));
  }),

  /** Sets what viewers see of the broadcast: whether its camera is on, and which page of the courseware; 0 is none. */
  setStage: action(
    {roomId: whole(), isCameraOff: whole(-1), page: whole(-1)},
    ({roomId, isCameraOff, page}, context) => {
      const {db, userId} = context;
      const room = roomOf(db, roomId);
      if (room.userId !== userId) refuse('这不是您的直播间');
      if (page > room.pages) refuse('课件没有这一页');
      db.update('liveRoom', roomId, {
        isCameraOff: isCameraOff < 0 ? undefined : Math.min(isCameraOff, 1),
        page: page < 0 ? undefined : page,
      });
      tellState(context, roomId);
      return {};
    },
  ),
};

function listed(db: Database, records: readonly LiveRecord[]) {
  const people = peopleIn(
    db,
    records.map(({userId}) => userId),
  );
  return records.map(({startTime, stopTime, ...record}) => ({
    ...record,
    startTime: startTime ?? 0,
    stopTime: stopTime ?? 0,
    category: categoryOf(record.forumId)?.name ?? '',
    user: people(record.userId),
  }));
}

export const liveRecord = {
  /** A broadcast. Its anchor also learns how it went. */
  selectLiveRecord: action({id: whole()}, ({id}, {db, userId}) => {
    const record = recordOf(db, id) ?? refuse('没有找到这场直播');
    const [shown] = listed(db, [record]);
    return {record: shown, outcome: record.userId === userId ? outcomeOf(db, record) : undefined};
  }),

  /** Those that are over, the latest first, without those whose title was removed. */
  selectRecordList: openAction({page: whole(1), size: whole(20), gid: whole(COURSES)}, ({page, size}, {db}) => {
    const {sql, values} = pageOf({pageNum: page, limit: size});
    const records = db.all<LiveRecord>(
      `SELECT * FROM liveRecord WHERE stopTime IS NOT NULL AND title <> '' ORDER BY stopTime DESC, id DESC ${sql}`,
      ...values,
    );
    return {records: listed(db, records)};
  }),
};

function outcomeOf(db: Database, {id, userId, startTime, stopTime}: LiveRecord) {
  const count = (sql: string, ...values: (number | string)[]) => db.get<{n: number}>(sql, ...values)!.n;
  const target = `live ${id}`;
  const goBack = startTime !== null && stopTime !== null && stopTime - startTime < SHORTEST;
  // Those go back one after another.
  const sold = `liveTicket WHERE recordId = ?${goBack ? '' : ' AND returnedAt IS NULL'}`;
  return {
    viewers: count('SELECT count(*) AS n FROM liveViewer WHERE recordId = ?', id),
    followers: count(
      'SELECT count(*) AS n FROM attention WHERE followedId = ? AND at BETWEEN ? AND ?',
      userId,
      startTime ?? Date.now(),
      stopTime ?? Date.now(),
    ),
    /** In tenths. */
    coins: count('SELECT coalesce(sum(money), 0) AS n FROM reward WHERE target = ?', target),
    tickets: {
      number: count(`SELECT count(*) AS n FROM ${sold}`, id),
      /** In tenths. */
      share: count(`SELECT coalesce(sum(share), 0) AS n FROM ${sold}`, id),
      goBack,
    },
    givers: db.all<{userId: number; nickName: string; avatar: string; money: number}>(
      `SELECT user.id AS userId, nickName, avatar, sum(money) AS money FROM reward JOIN user ON user.id = fromId
       WHERE target = ? GROUP BY fromId ORDER BY money DESC LIMIT 100`,
      target,
    ),
  };
}

export const liveBarrage = {
  /** Keeps a line of the chat, and brings it to everybody in the room. */
  insertBarrage: action(
    {
      roomId: whole(),
      sendUserId: whole(0),
      content: text(200),
      sendTime: whole(0),
      type: text(20),
      duration: whole(-1),
      desc: text(100),
    },
    ({roomId, content: written}, context) => {
      const {db, userId} = context;
      const content = written.trim();
      if (!content) refuse('请写点什么');
      const room = roomOf(db, roomId);
      const isOwner = room.userId === userId;
      if (room.state !== LiveState.STARTED) refuse('直播已结束');
      if (!isOwner && !(hasCome(db, room.recordId, userId) && isAdmitted(db, room, userId)))
        refuse('您不在直播间，请重新进入');
      const silence = silenceOf(db, room, userId);
      if (silence) refuse(silence.reason);
      const id = db.insert('liveBarrage', {recordId: room.recordId, userId, content, at: Date.now()});
      return {data: say(context, roomId, userId, wordsOf(id, isOwner, content))};
    },
    {most: 30, span: MINUTE},
  ),
};
