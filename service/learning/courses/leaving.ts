import type {UserContext} from '../../ground/action.ts';
import {forgetRows} from '../../ground/feature.ts';
import {AuditStatus} from './course.ts';

/** Takes the courses of somebody who leaves out of the gallery. People who have paid for one keep it. */
export function forgetCourses({db, userId}: UserContext) {
  db.run('UPDATE course SET auditStatus = ? WHERE userId = ?', AuditStatus.WITHDRAWN, userId);
  forgetRows('lessonWatched', 'courseWatched', 'courseVote')({db, userId});
}
