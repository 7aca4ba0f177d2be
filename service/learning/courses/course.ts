import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {levelOf} from '../../ground/account/index.ts';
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

/** For queries on `course`: those that the user `?1` may open, as `courseRow` does. */
export const OPEN_TO = `(${SHOWN} OR course.userId = ?1 OR EXISTS (
  SELECT 1 FROM courseSale WHERE courseId = course.id AND userId = ?1 AND returnedAt IS NULL))`;

type FilmSale = {filmId: number; orderId: number; openedAt: number | null};

/** The sale by which each film is this user's. Whoever buys an album later pays nothing for it again, so the first one counts. */
function salesOfFilms(db: Database, filmIds: readonly number[], userId: number) {
  const sales = db.each<FilmSale>(
    'filmId',
    `SELECT filmId, orderId, openedAt FROM lesson JOIN courseSale AS sale USING (courseId)
     WHERE filmId IN (SELECT value FROM json_each(?)) AND sale.userId = ? AND ${HOLDS} ORDER BY sale.at, orderId`,
    filmIds,
    userId,
  );
  return (filmId: number): FilmSale | undefined => sales(filmId)[0];
}

export const saleOfFilm = (db: Database, filmId: number, userId: number) => salesOfFilms(db, [filmId], userId)(filmId);

/** Which films this user need not buy: their own, and those that stand in a free course. */
function freeFilms(db: Database, filmIds: readonly number[], userId: number) {
  const free = db.each<{filmId: number}>(
    'filmId',
    `SELECT value AS filmId FROM json_each(?) WHERE EXISTS (
       SELECT 1 FROM lesson JOIN course ON course.id = courseId
       WHERE filmId = value AND (userId = ? OR (price = 0 AND ${SHOWN} AND withdrawnAt IS NULL)))`,
    filmIds,
    userId,
  );
  return (filmId: number) => free(filmId).length > 0;
}

/** Whether all of each film is theirs to watch. */
export function filmsHad(db: Database, filmIds: readonly number[], userId: number) {
  const isFree = freeFilms(db, filmIds, userId);
  const saleOf = salesOfFilms(db, filmIds, userId);
  return (filmId: number) => isFree(filmId) || saleOf(filmId) !== undefined;
}

export const hasFilm = (db: Database, filmId: number, userId: number) => filmsHad(db, [filmId], userId)(filmId);

/** What this user has of each course. */
export function holdingsOf(db: Database, courses: readonly Course[], userId: number) {
  // A free one that is no longer shown stays with those who had paid for it before.
  const isGiven = ({price, auditStatus, userId: author}: Course) =>
    author === userId || (price === 0 && auditStatus === AuditStatus.PASS);
  const sold = courses.filter(course => !isGiven(course)).map(({id}) => id);
  const lessons = lessonsFor(db, sold, userId);
  const films = sold.flatMap(id => lessons(id).map(({filmId}) => filmId));
  const saleOf = salesOfFilms(db, films, userId);
  const isFree = freeFilms(db, films, userId);
  return (course: Course) => {
    if (isGiven(course)) return {hasWhole: true, isBought: false};
    const own = lessons(course.id).map(({filmId}) => filmId);
    const hasWhole = own.length > 0 && own.every(filmId => isFree(filmId) || saleOf(filmId));
    /** They have paid for it: for the course itself, or for others that hold all its films. */
    return {hasWhole, isBought: hasWhole && saleOf(own[0]) !== undefined};
  };
}

/** Whether all of a course is theirs to watch. */
export const hasWhole = (db: Database, course: Course, userId: number) =>
  holdingsOf(db, [course], userId)(course).hasWhole;

/** The rule for previews: they go with the course. A buyer who hasn't begun it still starts with them, and nobody else. */
export const isLessonShown = (db: Database, filmId: number, userId?: number) =>
  db.get(
    `SELECT 1 FROM lesson JOIN course ON course.id = courseId WHERE filmId = ? AND ((${SHOWN} AND withdrawnAt IS NULL)
       OR EXISTS (SELECT 1 FROM courseSale AS sale WHERE sale.courseId = lesson.courseId AND sale.userId = ? AND ${HOLDS}))`,
    filmId,
    userId,
  ) !== undefined;

/**
 * The rule for films of this kind, and for the documents beside them: whether they are sent whole. A buyer can return a course until
 * they have opened it, and would otherwise fetch all of it first, by addresses that can be guessed from those of its previews.
 */
export const mayWatchLesson = (db: Database, filmId: number, userId: number) =>
  freeFilms(db, [filmId], userId)(filmId) ||
  db.get(
    `SELECT 1 FROM lesson JOIN courseSale AS sale USING (courseId)
     WHERE filmId = ? AND sale.userId = ? AND openedAt IS NOT NULL AND ${HOLDS}`,
    filmId,
    userId,
  ) !== undefined;

/**
 * A course that this viewer may open: what is no longer shown stays with its author and those who have paid for it. Whoever has its films
 * by an album watches them there: beside them may stand a new text by now, which the operator hasn't read.
 */
export function courseRow({db, userId}: Viewer, id: number) {
  const course = db.get<Course>('SELECT * FROM course WHERE id = ?', id) ?? refuse('没有找到这门课程');
  if (course.auditStatus === AuditStatus.PASS) return course;
  return db.get(`SELECT 1 FROM course WHERE id = ?2 AND ${OPEN_TO}`, userId, id) ? course : refuse('这门课程已经下架');
}

export const lessonsOf = (db: Database, courseId: number) =>
  db.all<Lesson>('SELECT * FROM lesson WHERE courseId = ? ORDER BY place', courseId);

/** The lessons of each course, without those that its author has taken back before this viewer had paid. */
export const lessonsFor = (db: Database, courseIds: readonly number[], userId: number) =>
  db.each<Lesson>(
    'courseId',
    `SELECT * FROM lesson WHERE courseId IN (SELECT value FROM json_each(?1)) AND (withdrawnAt IS NULL OR EXISTS
       (SELECT 1 FROM courseSale AS sale WHERE sale.userId = ?2 AND sale.courseId = lesson.courseId AND ${HOLDS}))
     ORDER BY courseId, place`,
    courseIds,
    userId,
  );

/** What a course costs somebody, and the courses that are theirs already and have lowered it. */
export type Cost = {price: number; owned: readonly number[]};
type Costs = (db: Database, course: Course, userId: number) => Cost | undefined;
let costOfAlbum: Costs = () => undefined;
export const askWhatAlbumsCost = (ask: Costs) => void (costOfAlbum = ask);
export const costOf = (db: Database, course: Course, userId: number): Cost =>
  costOfAlbum(db, course, userId) ?? {price: course.price, owned: []};

type Author = {id: number; nickName: string; avatar: string; masterLevel: number | null};

function authorsOf(db: Database, courses: readonly Course[]) {
  const rows = db.each<Author>(
    'id',
    `SELECT id, nickName, avatar, masterLevel FROM user LEFT JOIN standing ON standing.userId = id
     WHERE id IN (SELECT value FROM json_each(?))`,
    courses.map(({userId}) => userId),
  );
  return ({userId}: Course) => {
    const [{nickName, avatar, masterLevel}] = rows(userId);
    return {userId, nickname: nickName, headPhotoSource: avatar, levelName: levelOf(masterLevel)?.levelName ?? ''};
  };
}

/** Courses as every list shows them: `rows.map(entriesOf(context, rows))`. The price is in yuan. */
export function entriesOf({db, userId}: Viewer, courses: readonly Course[]) {
  const lengths = db.each<{courseId: number; sections: number; duration: number}>(
    'courseId',
    `SELECT courseId, count(*) AS sections, sum(duration) AS duration FROM lesson
     WHERE courseId IN (SELECT value FROM json_each(?)) AND withdrawnAt IS NULL GROUP BY courseId`,
    courses.map(({id}) => id),
  );
  const holding = userId === undefined ? undefined : holdingsOf(db, courses, userId);
  const authorOf = authorsOf(db, courses);
  return (course: Course) => {
    const {id, subject, cover, price, effectivePlays, forumId} = course;
    const [{sections, duration} = {sections: 0, duration: 0}] = lengths(id);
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
      isBought: holding?.(course).isBought ?? false,
      ...authorOf(course),
    };
  };
}

/** Courses in the order of these ids. */
export function coursesNamed(db: Database, ids: readonly number[]) {
  const courses = db.each<Course>('id', 'SELECT * FROM course WHERE id IN (SELECT value FROM json_each(?))', ids);
  return ids.flatMap(courses);
}

/** The preview of a shared link to a course, for guests. Refused where the course is no longer shown. */
export function coursePreview(db: Database, id: number) {
  const {subject: title, about, cover: image} = courseRow({db, userId: undefined}, id);
  return {title, text: about.split('\n')[0], image};
}
