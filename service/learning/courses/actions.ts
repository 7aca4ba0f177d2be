/*
 * Answers the app's requests about courses: browsing and searching, one course with its lessons,
 * votes, favourites and shares, and an author's figures by day. Requests about a single course
 * fetch it through courseRow before they write anything. Lists are read as rows first and then
 * handed to entriesOf together, which gives back a function that turns each row into what the app
 * shows.
 */
import {action, openAction, reading, refuse, text, whole} from '../../ground/action.ts';
import {dayOf} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {pageNumber, pageOf, pageStart} from '../../ground/paging.ts';
import {countDeed} from '../../community/campaigns/index.ts';
import {find} from '../../ground/search.ts';
import {follows} from '../../people/relations/index.ts';
import {awaitedFor} from './buying.ts';
import {categories, COURSES, RECOMMENDED} from './categories.ts';
import {coursewareOf, openCourseware} from './courseware.ts';
import {
  costOf,
  type Course,
  courseRow,
  coursesNamed,
  entriesOf,
  FAVOURITE_COURSE,
  filmsHad,
  hasWhole,
  lessonsFor,
  OPEN_TO,
  SHOWN,
} from './course.ts';
import {progressIn, watching} from './watching.ts';

/** How many others stand below a course. */
const MORE = 4;

/**
 * The text goes straight behind FROM, so it must come from this code and never from a request;
 * values are bound. count(*) without grouping gives one row even if nothing matches, hence the
 * "!".
 */
const count = (db: Database, sql: string, ...values: number[]) =>
  db.get<{n: number}>(`SELECT count(*) AS n FROM ${sql}`, ...values)!.n;

/**
 * Starts with the table's name so that it fits behind both SELECT ... FROM and DELETE FROM. Its
 * values go in as course, type, user.
 */
const IS_FAVOURITE = 'favourite WHERE relationId = ? AND relationType = ? AND userId = ?';

/** Others to go on with: of the same kind first, then what most people watch. */
function othersThan({id, forumId}: Course, db: Database) {
  // The condition must hold exactly one placeholder, which gets forumId. What is called least is
  // the LIMIT, so at most that many come back.
  const most = (where: string, least: number) =>
    db.all<{id: number}>(
      `SELECT id FROM course WHERE ${SHOWN} AND id <> ? AND ${where} ORDER BY effectivePlays DESC, id DESC LIMIT ?`,
      id,
      forumId,
      least,
    );
  // With three alike, the second query adds one; with four its LIMIT is 0 and it adds none. The
  // two conditions exclude each other, so no course comes twice. The plus keeps SQLite from using
  // an index on forumId for this term.
  const alike = most('forumId = ?', MORE);
  return [...alike, ...most('+forumId <> ?', MORE - alike.length)].map(other => other.id);
}

/**
 * A key written below the spread replaces one of the same name in watching. A category's logo
 * follows from its id: 12504 % 64 is 24, so it gets /avatar/24.png.
 */
export const course = {
  ...watching,
  openCourseware,

  /** The categories of courses. */
  getForums: openAction({gid: whole(COURSES)}, ({gid}) => ({
    forms: (gid === COURSES ? categories : []).map(({id, name}) => ({
      forumId: id,
      forumName: name,
      forumLogo: `/avatar/${id % 64}.png`,
    })),
  })),

  /** Those of a category, the latest first; of -1 what most people watch. */
  getCourses: openAction({forumId: whole(RECOMMENDED), ...pageStart()}, ({forumId, ...asked}, context) => {
    const page = pageOf(asked);
    // The condition and its values are chosen together, since their number must match the
    // placeholders. The id settles ties, so that courses don't change places between pages.
    const [where, order, values] =
      forumId === RECOMMENDED
        ? ['', 'effectivePlays DESC, id DESC', []]
        : ['AND forumId = ?', 'at DESC, id DESC', [forumId]];
    const rows = context.db.all<Course>(
      `SELECT * FROM course WHERE ${SHOWN} ${where} ORDER BY ${order} ${page.sql}`,
      ...values,
      ...page.values,
    );
    return {courses: rows.map(entriesOf(context, rows))};
  }),

  /** A course with its lessons, as this viewer has it. */
  getCourse: reading(
    action({topicId: whole()}, ({topicId}, context) => {
      const {db, userId} = context;
      const row = courseRow(context, topicId);
      // Raises the number in the row too, so whatever is built from it below counts this view.
      // Opening it again counts again.
      db.update('course', topicId, {totalViews: ++row.totalViews});
      const last = db.get<{lessonId: number}>(
        'SELECT lessonId FROM courseWatched WHERE userId = ? AND courseId = ?',
        userId,
        topicId,
      );
      const lessons = lessonsFor(db, [topicId], userId)(topicId);
      const papers = coursewareOf(
        db,
        lessons.map(({id}) => id),
      );
      // Asked by film, not by lesson: the same film can stand in a course and in albums.
      const isTheirs = filmsHad(
        db,
        lessons.map(({filmId}) => filmId),
        userId,
      );
      const others = coursesNamed(db, othersThan(row, db));
      // The course and its recommendations share one call, as entryOf serves both below.
      const entryOf = entriesOf(context, [row, ...others]);
      const {nickname, headPhotoSource, levelName} = entryOf(row);
      // An order is priced by the same costOf. The price is in tenths, so 250 is sent as 25, and
      // it replaces the entry's own since it comes after the spread.
      const {price, owned} = costOf(db, row, userId);
      return {
        course: {
          ...entryOf(row),
          price: price / 10,
          /** So many of the films in an album are theirs already, and cost nothing again. */
          owned: owned.length,
          about: row.about,
          author: {
            userId: row.userId,
            nickname,
            headPhotoSource,
            levelName,
            isFollowed: follows(db, userId, row.userId),
          },
          isOwner: row.userId === userId,
          hasWhole: hasWhole(db, row, userId),
          lessons: progressIn(db, userId, [topicId])(topicId),
          /** The one at which the viewer was last. */
          lessonId: last?.lessonId ?? 0,
          courseware: lessons.flatMap(({id: lessonId, filmId}) =>
            papers(lessonId).map(({id, name, size, pages}) => ({
              id,
              lessonId,
              name,
              size,
              pages,
              isTheirs: isTheirs(filmId),
            })),
          ),
          upSum: count(db, 'courseVote WHERE courseId = ?', topicId),
          isUp: count(db, 'courseVote WHERE courseId = ? AND userId = ?', topicId, userId) > 0,
          isFavourite: count(db, IS_FAVOURITE, topicId, FAVOURITE_COURSE, userId) > 0,
          recommended: others.map(entryOf),
        },
      };
    }),
  ),

  /** Likes a course, or no longer. */
  voteCourse: action({topicId: whole()}, ({topicId}, context) => {
    const {db, userId} = context;
    courseRow(context, topicId);
    // Deleting first shows whether there was a vote: if no row went, this request is a like.
    // Sending it twice ends where it began.
    const isUp = !db.run('DELETE FROM courseVote WHERE courseId = ? AND userId = ?', topicId, userId);
    // Only a new like is counted as a deed; taking one back doesn't call countDeed.
    if (isUp) {
      db.insert('courseVote', {courseId: topicId, userId, at: Date.now()});
      countDeed(db, 'VIDEO', topicId, 'UP', userId);
    }
    return {isUp, upSum: count(db, 'courseVote WHERE courseId = ?', topicId)};
  }),

  /** Keeps a course among the user's favourites, or takes it out. */
  collectCourse: action({topicId: whole()}, ({topicId}, context) => {
    const {db, userId} = context;
    courseRow(context, topicId);
    // Toggles as voteCourse does, with the values in the order that IS_FAVOURITE needs.
    const isFavourite = !db.run(`DELETE FROM ${IS_FAVOURITE}`, topicId, FAVOURITE_COURSE, userId);
    if (isFavourite) {
      db.insert('favourite', {userId, relationId: topicId, relationType: FAVOURITE_COURSE});
      countDeed(db, 'VIDEO', topicId, 'COLLECT', userId);
    }
    return {isFavourite};
  }),

  /** Somebody has led others here. */
  noteShare: action(
    {topicId: whole()},
    ({topicId}, context) => {
      const {shareSum} = courseRow(context, topicId);
      context.db.update('course', topicId, {shareSum: shareSum + 1});
      countDeed(context.db, 'VIDEO', topicId, 'SHARE', context.userId);
      return {isSucc: 1};
    },
    {most: 60},
  ),

  getFavourites: action({userId: whole(0), ...pageStart()}, ({start, limit}, context) => {
    // The user comes from the context, not from the request, so callers get their own list.
    const {db, userId} = context;
    const page = pageOf({start, limit});
    // Sorted by the course's id, not by when it became a favourite.
    const rows = db.all<Course>(
      `SELECT course.* FROM favourite JOIN course ON id = relationId
       WHERE favourite.userId = ?1 AND relationType = ?2 AND ${OPEN_TO} ORDER BY id DESC ${page.sql}`,
      userId,
      FAVOURITE_COURSE,
      ...page.values,
    );
    const entryOf = entriesOf(context, rows);
    return {
      bookArr: rows.map(row => ({relationId: row.id, title: row.subject, topic: entryOf(row)})),
    };
  }),

  /** Plays and income of one's own course by day, the latest first; days without either are left out. */
  getCoursePlayByDay: action(
    {topicId: whole(), startTime: text(10), endTime: text(10), ...pageNumber()},
    ({topicId, startTime, endTime, ...asked}, context) => {
      const {db, userId} = context;
      const course = courseRow(context, topicId);
      // Refusing throws, so nobody but the author gets to the figures.
      if (course.userId !== userId) refuse('只有作者能看');
      const page = pageOf(asked);
      // Both arguments are fixed words from the calls below. A share of 70 adds 7 coins on the day
      // of the sale and takes 7 off on the day of its return.
      const income = (time: string, sign: string) =>
        `SELECT ${dayIn(time)} AS day, 0, ${sign}share FROM courseSale WHERE courseId = ?1 AND ${time} IS NOT NULL`;
      // UNION ALL keeps equal rows; UNION would merge two sales of the same share on one day. Days
      // are compared as text with both ends included, and '0' sorts before every date.
      return {
        course: {...entriesOf(context, [course])(course), publishedAt: course.at, awaited: awaitedFor(db, course)},
        days: db.all<{day: string; effectivePlay: number; income: number}>(
          `SELECT day, sum(plays) AS effectivePlay, sum(earned) / 10.0 AS income FROM (
             SELECT day, 1 AS plays, 0 AS earned FROM effectivePlay WHERE courseId = ?1
             UNION ALL ${income('at', '')} UNION ALL ${income('returnedAt', '-')})
           WHERE day BETWEEN ?2 AND ?3 GROUP BY day ORDER BY day DESC LIMIT ?4 OFFSET ?5`,
          topicId,
          startTime || '0',
          endTime || dayOf(Date.now()),
          ...page.values,
        ),
      };
    },
  ),
};

/** Days begin at midnight in Beijing. */
const dayIn = (time: string) => `date(${time} / 1000, 'unixepoch', '+8 hours')`;

const PAGE = 10;

/** Finds courses by the words in their titles, their introductions and their lessons. */
export const searchTopic = openAction(
  {searchText: text(20), bbsGids: text(100), currentPage: whole(1), start: whole(0), type: text(20)},
  ({searchText, currentPage}, context) => {
    // Pages count from 1, so page 3 starts at 20; anything lower than 1 gives the first.
    const start = (Math.max(1, currentPage) - 1) * PAGE;
    // Hidden courses are left out within the search; dropping them afterwards would leave pages
    // short.
    const among = {sql: `SELECT id FROM course WHERE ${SHOWN}`, values: []};
    // Asks for one more than a page holds. An eleventh id only tells that there is more, and is
    // cut off before the rows are read.
    const ids = find(context.db, 'course', searchText, {start, limit: PAGE + 1, among});
    const rows = coursesNamed(context.db, ids.slice(0, PAGE));
    return {topicList: rows.map(entriesOf(context, rows)), isLoadAll: ids.length <= PAGE};
  },
);
