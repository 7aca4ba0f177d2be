import {type Context, refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {makeFindable} from '../../ground/search.ts';
import {AuditStatus, type Course, type Lesson, lessonsOf, removeLesson} from '../courses/index.ts';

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
type Member = {courseId: number; place: number};

export const albumOf = (db: Database, id: number) => db.get<Album>('SELECT * FROM album WHERE courseId = ?', id);

export const membersOf = (db: Database, albumId: number) =>
  db.all<Member>('SELECT courseId, place FROM albumVideo WHERE albumId = ? ORDER BY place', albumId);

/** Adds courses at the end of an album, in this order. Those that it holds already stay where they are. */
export function putIntoAlbum(context: Kept, albumId: number, courseIds: readonly number[]) {
  const {db} = context;
  const members = membersOf(db, albumId);
  const held = new Set(members.map(({courseId}) => courseId));
  const fresh = [...new Set(courseIds)].filter(id => !held.has(id));
  if (held.size + fresh.length > MOST_IN_ALBUM) refuse(`一个视频集最多 ${MOST_IN_ALBUM} 个视频`);
  const last = members.at(-1)?.place ?? -1;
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
  const wanted = db.all<Lesson>(
    `SELECT lesson.* FROM albumVideo JOIN lesson USING (courseId) WHERE albumId = ? ORDER BY albumVideo.place, lesson.place`,
    albumId,
  );
  const former = new Map(lessonsOf(db, albumId).map(lesson => [lesson.filmId, lesson]));
  // Places are unique at each moment: all of them make way first.
  db.run('UPDATE lesson SET place = -1 - place WHERE courseId = ?', albumId);
  for (const [place, {id, filmId, title, duration}] of wanted.entries()) {
    const lesson = former.get(filmId);
    former.delete(filmId);
    if (lesson) db.update('lesson', lesson.id, {place, title});
    else copyPapers(db, id, db.insert('lesson', {courseId: albumId, place, filmId, title, duration}));
  }
  for (const lesson of former.values()) removeLesson(context, lesson);

  const {subject, about, auditStatus, at} = db.get<Course>('SELECT * FROM course WHERE id = ?', albumId)!;
  const isShown = album.auditStatus === AlbumStatus.RESOLVE && wanted.length > 0;
  const status = isShown ? AuditStatus.PASS : AuditStatus.WAITING;
  const isNew = isShown && auditStatus !== AuditStatus.PASS;
  db.update('course', albumId, {
    auditStatus: auditStatus === AuditStatus.WITHDRAWN ? auditStatus : status,
    price: priceOf(db, album),
    at: isNew ? Date.now() : at,
  });
  makeFindable(db, 'course', albumId, [subject, about, ...wanted.map(({title}) => title)].join(' '));
}

const copyPapers = (db: Database, from: number, to: number) =>
  db.run(
    `INSERT INTO courseware (lessonId, name, size, pages, fileId, seeded)
     SELECT ?, name, size, pages, fileId, seeded FROM courseware WHERE lessonId = ?`,
    to,
    from,
  );

/** So many tenths of what its videos cost one by one. */
function priceOf(db: Database, {courseId, payType, price}: Album) {
  if (payType === PayType.FREE) return 0;
  const {all} = db.get<{all: number}>(
    'SELECT coalesce(sum(price), 0) AS "all" FROM albumVideo JOIN course ON course.id = courseId WHERE albumId = ?',
    courseId,
  )!;
  return Math.round((all * price) / 10);
}
