import {type Context, refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {makeFindable} from '../../ground/search.ts';
import {
  AuditStatus,
  copyPapers,
  type Cost,
  type Course,
  holdingsOf,
  type Lesson,
  lessonsOf,
  removeLesson,
  removePapers,
  SHOWN,
} from '../courses/index.ts';

export type Album = {
  courseId: number;
  userId: number;
  payType: number;
  price: number;
  auditStatus: number;
  reason: string;
  submittedAt: number;
};

/** The numbers of albums differ from those of films. */
export const AlbumStatus = {AUDIT: 0, EDIT_AUDIT: 1, RESOLVE: 2, REJECT: 3} as const;
export const PayType = {FREE: 0, FIXED: 1, RATIO: 2} as const;

export const MOST_IN_ALBUM = 500;

type Kept = Pick<Context, 'db' | 'files'>;
type Member = Course & {place: number};

export const albumOf = (db: Database, id: number) => db.get<Album>('SELECT * FROM album WHERE courseId = ?', id);

/** Not those that were taken down or deleted: they keep their places, for earlier buyers and until they come back. */
export const membersOf = (db: Database, albumId: number) =>
  db.all<Member>(
    `SELECT course.*, place FROM albumVideo JOIN course ON course.id = courseId WHERE albumId = ? AND ${SHOWN} ORDER BY place`,
    albumId,
  );

export const albumsWith = (db: Database, courseId: number) =>
  db.all<{albumId: number}>('SELECT albumId FROM albumVideo WHERE courseId = ?', courseId).map(({albumId}) => albumId);

/** Adds courses at the end of an album, in this order. Those that it holds already stay where they are. */
export function putIntoAlbum(context: Kept, albumId: number, courseIds: readonly number[]) {
  const {db} = context;
  const held = db.all<{courseId: number; place: number}>('SELECT * FROM albumVideo WHERE albumId = ?', albumId);
  const fresh = [...new Set(courseIds)].filter(id => !held.some(({courseId}) => courseId === id));
  if (fresh.length && membersOf(db, albumId).length + fresh.length > MOST_IN_ALBUM)
    refuse(`一个视频集最多 ${MOST_IN_ALBUM} 个视频`);
  const last = Math.max(-1, ...held.map(({place}) => place));
  for (const [index, courseId] of fresh.entries())
    db.insert('albumVideo', {albumId, courseId, place: last + 1 + index});
  renewAlbum(context, albumId);
}

/**
 * Makes the lessons of an album what its videos are now. A lesson that stays keeps its number, by which its viewers' places are
 * known.
 */
export function renewAlbum(context: Kept, albumId: number) {
  const {db} = context;
  const album = albumOf(db, albumId)!;
  // Each film once, though its author may have sent it again beside one that was taken down: all columns are of the row with the least.
  const wanted = db.all<Lesson & {isGone: number}>(
    `SELECT lesson.*, NOT ${SHOWN} AS isGone, min((NOT ${SHOWN}) * ${10 * MOST_IN_ALBUM} + albumVideo.place) AS least
     FROM albumVideo JOIN lesson USING (courseId) JOIN course ON course.id = courseId
     WHERE albumId = ? GROUP BY filmId ORDER BY albumVideo.place, lesson.place`,
    albumId,
  );
  const sold = wanted.filter(({isGone}) => !isGone);
  const former = new Map(lessonsOf(db, albumId).map(lesson => [lesson.filmId, lesson]));
  // Places are unique at each moment: all of them make way first.
  db.run('UPDATE lesson SET place = -1 - place WHERE courseId = ?', albumId);
  for (const [place, {id, filmId, title, duration, isGone}] of wanted.entries()) {
    const lesson = former.get(filmId);
    former.delete(filmId);
    if (isGone) {
      // Nobody may have read its new title yet.
      if (lesson) db.update('lesson', lesson.id, {place, withdrawnAt: lesson.withdrawnAt ?? Date.now()});
      continue;
    }
    const own = lesson?.id ?? db.insert('lesson', {courseId: albumId, place, filmId, title, duration});
    db.update('lesson', own, {place, title, withdrawnAt: null});
    if (lesson && !lesson.withdrawnAt) continue;
    removePapers(context, own);
    copyPapers(context, id, own);
  }
  // Who has bought the album keeps what the desk takes out of it: their money doesn't come back.
  const isSold = db.get('SELECT 1 FROM courseSale WHERE courseId = ? AND returnedAt IS NULL', albumId);
  for (const [index, lesson] of [...former.values()].entries()) {
    const withdrawnAt = lesson.withdrawnAt ?? Date.now();
    if (isSold) db.update('lesson', lesson.id, {place: wanted.length + index, withdrawnAt});
    else removeLesson(context, lesson);
  }

  const {subject, about, auditStatus, at} = db.get<Course>('SELECT * FROM course WHERE id = ?', albumId)!;
  const isShown = album.auditStatus === AlbumStatus.RESOLVE && sold.length > 0;
  const status = isShown ? AuditStatus.PASS : AuditStatus.WAITING;
  const isNew = isShown && auditStatus !== AuditStatus.PASS;
  db.update('course', albumId, {
    auditStatus: auditStatus === AuditStatus.WITHDRAWN ? auditStatus : status,
    // An empty one isn't free: its buyers have paid for what they keep.
    price: sold.length ? priceOf(db, album) : undefined,
    at: isNew ? Date.now() : at,
  });
  makeFindable(db, 'course', albumId, [subject, about, ...sold.map(({title}) => title)].join(' '));
}

/** So many tenths of what its videos cost one by one. */
const reduced = (prices: readonly {price: number}[], ratio: number) =>
  Math.round((prices.reduce((sum, {price}) => sum + price, 0) * ratio) / 10);

const priceOf = (db: Database, {courseId, payType, price}: Album) =>
  payType === PayType.FREE ? 0 : reduced(membersOf(db, courseId), price);

/** Nobody pays again for a video that is theirs. */
export function costOfAlbum(db: Database, {id}: Course, userId: number): Cost | undefined {
  const album = albumOf(db, id);
  if (!album || album.payType === PayType.FREE || album.userId === userId) return undefined;
  const members = membersOf(db, id).filter(({price}) => price > 0);
  const holding = holdingsOf(db, members, userId);
  const owned = members.filter(each => holding(each).hasWhole);
  const price = reduced(
    members.filter(each => !owned.includes(each)),
    album.price,
  );
  return {price, owned: owned.map(each => each.id)};
}
