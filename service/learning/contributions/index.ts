import type {UserContext} from '../../ground/action.ts';
import type {Feature} from '../../ground/feature.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {DAY} from '../../ground/limits.ts';
import {AuditStatus} from '../courses/index.ts';
import {removeFilm} from '../films/index.ts';
import {renewAlbum} from './albumLessons.ts';
import {readArrived, updateCourseSection} from './arriving.ts';
import {auditRoutes} from './auditPage.ts';
import {awaitedOf, stopAwaiting} from './contribution.ts';
import {contributionDesk} from './desk.ts';
import {ownCourses} from './lists.ts';
import {forgetCourse} from './removing.ts';
import {publishCourse} from './settling.ts';
import {getAwaited, insertCourse} from './submitting.ts';
import {contributionTables} from './tables.ts';

export {costOfAlbum} from './albumLessons.ts';
export {videoAlbum} from './albums.ts';
export {onItsDay} from './onItsDay.ts';
export {courseRemoval} from './takingDown.ts';
export {publishAtOf} from './written.ts';
export {coursesInCampaigns} from './inCampaigns.ts';

/** What masters do with courses of their own. */
export const contributing = {...ownCourses, insertCourse, updateCourseSection, getAwaited};

/** Its author has lost the phone with the rest of it, or the wish. */
const PATIENCE = 30 * DAY;

/** Takes out what has waited too long for its files. */
function forgetAbandoned(context: JobContext) {
  const abandoned = context.db.all<{id: number}>(
    `SELECT id FROM course JOIN contribution ON courseId = id WHERE auditStatus = ${AuditStatus.UPLOADING} AND submittedAt < ?`,
    Date.now() - PATIENCE,
  );
  for (const {id} of abandoned) forgetCourse(context, id);
  // A service that ended while it took a film in has left it behind.
  const lost = context.db.all<{id: number}>(
    "SELECT id FROM film WHERE kind = 'course' AND seeded IS NULL AND at < ? AND id NOT IN (SELECT filmId FROM lesson)",
    Date.now() - DAY,
  );
  for (const {id} of lost) removeFilm(context, id);
}

/** People who have paid for a course keep it. */
function leave(context: UserContext) {
  const {db, userId} = context;
  // Albums first: they hold the others.
  const courses = db.all<{id: number}>(
    'SELECT id FROM course WHERE userId = ? ORDER BY id IN (SELECT courseId FROM album) DESC, id',
    userId,
  );
  for (const {id} of courses) {
    forgetCourse(context, id);
    stopAwaiting(context, awaitedOf(db, id));
  }
  db.run('DELETE FROM albumVideo WHERE albumId IN (SELECT courseId FROM album WHERE userId = ?)', userId);
  db.run('DELETE FROM contribution WHERE userId = ?', userId);
  db.run('DELETE FROM album WHERE userId = ?', userId);
}

/**
 * What masters send in is a course from the beginning, which nobody else sees. Its `awaitedFile` rows say which files are still to
 * come, and a file counts once it has been read. Only `settling.ts` lets a course appear. An album is a course, too, whose lessons
 * are those of its videos.
 */
export const contributions: Feature = {
  tables: contributionTables,
  routes: auditRoutes,
  desk: contributionDesk,
  leave,
  jobs: {publishCourse, albumChanges: ({albumId}, context) => renewAlbum(context, albumId)},
  slowJobs: {readArrived},
  routines: {forgetAbandoned: {every: DAY, run: forgetAbandoned}},
};
