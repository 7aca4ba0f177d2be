/*
 * Answers the app's requests for an author's own courses: counts by category, lists page by page,
 * and deletion. `ownWhere` turns the filter into a condition that both the counts and the filtered
 * list use, so the two agree. `ownRows` then gives each course of a page its figures and the field
 * names that the app expects. Deleting goes through `forgetCourse`, one course at a time.
 */
import {z} from 'zod';
import {campaignBanner} from '../../community/campaigns/index.ts';
import {action, json, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {AuditStatus, categories, categoryOf, COURSES, type Course, FAVOURITE_COURSE} from '../courses/index.ts';
import {type Contribution, ownCourse} from './contribution.ts';
import {forgetCourse} from './removing.ts';

const {UPLOADING, PASS, WAITING, REJECT, TIMED, WITHDRAWN} = AuditStatus;

/** The states that each filter of the app's lists shows. */
const shownBy: Record<number, readonly number[]> = {
  [PASS]: [PASS],
  [WAITING]: [UPLOADING, WAITING, TIMED],
  [REJECT]: [REJECT],
};

type Filter = {title: string; auditType: number};
const filterShape = {title: text(50), auditType: whole(PASS)};

/** Films and courses, not albums. */
function ownWhere({title, auditType}: Filter, userId: number) {
  // An `auditType` without an entry gives an empty list, and SQLite takes `IN ()` as matching
  // nothing. Otherwise the array is joined with commas as it enters the SQL.
  const states = shownBy[auditType] ?? [];
  // The two placeholders take the values in this order. An empty title leaves all in, since
  // `instr` finds an empty text at position 1.
  return {
    sql: `course.userId = ? AND auditStatus IN (${states}) AND id NOT IN (SELECT courseId FROM album) AND instr(subject, ?) > 0`,
    values: [userId, title.trim()],
  };
}

type Row = Course &
  Pick<Contribution, 'submittedAt' | 'settledAt' | 'reason' | 'publishAt' | 'isOriginal'> & {isTakenDown: number};
/**
 * The LEFT JOIN keeps courses that have no contribution row. Their `submittedAt` falls back to
 * `at`, and the other columns of `contribution` are null whatever the type says.
 */
const ROWS = `SELECT course.*, coalesce(submittedAt, at) AS submittedAt, settledAt, reason, publishAt, isOriginal,
    EXISTS (SELECT 1 FROM withheld WHERE name = 'course ' || course.id) AS isTakenDown
  FROM course LEFT JOIN contribution ON courseId = id`;

type Figures = {
  id: number;
  /**
   * Awaited files that have no `fileId` yet.
   */
  lacks: number;
  sections: number;
  duration: number;
  courseWareName: string | null;
  bookmarkSum: number;
  upSum: number;
  rewardTimes: number;
  /**
   * The author's shares in tenths of a yuan, without the sales that were returned.
   */
  income: number;
};

/** Films and courses as their author sees them: `rows.map(ownRows(db, rows))`. */
function ownRows(db: Database, rows: readonly Row[]) {
  // One query fetches the figures for the whole page, instead of one for each course. The numbers
  // come from rows of `course`, so each of them has its line here.
  const figures = db.each<Figures>(
    'id',
    `SELECT id,
       (SELECT count(*) FROM awaitedFile WHERE courseId = course.id AND fileId IS NULL) AS lacks,
       (SELECT count(*) FROM lesson WHERE courseId = course.id) AS sections,
       (SELECT coalesce(sum(duration), 0) FROM lesson WHERE courseId = course.id) AS duration,
       (SELECT name FROM courseware JOIN lesson ON lesson.id = lessonId
        WHERE courseId = course.id ORDER BY place LIMIT 1) AS courseWareName,
       (SELECT count(*) FROM favourite WHERE relationId = course.id AND relationType = ${FAVOURITE_COURSE}) AS bookmarkSum,
       (SELECT count(*) FROM courseVote WHERE courseId = course.id) AS upSum,
       (SELECT count(*) FROM reward WHERE target = 'course ' || course.id) AS rewardTimes,
       (SELECT coalesce(sum(share), 0) FROM courseSale WHERE courseId = course.id AND returnedAt IS NULL) AS income
     FROM course WHERE id IN (SELECT value FROM json_each(?))`,
    rows.map(({id}) => id),
  );
  return (row: Row) => {
    const {id, auditStatus} = row;
    const [{lacks, sections, duration, courseWareName, bookmarkSum, upSum, rewardTimes, income}] = figures(id);
    // Nulls become empty texts or 0. `sections` is at least 1, even before any lesson exists, and
    // amounts are divided by ten, so an income of 125 is sent as 12.5. A course without a
    // contribution row counts as original, because null isn't 0, and when it is published its `at`
    // serves as the time of audit.
    return {
      id,
      title: row.subject,
      desc: row.about,
      cover: row.cover,
      forumId: row.forumId,
      forumName: categoryOf(row.forumId)?.name ?? '',
      firstPostId: id,
      status: auditStatus,
      auditStatus,
      auditResult: row.reason ?? '',
      /** It had been published. */
      isTakenDown: row.isTakenDown === 1,
      /** Files that its author's phone has yet to send. */
      lacks,
      sections: Math.max(1, sections),
      submitTime: row.submittedAt,
      auditTime: row.settledAt ?? (auditStatus === PASS ? row.at : 0),
      publishTime: row.publishAt ?? 0,
      originalFlag: row.isOriginal !== 0,
      price: row.price / 10,
      duration,
      courseWareName: courseWareName ?? '',
      tags: [{id: row.forumId}],
      topicViews: row.totalViews,
      bookmarkSum,
      shareSum: row.shareSum,
      upSum,
      rewardTimes,
      effectivePlays: row.effectivePlays,
      totalIncome: income / 10,
    };
  };
}

/**
 * These totals ignore the filter and the page, and they include albums. Without any rows `sum`
 * gives null, hence the coalesce.
 */
const totalsOf = (db: Database, userId: number) =>
  db.get<{totalAmount: number; allEffectivePlay: number}>(
    `SELECT count(*) AS totalAmount, coalesce(sum(effectivePlays), 0) AS allEffectivePlay FROM course
     WHERE userId = ? AND auditStatus <> ${WITHDRAWN}`,
    userId,
  )!;

const dropped = z.object({topic_id: z.number().int()});

/**
 * `ownCourse` has to come first, since `forgetCourse` takes a number without looking at whose
 * course it is.
 */
function remove(context: UserContext, id: number) {
  ownCourse(context, id);
  forgetCourse(context, id);
}

/** The categories of the courses that a condition chooses, each with how many there are. */
export function groupsOf(db: Database, condition: string, ...values: (number | string)[]) {
  // The condition becomes part of the statement as it stands, so it must be SQL from the code;
  // whatever a user has typed belongs in `values`.
  const counts = db.all<{forumId: number; n: number}>(
    `SELECT forumId, count(*) AS n FROM course WHERE ${condition} GROUP BY forumId`,
    ...values,
  );
  // The order is that of `categories` reversed, on a copy. A category without courses gives an
  // empty array, which `flatMap` drops.
  return categories.toReversed().flatMap(({id: groupId, name}) => {
    const totalTopics = counts.find(({forumId}) => forumId === groupId)?.n;
    return totalTopics ? {groupId, name, totalTopics, data: []} : [];
  });
}

export const ownCourses = {
  /** The caller's films by category, each with how many there are. */
  getMyCourseGroup: action(filterShape, (filter, {db, userId}) => {
    const where = ownWhere(filter, userId);
    return {groups: groupsOf(db, where.sql, ...where.values), config: campaignBanner(db, 'VIDEO', userId)};
  }),

  /** Those of one category, or of all of them. */
  getMyGroupCourse: action(
    {groupId: whole(0), ...pageStart(), ...filterShape},
    ({groupId, start, limit, ...filter}, {db, userId}) => {
      const where = ownWhere(filter, userId);
      const page = pageOf({start, limit});
      // The two plain placeholders of `ownWhere` are numbers 1 and 2, so `groupId` is ?3 and the
      // page is ?4 and ?5. Another placeholder in `ownWhere` would shift them. A `groupId` of 0
      // lets all categories through.
      const rows = db.all<Row>(
        `${ROWS} WHERE ${where.sql} AND (?3 = 0 OR forumId = ?3) ORDER BY submittedAt DESC, id DESC LIMIT ?4 OFFSET ?5`,
        ...where.values,
        groupId,
        ...page.values,
      );
      return {topicList: rows.map(ownRows(db, rows)), ...totalsOf(db, userId)};
    },
  ),

  getMyCourse: action({gid: whole(COURSES), ...pageStart()}, (asked, {db, userId}) => {
    const page = pageOf(asked);
    // Unlike the filtered list, this one holds albums as well, and courses in every state but
    // WITHDRAWN.
    const rows = db.all<Row>(
      `${ROWS} WHERE course.userId = ? AND auditStatus <> ${WITHDRAWN} ORDER BY id DESC ${page.sql}`,
      userId,
      ...page.values,
    );
    return {topicList: rows.map(ownRows(db, rows)), ...totalsOf(db, userId)};
  }),

  deleteCourse: action({topic_id: whole(), forum_id: whole(0), first_post_id: whole(0)}, ({topic_id: id}, context) => {
    remove(context, id);
    return {isSucc: 1};
  }),

  deleteCourses: action({courses: json(z.array(dropped).max(100))}, ({courses}, context) => {
    for (const {topic_id: id} of courses) remove(context, id);
    return {isSucc: 1};
  }),
};
