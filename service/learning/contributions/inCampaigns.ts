/*
 * Reads a course in the form that campaigns work with. `read` loads the course, adds up its
 * lessons and counts votes and favourites with one small query each.
 */
import type {Database} from '../../ground/database.ts';
import type {Contribution} from '../../community/campaigns/index.ts';
import {categoryOf, type Course, FAVOURITE_COURSE, lessonsOf, SHOWN} from '../courses/index.ts';

/** Films and courses for campaigns; an album only shows those of others again. */
export const coursesInCampaigns = {
  table: 'course',
  isShown: SHOWN,

  // Undefined stands for a number that doesn't exist, a course that isn't shown, and an album
  // alike.
  read(db: Database, id: number): Contribution | undefined {
    const course = db.get<Course>(
      `SELECT * FROM course WHERE id = ? AND ${SHOWN} AND id NOT IN (SELECT courseId FROM album)`,
      id,
    );
    if (!course) return undefined;
    const {userId, subject: topicTitle, cover, price, totalViews: totalView, shareSum: totalShare, at} = course;
    // The text follows FROM directly and needs exactly one placeholder, which takes the course's
    // number.
    const count = (sql: string) => db.get<{n: number}>(`SELECT count(*) AS n FROM ${sql}`, id)!.n;
    const lessons = lessonsOf(db, id);
    return {
      userId,
      topicTitle,
      cover,
      price,
      totalView,
      totalShare,
      topicTime: at,
      forumName: categoryOf(course.forumId)?.name ?? '',
      length: lessons.reduce((sum, {duration}) => sum + duration, 0) / 1000,
      isSeveral: lessons.length > 1,
      totalUp: count('courseVote WHERE courseId = ?'),
      totalCollect: count(`favourite WHERE relationId = ? AND relationType = ${FAVOURITE_COURSE}`),
    };
  },
};
