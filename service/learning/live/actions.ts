import {action, openAction, refuse, slowUserAction, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {FileRow} from '../../ground/files/index.ts';
import {addressOf, isPicture} from '../../ground/files/index.ts';
import {MINUTE} from '../../ground/limits.ts';
import {pageOf} from '../../ground/paging.ts';
import {passTo} from '../../ground/site.ts';
import {transact} from '../../ground/transact.ts';
import {userOf} from '../../ground/account/index.ts';
import {categoryOf, COURSES, pagesOf} from '../courses/index.ts';
import {BanStatus, silenceOf} from './bans.ts';
import {ELSEWHERE, hubOf} from './hub.ts';
import {
  doorOf,
  hasCome,
  lastLine,
  linesSince,
  type LiveRecord,
  LiveState,
  personIn,
  placeOf,
  recordOf,
  type Room,
  roomOf,
  roomRecord,
  say,
  tellState,
  wordsOf,
} from './rooms.ts';
import {isAdmitted, SHORTEST} from './tickets.ts';

/** The state of a person whose real name is known. */
const VERIFIED = 2;
const PRICES = [0, 20, 50];
/** Among more viewers nobody reads who comes in, and to tell thousands of thousands would keep the service from all else. */
const CROWD = 200;
const PDF = 'pdf';

/** Everybody has one, from the first time that they want to broadcast. */
function ownRoom(db: Database, userId: number) {
  db.run('INSERT OR IGNORE INTO liveRoom (userId) VALUES (?)', userId);
  return db.get<Room>('SELECT * FROM liveRoom WHERE userId = ?', userId)!;
}

const isVerified = (db: Database, userId: number) => userOf(db, userId)!.realNameStatus === VERIFIED;

/** The addresses of the document's pages. They serve the caller alone. */
const pagesFor = ({db, session}: UserContext, {id, pages, paperId}: Room) =>
  Array.from({length: pages}, (_, page) => passTo(db, session, `/live/courseware/${id}/${paperId}-${page + 1}.webp`));

/** A number names what has just been uploaded. Anything else is what stands there already. */
const isUpload = (given: string) => /^\d{1,15}$/.test(given);
const coverOf = (userId: number) => `live ${userId}`;
export const paperOf = (userId: number) => `livePaper ${userId}`;

async function countPages({db, files, userId}: UserContext, attachment: string) {
  const file = db.get<FileRow>('SELECT * FROM file WHERE id = ? AND userId = ?', Number(attachment), userId);
  if (file?.ext !== PDF) return refuse('请选择 PDF');
  return (await pagesOf(userId, files.pathOf(file))) || refuse('课件打不开，请换一份 PDF');
}

export const liveRoom = {
  /** The caller's own, as they left it. Without a verified name it has no stream. */
  getRoomByUserId: action({userId: whole(0)}, (_, {db, userId, session}) => {
    const room = ownRoom(db, userId);
    const streamId = isVerified(db, userId) ? `live-${room.id}` : '';
    return {room: {...roomRecord(db, room), streamId, isElsewhere: hubOf(db).isElsewhere(room, session.id)}};
  }),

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
    return {rooms: rooms.map(room => roomRecord(db, room, hubOf(db).countOf(room)))};
  }),

  /** Opens a broadcast; it has begun when its first picture arrives. Answers the number of its record. */
  run: slowUserAction(
    {
      roomId: whole(),
      forumId: whole(-1),
      title: text(60),
      coverImg: text(300),
      attachment: text(300),
      price: whole(-1),
      orientation: whole(0),
      liveType: whole(1),
      userId: whole(0),
    },
    async ({roomId, coverImg, attachment, ...given}, context) => {
      const {db, files, userId, session} = context;
      const pages = isUpload(attachment) ? await countPages(context, attachment) : undefined;
      return transact(context, push => {
        const room = roomOf(db, roomId);
        const title = given.title.trim();
        if (room.userId !== userId) refuse('这不是您的直播间');
        if (room.state === LiveState.BANNED) refuse('直播被封禁了！');
        if (hubOf(db).isElsewhere(room, session.id)) refuse(ELSEWHERE);
        if (!title) refuse('请输入直播间名称');
        if (!categoryOf(given.forumId)) refuse('请选择直播分类');
        if (!PRICES.includes(given.price)) refuse('请选择直播间价格');
        if (!isVerified(db, userId)) refuse('请先进行实名认证');
        const cover = isUpload(coverImg) ? files.use(userId, [Number(coverImg)], coverOf(userId))[0] : undefined;
        if (cover ? !isPicture(cover.ext) : !room.coverImg) refuse('请先选择封面');
        const open = recordOf(db, room.recordId);
        const about = {
          title,
          forumId: given.forumId,
          // People have come in, or paid, at the price of its beginning.
          price: open?.startTime ? open.price : given.price,
          coverImg: cover ? addressOf(cover) : room.coverImg,
        };
        const recordId = open?.id ?? db.insert('liveRecord', {...about, roomId, userId});
        if (open) db.update('liveRecord', open.id, about);
        const paper = pages || !attachment ? {paperId: null as number | null, pages: pages ?? 0, page: 0} : {};
        if ('paperId' in paper) {
          // A later attempt may bring the same one again.
          if (room.paperId !== Number(attachment)) files.release(paperOf(userId));
          if (pages) paper.paperId = files.use(userId, [Number(attachment)], paperOf(userId))[0].id;
        }
        const orientation = given.orientation === 1 ? 1 : 0;
        const liveType = given.liveType === 0 ? 0 : 1;
        db.update('liveRoom', roomId, {...about, ...paper, orientation, liveType, recordId});
        if ('paperId' in paper && paper.paperId) files.hide(paper.paperId);
        if (room.state === LiveState.STARTED) tellState({db, push}, roomId);
        return {data: recordId};
      });
    },
  ),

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

const listed = (db: Database, {startTime, stopTime, ...record}: LiveRecord) => ({
  ...record,
  startTime: startTime ?? 0,
  stopTime: stopTime ?? 0,
  category: categoryOf(record.forumId)?.name ?? '',
  user: personIn(db, record.userId),
});

export const liveRecord = {
  /** A broadcast. Its anchor also learns how it went. */
  selectLiveRecord: action({id: whole()}, ({id}, {db, userId}) => {
    const record = recordOf(db, id) ?? refuse('没有找到这场直播');
    return {record: listed(db, record), outcome: record.userId === userId ? outcomeOf(db, record) : undefined};
  }),

  /** Those that are over, the latest first. */
  selectRecordList: openAction({page: whole(1), size: whole(20), gid: whole(COURSES)}, ({page, size}, {db}) => {
    const {sql, values} = pageOf({pageNum: page, limit: size});
    const records = db.all<LiveRecord>(
      `SELECT * FROM liveRecord WHERE stopTime IS NOT NULL ORDER BY stopTime DESC, id DESC ${sql}`,
      ...values,
    );
    return {records: records.map(record => listed(db, record))};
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
