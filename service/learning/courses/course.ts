import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {levelOf, userOf} from '../../ground/account/index.ts';
import {categoryOf} from './categories.ts';

export type Course = {
  id: number;
  userId: number;
  forumId: number;
  subject: string;
  about: string;
  cover: string;
  price: number;
  auditStatus: number;
  totalViews: number;
  effectivePlays: number;
  shareSum: number;
  at: number;
};

export type Lesson = {id: number; courseId: number; place: number; title: string; filmId: number; duration: number};

/** The states, as the app's lists of its author's films name them. */
export const AuditStatus = {
  /** Some of its files are still to come. */
  UPLOADING: -2,
  PASS: 0,
  WAITING: 2,
  REJECT: 3,
  /** Has passed, and waits for its day. */
  TIMED: 4,
  WITHDRAWN: 5,
} as const;

/** For queries: what stands in the gallery. */
export const SHOWN = `auditStatus = ${AuditStatus.PASS}`;

/** The number by which `favourite` knows courses. */
export const FAVOURITE_COURSE = 4;

type Viewer = {db: Database; userId: number | undefined};

/** The sale that opens a course to somebody: of the course itself, or of another one in which all its films are. */
export const saleOf = (db: Database, courseId: number, userId: number) =>
  db.get<{orderId: number; openedAt: number | null; at: number}>(
    `SELECT orderId, openedAt, at FROM courseSale AS sale
     WHERE userId = ?1 AND returnedAt IS NULL AND courseId IN (
       SELECT ?2 UNION SELECT courseId FROM lesson WHERE filmId = (SELECT filmId FROM lesson WHERE courseId = ?2 LIMIT 1)
     ) AND (courseId = ?2 OR NOT EXISTS (
       SELECT 1 FROM lesson WHERE courseId = ?2
         AND filmId NOT IN (SELECT filmId FROM lesson WHERE courseId = sale.courseId)
     ))
     ORDER BY courseId = ?2 DESC, orderId LIMIT 1`,
    userId,
    courseId,
  );

/** A course that this viewer may open: what is no longer shown stays with its author and those who have paid for it. */
export function courseRow({db, userId}: Viewer, id: number) {
  const course = db.get<Course>('SELECT * FROM course WHERE id = ?', id) ?? refuse('没有找到这门课程');
  const isTheirs = userId !== undefined && (course.userId === userId || saleOf(db, id, userId) !== undefined);
  if (course.auditStatus !== AuditStatus.PASS && !isTheirs) refuse('这门课程已经下架');
  return course;
}

/** Whether all of it is theirs to watch. */
export const hasWhole = (db: Database, {id, userId: author, price}: Course, userId: number) =>
  price === 0 || author === userId || saleOf(db, id, userId) !== undefined;

/**
 * Whether its files are sent whole. A buyer can return a course until they have opened it, and would otherwise fetch all of it
 * first, by addresses that can be guessed from those of its previews.
 */
export const isOpenedBy = (db: Database, {id, userId: author, price}: Course, userId: number) =>
  price === 0 || author === userId || (saleOf(db, id, userId)?.openedAt ?? null) !== null;

/** The rule for films of this kind. Several courses may show the same film. */
export const mayWatchLesson = (db: Database, filmId: number, userId: number) =>
  db
    .all<Course>('SELECT course.* FROM lesson JOIN course ON course.id = courseId WHERE filmId = ?', filmId)
    .some(course => isOpenedBy(db, course, userId));

export const lessonsOf = (db: Database, courseId: number) =>
  db.all<Lesson>('SELECT * FROM lesson WHERE courseId = ? ORDER BY place', courseId);

export function personOf(db: Database, id: number) {
  const {nickName = '', avatar = ''} = userOf(db, id) ?? {};
  const level = db.get<{masterLevel: number | null}>('SELECT masterLevel FROM standing WHERE userId = ?', id);
  return {
    userId: id,
    nickname: nickName,
    headPhotoSource: avatar,
    levelName: levelOf(level?.masterLevel ?? null)?.levelName ?? '',
  };
}

/** A course as every list shows it. The price is in yuan. */
export function entryOf({db, userId}: Viewer, course: Course) {
  const {id, subject, cover, price, totalViews, forumId} = course;
  const {sections, duration} = db.get<{sections: number; duration: number}>(
    'SELECT count(*) AS sections, coalesce(sum(duration), 0) AS duration FROM lesson WHERE courseId = ?',
    id,
  )!;
  return {
    topicId: id,
    title: subject,
    firstPost: {subject},
    coverImgs: [cover],
    tags: [categoryOf(forumId)?.name ?? ''],
    price: price / 10,
    totalViews,
    sections,
    duration,
    isBought: price > 0 && userId !== undefined && saleOf(db, id, userId) !== undefined,
    ...personOf(db, course.userId),
  };
}

export type Entry = ReturnType<typeof entryOf>;

/** Courses in the order of these ids. */
export const entriesOf = (viewer: Viewer, ids: readonly number[]) =>
  ids.map(id => entryOf(viewer, viewer.db.get<Course>('SELECT * FROM course WHERE id = ?', id)!));

/** The preview of a shared link to a course, for guests. Refused where the course is no longer shown. */
export function coursePreview(db: Database, id: number) {
  const {subject: title, about, cover: image} = courseRow({db, userId: undefined}, id);
  return {title, text: about.split('\n')[0], image};
}
