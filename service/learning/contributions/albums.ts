/*
 * Lets authors create, edit, list, sort, fill and delete their own video albums. An album is two
 * rows under one number: a course with its title, text and cover, and an album row with its
 * pricing and audit status. Actions that change an existing album first go through ownAlbum, which
 * refuses what isn't the caller's. Changes to the album row or to albumVideo end in renewAlbum,
 * directly or through write or putIntoAlbum, because the album's lessons, price and visibility are
 * derived from those tables and go stale without it.
 */
import {z} from 'zod';
import {action, json, refuse, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {isWithheld} from '../../ground/desk/index.ts';
import {pageNumber, pageOf, pageStart} from '../../ground/paging.ts';
import {AuditStatus, categoryOf, type Course, SHOWN} from '../courses/index.ts';
import {type Album, AlbumStatus, membersOf, PayType, putIntoAlbum, renewAlbum} from './albumLessons.ts';
import {groupsOf} from './lists.ts';
import {forgetCourse} from './removing.ts';
import {batchAddCourse} from './submitting.ts';
import {forgetTakenDown} from './takingDown.ts';
import {aboutOf, faultAt, showCover} from './written.ts';

const MOST_ALBUMS = 100;

const albumShape = {
  id: whole(0),
  forumId: whole(0),
  cover: text(300),
  desc: text(),
  title: text(),
  payType: whole(0),
  price: whole(10),
  coverSize: whole(0),
  userId: whole(0),
};
/**
 * The price is a number of tenths, not a sum: at 8, videos that cost 30 and 20 make an album of
 * 40.
 */
type Written = {title: string; desc: string; forumId: number; payType: number; price: number; cover: string};

/** Out of bounds it is what the app proposes: the full price. */
const ratioOf = (price: number) => (price >= 1 && price <= 10 ? price : 10);
/**
 * A FIXED sent in is stored as RATIO, because the price is read as tenths for whatever isn't FREE.
 */
const payTypeOf = (payType: number) => (payType === PayType.FREE ? PayType.FREE : PayType.RATIO);

/** The caller's albums. One that they have deleted may be there still, for those who have paid for it. */
const OWN = `SELECT album.* FROM album JOIN course ON id = courseId
  WHERE album.userId = ? AND course.auditStatus <> ${AuditStatus.WITHDRAWN}`;

/**
 * OWN holds the first placeholder, so the caller's number is bound before the album's. An unknown
 * number, somebody else's album and a withdrawn one all end in the same refusal.
 */
const ownAlbum = ({db, userId}: UserContext, id: number) =>
  db.get<Album>(`${OWN} AND id = ?`, userId, id) ?? refuse('没有找到这个视频集');

/**
 * The common end of addSet and updateVideoAlbum. Both rows must exist by now, and the audit status
 * must be set already, since renewAlbum decides by it whether the course is shown.
 */
function write(context: UserContext, id: number, {cover, payType, price}: Written) {
  showCover(context, id, cover, faultAt());
  context.db.run(
    'UPDATE album SET payType = ?, price = ?, submittedAt = ? WHERE courseId = ?',
    payTypeOf(payType),
    ratioOf(price),
    Date.now(),
    id,
  );
  // Has to follow the update: it reads payType and price back from the album row to work out what
  // the course costs.
  renewAlbum(context, id);
  return {id};
}

function albumRow(db: Database, {courseId, payType, price, auditStatus, reason}: Album) {
  // The row is there, because callers find their albums through OWN, which joins course.
  const {subject, about, cover, forumId, effectivePlays} = db.get<Course>(
    'SELECT * FROM course WHERE id = ?',
    courseId,
  )!;
  return {
    id: courseId,
    title: subject,
    desc: about,
    cover,
    forumId,
    forumName: categoryOf(forumId)?.name ?? '',
    payType,
    price,
    auditStatus,
    rejectReason: reason,
    /** It had been published. */
    isTakenDown: isWithheld(db, `course ${courseId}`),
    totalTopics: membersOf(db, courseId).length,
    effectivePlays,
  };
}

type VideoRow = Course & {duration: number};

/**
 * A stored price of 25 goes out as 2.5. The album's own price in albumRow isn't divided, being a
 * ratio.
 */
const shownVideo = ({id, subject, cover, duration, effectivePlays, forumId, price}: VideoRow) => ({
  id,
  title: subject,
  cover,
  duration,
  effectivePlays,
  forumName: categoryOf(forumId)?.name ?? '',
  price: price / 10,
});

/**
 * The sum over no lessons is NULL, hence the coalesce to 0. It refers to the outer row as course,
 * so a query that uses it must not give that table another name.
 */
const DURATION = '(SELECT coalesce(sum(duration), 0) FROM lesson WHERE courseId = course.id) AS duration';
/** The author's own films that may go into an album; of those, the ones that it doesn't hold yet. */
const FREE_FOR = `userId = ? AND auditStatus = ${AuditStatus.PASS} AND id NOT IN (SELECT courseId FROM album)
  AND id NOT IN (SELECT courseId FROM albumVideo WHERE albumId = ?)`;

const change = z.object({id: z.number().int(), preVideoId: z.number().int()});

/** The order in which each video follows the one that it names. It has to be a single chain, or a video would be lost. */
function chained(order: readonly number[], changes: readonly z.output<typeof change>[]) {
  // Each video mapped to the one before it, with 0 before the first: the order 7, 8, 9 gives 7→0,
  // 8→7, 9→8. Changes to videos that aren't in the album are passed over.
  const before = new Map(order.map((id, index) => [id, index ? order[index - 1] : 0]));
  for (const {id, preVideoId} of changes) if (before.has(id)) before.set(id, preVideoId);
  // Turned round, two videos that name the same predecessor fall into one entry. Moving 9 to the
  // front takes the changes 9→0 and 7→9, which give 0→9, 9→7, 7→8 and so the chain 9, 7, 8.
  const after = new Map([...before].map(([id, pre]) => [pre, id]));
  const chain: number[] = [];
  for (let id = after.get(0); id !== undefined && chain.length < order.length; id = after.get(id)) chain.push(id);
  // With 9→0 alone, 7 and 9 both claim the start and only two entries are left of three. A loop,
  // or a predecessor that isn't in the album, keeps the size but leaves the chain too short.
  const isWhole = after.size === order.length && chain.length === order.length;
  return isWhole ? chain : refuse('视频集已有变化，请刷新后再排序');
}

export const videoAlbum = {
  batchAddCourse,

  addSet: action(
    albumShape,
    (given, context) => {
      const {db, userId} = context;
      const about = aboutOf(given, faultAt());
      // Counts album rows, so one that was deleted but kept for its buyers counts too, though OWN
      // hides it. The hundredth album is still accepted.
      const {n} = db.get<{n: number}>('SELECT count(*) AS n FROM album WHERE userId = ?', userId)!;
      if (n >= MOST_ALBUMS) refuse(`最多可建 ${MOST_ALBUMS} 个视频集`);
      const now = Date.now();
      const row = {...about, userId, cover: '', auditStatus: AuditStatus.WAITING, at: now};
      const courseId = db.insert('course', row);
      // The pricing only fills the columns until write puts in what was given. The audit status
      // stays, and keeps the new album from being shown.
      const album = {courseId, userId, payType: PayType.FREE, price: 10, auditStatus: AlbumStatus.AUDIT};
      db.insert('album', {...album, submittedAt: now});
      return write(context, courseId, given);
    },
    {most: 50},
  ),

  /** Submits a refused album again. One that had passed already has to pass again, and isn't shown until then. */
  updateVideoAlbum: action(
    albumShape,
    (given, context) => {
      const {db} = context;
      const {auditStatus} = ownAlbum(context, given.id);
      forgetTakenDown(db, given.id);
      db.update('course', given.id, aboutOf(given, faultAt()));
      // A passed album goes from 2 to 1 and a refused one from 3 to 0; 0 and 1 stay as they are.
      // As none of these is RESOLVE, renewAlbum in write sets the course back to waiting.
      const next = auditStatus === AlbumStatus.RESOLVE ? AlbumStatus.EDIT_AUDIT : auditStatus;
      const status = next === AlbumStatus.REJECT ? AlbumStatus.AUDIT : next;
      db.run("UPDATE album SET auditStatus = ?, reason = '' WHERE courseId = ?", status, given.id);
      return write(context, given.id, given);
    },
    {most: 50},
  ),

  deleteSet: action({albumId: whole()}, ({albumId}, context) => {
    ownAlbum(context, albumId);
    forgetCourse(context, albumId);
    return {isSucc: 1};
  }),

  listSet: action(pageNumber(), (asked, {db, userId}) => {
    const page = pageOf(asked);
    const rows = db.all<Album>(`${OWN} ORDER BY courseId DESC ${page.sql}`, userId, ...page.values);
    return {albums: rows.map(row => albumRow(db, row))};
  }),

  /** Those that wait include the ones that were changed after they had passed. */
  listByAudit: action(
    {auditStatus: whole(), page: whole(1), limit: whole(10)},
    ({auditStatus, page: pageNum, limit}, {db, userId}) => {
      const page = pageOf({pageNum, limit});
      // Asking for AUDIT finds 0 and 1. For another status both placeholders get the same value.
      const or = auditStatus === AlbumStatus.AUDIT ? AlbumStatus.EDIT_AUDIT : auditStatus;
      const rows = db.all<Album>(
        `${OWN} AND album.auditStatus IN (?, ?) ORDER BY courseId DESC ${page.sql}`,
        userId,
        auditStatus,
        or,
        ...page.values,
      );
      return {albums: rows.map(row => albumRow(db, row))};
    },
  ),

  getAlbumInfo: action({albumId: whole()}, ({albumId}, context) => ({
    album: albumRow(context.db, ownAlbum(context, albumId)),
  })),

  listVideos: action(
    {albumId: whole(), page: whole(1), limit: whole(10)},
    ({albumId, page: pageNum, limit}, context) => {
      const {db} = context;
      ownAlbum(context, albumId);
      const page = pageOf({pageNum, limit});
      // The predecessor is worked out before paging, so the first video of page two names the last
      // of page one. Only the first of the whole album has 0, the start that chained expects.
      const rows = db.all<VideoRow & {preVideoId: number}>(
        `SELECT course.*, ${DURATION}, preVideoId FROM (
           SELECT courseId, place, lag(courseId, 1, 0) OVER (ORDER BY place) AS preVideoId
           FROM albumVideo JOIN course ON course.id = courseId
           WHERE albumId = ? AND ${SHOWN}
         ) JOIN course ON id = courseId ORDER BY place ${page.sql}`,
        albumId,
        ...page.values,
      );
      return {videos: rows.map(row => ({...shownVideo(row), preVideoId: row.preVideoId}))};
    },
  ),

  /** Only the videos that follow another one now. */
  updateAlbumSort: action({albumId: whole(), list: json(z.array(change).max(1000))}, ({albumId, list}, context) => {
    const {db} = context;
    ownAlbum(context, albumId);
    // The same shown videos, in the same order, as listVideos gives out, so that its preVideoId
    // values fit here.
    const order = membersOf(db, albumId).map(({id}) => id);
    for (const [place, courseId] of chained(order, list).entries())
      db.run('UPDATE albumVideo SET place = ? WHERE albumId = ? AND courseId = ?', place, albumId, courseId);
    renewAlbum(context, albumId);
    return {isSucc: 1};
  }),

  removeAlbumVideo: action({videoIds: text(10_000), albumId: whole()}, ({videoIds, albumId}, context) => {
    ownAlbum(context, albumId);
    if (context.db.get('SELECT 1 FROM courseSale WHERE courseId = ? AND returnedAt IS NULL', albumId))
      refuse('已经有人买了这个视频集，里面的视频要留给他们');
    for (const id of idsOf(videoIds))
      context.db.run('DELETE FROM albumVideo WHERE albumId = ? AND courseId = ?', albumId, id);
    // No sale stands at this point, so renewAlbum deletes the lessons whose films have dropped out
    // instead of withdrawing them.
    renewAlbum(context, albumId);
    return {isSucc: 1};
  }),

  listVideoGroups: action({albumId: whole(0)}, ({albumId}, {db, userId}) => ({
    groups: groupsOf(db, FREE_FOR, userId, albumId),
  })),

  listGroupVideos: action(
    {groupId: whole(), albumId: whole(0), ...pageStart()},
    ({groupId, albumId, ...asked}, {db, userId}) => {
      const page = pageOf(asked);
      // The placeholders in FREE_FOR come first: the user, then the album, and only then the
      // group.
      const rows = db.all<VideoRow>(
        `SELECT course.*, ${DURATION} FROM course WHERE ${FREE_FOR} AND forumId = ? ORDER BY at DESC, id DESC ${page.sql}`,
        userId,
        albumId,
        groupId,
        ...page.values,
      );
      return {videos: rows.map(shownVideo)};
    },
  ),

  addVideoToAlbum: action({videos: text(10_000), albumId: whole()}, ({videos, albumId}, context) => {
    const {db, userId} = context;
    ownAlbum(context, albumId);
    // The check below binds 0 as the album, so a video that this album already holds isn't
    // refused; putIntoAlbum skips it. One bad number refuses the whole list before anything is
    // added.
    const ids = idsOf(videos);
    for (const id of ids)
      if (!db.get(`SELECT 1 FROM course WHERE ${FREE_FOR} AND id = ?`, userId, 0, id)) refuse('没有找到这个视频');
    putIntoAlbum(context, albumId, ids);
    return {isSucc: 1};
  }),
};

/**
 * Empty pieces are dropped, so "12,,13," gives 12 and 13; without the filter they would turn into
 * 0.
 */
const idsOf = (text: string) => text.split(',').filter(Boolean).map(Number);
