import {action, refuse, type UserContext, whole} from '../../ground/action.ts';
import {dayOf} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {countDeed} from '../../community/campaigns/index.ts';
import {refundsOf} from '../../money/orders/index.ts';
import {type Film, filmOf, previewAddress, previewOf, wholeAddress} from '../films/index.ts';
import {openSale} from './buying.ts';
import {
  type Course,
  courseRow,
  entriesOf,
  hasFilm,
  type Lesson,
  lessonsFor,
  OPEN_TO,
  mayWatchLesson,
  saleOfFilm,
} from './course.ts';
import {EFFECTIVE_TIME} from './settings.ts';

type Watched = {lessonId: number; position: number; isDone: number; startedAt: number};

/** So close to its end a lesson has been seen. */
const REST = 3000;

function lessonRow(context: UserContext, id: number) {
  const {db, userId} = context;
  const lesson = db.get<Lesson>('SELECT * FROM lesson WHERE id = ?', id) ?? refuse('没有找到这节课');
  const course = courseRow(context, lesson.courseId);
  if (lesson.withdrawnAt && !lessonsFor(db, [course.id], userId)(course.id).some(each => each.id === id))
    refuse('这节课已经下架');
  return {lesson, course};
}

const watchedOf = (db: Database, userId: number, lessonIds: readonly number[]) =>
  db.each<Watched>(
    'lessonId',
    'SELECT * FROM lessonWatched WHERE userId = ?2 AND lessonId IN (SELECT value FROM json_each(?1))',
    lessonIds,
    userId,
  );

/** The lessons of each course with how far this viewer has come in them. */
export function progressIn(db: Database, userId: number, courseIds: readonly number[]) {
  const lessons = lessonsFor(db, courseIds, userId);
  const watched = watchedOf(
    db,
    userId,
    courseIds.flatMap(id => lessons(id).map(lesson => lesson.id)),
  );
  return (courseId: number) =>
    lessons(courseId).map(({id, title, duration}) => {
      const [{position, isDone} = {position: 0, isDone: 0}] = watched(id);
      return {id, title, duration, position, isDone: isDone === 1};
    });
}

/** The part of each course that somebody has seen, from 0 to 1, and the lesson at which they are. */
function standingsIn(db: Database, userId: number, courses: readonly Course[]) {
  const courseIds = courses.map(({id}) => id);
  const progress = progressIn(db, userId, courseIds);
  const last = db.each<{courseId: number; lessonId: number}>(
    'courseId',
    'SELECT courseId, lessonId FROM courseWatched WHERE userId = ?2 AND courseId IN (SELECT value FROM json_each(?1))',
    courseIds,
    userId,
  );
  return ({id: courseId}: Course) => {
    const lessons = progress(courseId);
    const seen = lessons.reduce((sum, {isDone, duration, position}) => sum + (isDone ? duration : position), 0);
    const whole = lessons.reduce((sum, {duration}) => sum + duration, 0);
    const at = lessons.findIndex(({id}) => id === last(courseId)[0]?.lessonId);
    return {
      watched: seen / Math.max(1, whole),
      /** From 1; 0 when they have seen none. */
      lesson: at + 1,
      position: lessons[at]?.position ?? 0,
      isDone: lessons.every(({isDone}) => isDone),
    };
  };
}

/**
 * The film from which a lesson plays on at `from`. Somebody who has just bought the course gets the preview for as long as it
 * reaches, because they can give the course back until they have seen more.
 */
function filmFrom({db, userId, session}: UserContext, film: Film, from: number) {
  const isTheirs = hasFilm(db, film.id, userId);
  const isOpened = mayWatchLesson(db, film.id, userId);
  if (!isTheirs || (!isOpened && from < previewOf(film.duration)))
    return {address: previewAddress(db, film, session), isWhole: false, isTheirs};
  if (!isOpened) openSale(db, saleOfFilm(db, film.id, userId)!.orderId);
  return {address: wholeAddress(db, film, session), isWhole: true, isTheirs};
}

export const watching = {
  /** `from` is where to go on, in ms; without it that is where the viewer was, on any device. */
  playLesson: action({lessonId: whole(), from: whole(-1)}, ({lessonId, from: asked}, context) => {
    const {db, userId} = context;
    const {lesson, course} = lessonRow(context, lessonId);
    const film = filmOf(db, lesson.filmId);
    const [{position, isDone} = {position: 0, isDone: 0}] = watchedOf(db, userId, [lessonId])(lessonId);
    const previewTime = previewOf(film.duration);
    // Somebody who comes back to a preview that was over sees it again, as with a film whose new version is shorter.
    const isOver = isDone || position >= (hasFilm(db, film.id, userId) ? film.duration : previewTime);
    const from = asked >= 0 ? Math.min(asked, film.duration) : isOver ? 0 : position;
    const now = Date.now();
    db.run(
      `INSERT INTO lessonWatched (userId, lessonId, position, startedAt) VALUES (?, ?, ?, ?)
       ON CONFLICT DO UPDATE SET startedAt = excluded.startedAt`,
      userId,
      lessonId,
      from,
      now,
    );
    db.run('INSERT OR REPLACE INTO courseWatched VALUES (?, ?, ?, ?)', userId, course.id, lessonId, now);
    return {
      ...filmFrom(context, film, from),
      from,
      previewTime,
      duration: film.duration,
      width: film.width,
      height: film.height,
    };
  }),

  /** How far somebody has come, and how many ms they have watched since `playLesson`. */
  notePosition: action({lessonId: whole(), at: whole(), played: whole(0)}, ({lessonId, at, played}, context) => {
    const {db, userId} = context;
    const {lesson, course} = lessonRow(context, lessonId);
    const watched = watchedOf(db, userId, [lessonId])(lessonId)[0] ?? refuse('这节课还没有开始');
    const position = Math.max(0, Math.min(at, lesson.duration));
    const isDone = position > lesson.duration - REST;
    const kept = 'UPDATE lessonWatched SET position = ?, isDone = isDone OR ? WHERE userId = ? AND lessonId = ?';
    db.run(kept, position, isDone, userId, lessonId);
    // The phone may say what it likes: so much time has to have passed here, too.
    const seconds = Math.min(played, Date.now() - watched.startedAt) / 1000;
    if (course.userId !== userId && seconds >= EFFECTIVE_TIME) {
      const isFirst = db.run(
        'INSERT OR IGNORE INTO effectivePlay VALUES (?, ?, ?)',
        course.id,
        dayOf(Date.now()),
        userId,
      );
      if (isFirst) db.update('course', course.id, {effectivePlays: course.effectivePlays + 1});
      countDeed(db, 'VIDEO', course.id, 'EFFECTIVE_VIEW', userId);
    }
    return {isDone};
  }),

  /** What the caller has bought, the latest first. */
  getCoursePurchased: action(pageStart(), (asked, context) => {
    const {db, userId} = context;
    const page = pageOf(asked);
    const rows = db.all<Course & {orderId: number}>(
      `SELECT course.*, orderId FROM courseSale JOIN course ON course.id = courseId
       WHERE courseSale.userId = ? AND returnedAt IS NULL ORDER BY courseSale.at DESC, orderId DESC ${page.sql}`,
      userId,
      ...page.values,
    );
    const entryOf = entriesOf(context, rows);
    const standingOf = standingsIn(db, userId, rows);
    const refunds = refundsOf(
      db,
      rows.map(({orderId}) => orderId),
    );
    return {
      courses: rows.map(row => ({
        ...entryOf(row),
        ...standingOf(row),
        orderId: row.orderId,
        /** `open` while no more than everybody may see has been watched: its buyer can ask for the money. */
        refund: refunds(row.orderId),
      })),
    };
  }),

  /** What the caller has watched, the latest first. */
  getHistory: action(pageStart(), (asked, context) => {
    const {db, userId} = context;
    const page = pageOf(asked);
    const rows = db.all<Course & {watchedAt: number}>(
      `SELECT course.*, courseWatched.at AS watchedAt FROM courseWatched JOIN course ON course.id = courseId
       WHERE courseWatched.userId = ?1 AND ${OPEN_TO} ORDER BY courseWatched.at DESC ${page.sql}`,
      userId,
      ...page.values,
    );
    const entryOf = entriesOf(context, rows);
    const standingOf = standingsIn(db, userId, rows);
    return {
      courses: rows.map(row => ({...entryOf(row), ...standingOf(row), browseTime: {time: row.watchedAt}})),
    };
  }),
};
