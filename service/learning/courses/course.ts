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

export type Lesson = {
  id: number;
  courseId: number;
  place: number;
  title: string;
  filmId: number;
  duration: number;
  /** Since then an album is sold without it. */
  withdrawnAt: number | null;
};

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

/** For queries on `sale` and `lesson`: a buyer keeps what the author has taken back since. */
const HOLDS = `sale.returnedAt IS NULL AND (lesson.withdrawnAt IS NULL OR sale.at <= lesson.withdrawnAt)`;

/** The sale by which a film is this user's. Whoever buys an album later pays nothing for it again, so the first one counts. */
export const saleOfFilm = (db: Database, filmId: number, userId: number) =>
  db.get<{orderId: number; openedAt: number | null}>(
    `SELECT orderId, openedAt FROM lesson JOIN courseSale AS sale USING (courseId)
     WHERE filmId = ? AND sale.userId = ? AND ${HOLDS} ORDER BY sale.at, orderId LIMIT 1`,
    filmId,
    userId,
  );

/** Whether this user need not buy a film: it is their own, or stands in a free course. */
const isFree = (db: Database, filmId: number, userId: number) =>
  db.get(
    `SELECT 1 FROM lesson JOIN course ON course.id = courseId
     WHERE filmId = ? AND (userId = ? OR (price = 0 AND ${SHOWN} AND withdrawnAt IS NULL))`,
    filmId,
    userId,
  ) !== undefined;

/** Whether all of a film is theirs to watch. */
export const hasFilm = (db: Database, filmId: number, userId: number) =>
  isFree(db, filmId, userId) || saleOfFilm(db, filmId, userId) !== undefined;

/** Whether all of a course is. */
export function hasWhole(db: Database, {id, userId: author, price}: Course, userId: number) {
  if (price === 0 || author === userId) return true;
  const lessons = lessonsFor(db, id, userId);
  return lessons.length > 0 && lessons.every(({filmId}) => hasFilm(db, filmId, userId));
}

/** Whether they have paid for it: for the course itself, or for others that hold all its films. */
export function isBought(db: Database, course: Course, userId: number) {
  if (course.price === 0 || course.userId === userId) return false;
  const [first] = lessonsFor(db, course.id, userId);
  return first && saleOfFilm(db, first.filmId, userId) !== undefined && hasWhole(db, course, userId);
}

/**
 * The rule for films of this kind, and for the documents beside them: whether they are sent whole. A buyer can return a course until
 * they have opened it, and would otherwise fetch all of it first, by addresses that can be guessed from those of its previews.
 */
export const mayWatchLesson = (db: Database, filmId: number, userId: number) =>
  isFree(db, filmId, userId) ||
  db.get(
    `SELECT 1 FROM lesson JOIN courseSale AS sale USING (courseId)
     WHERE filmId = ? AND sale.userId = ? AND openedAt IS NOT NULL AND ${HOLDS}`,
    filmId,
    userId,
  ) !== undefined;

/** A course that this viewer may open: what is no longer shown stays with its author and those who have paid for it. */
export function courseRow({db, userId}: Viewer, id: number) {
  const course = db.get<Course>('SELECT * FROM course WHERE id = ?', id) ?? refuse('没有找到这门课程');
  if (course.auditStatus === AuditStatus.PASS) return course;
  const isTheirs = userId !== undefined && (course.userId === userId || isBought(db, course, userId));
  return isTheirs ? course : refuse('这门课程已经下架');
}

export const lessonsOf = (db: Database, courseId: number) =>
  db.all<Lesson>('SELECT * FROM lesson WHERE courseId = ? ORDER BY place', courseId);

/** Without those that the author has taken back before this viewer had paid. */
export const lessonsFor = (db: Database, courseId: number, userId: number) =>
  db.all<Lesson>(
    `SELECT * FROM lesson WHERE courseId = ?1 AND (withdrawnAt IS NULL OR EXISTS
       (SELECT 1 FROM courseSale AS sale WHERE sale.userId = ?2 AND sale.courseId = ?1 AND ${HOLDS})) ORDER BY place`,
    courseId,
    userId,
  );

/** What a course costs somebody, and the courses that are theirs already and have lowered it. */
export type Cost = {price: number; owned: readonly number[]};
type Costs = (db: Database, course: Course, userId: number) => Cost | undefined;
let costOfAlbum: Costs = () => undefined;
export const askWhatAlbumsCost = (ask: Costs) => void (costOfAlbum = ask);
export const costOf = (db: Database, course: Course, userId: number): Cost =>
  costOfAlbum(db, course, userId) ?? {price: course.price, owned: []};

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
  const {id, subject, cover, price, effectivePlays, forumId} = course;
  const {sections, duration} = db.get<{sections: number; duration: number}>(
    'SELECT count(*) AS sections, coalesce(sum(duration), 0) AS duration FROM lesson WHERE courseId = ? AND withdrawnAt IS NULL',
    id,
  )!;
  return {
    topicId: id,
    title: subject,
    firstPost: {subject},
    coverImgs: [cover],
    tags: [categoryOf(forumId)?.name ?? ''],
    price: price / 10,
    effectivePlays,
    sections,
    duration,
    isBought: userId !== undefined && isBought(db, course, userId),
    ...personOf(db, course.userId),
  };
}

/** Courses in the order of these ids. */
export const entriesOf = (viewer: Viewer, ids: readonly number[]) =>
  ids.map(id => entryOf(viewer, viewer.db.get<Course>('SELECT * FROM course WHERE id = ?', id)!));

/** The preview of a shared link to a course, for guests. Refused where the course is no longer shown. */
export function coursePreview(db: Database, id: number) {
  const {subject: title, about, cover: image} = courseRow({db, userId: undefined}, id);
  return {title, text: about.split('\n')[0], image};
}
