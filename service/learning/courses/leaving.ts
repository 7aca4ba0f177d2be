import type {UserContext} from '../../ground/action.ts';
import {forgetRows} from '../../ground/feature.ts';
import {AuditStatus} from './course.ts';

/** Who has paid for a course of theirs keeps it; nobody else finds it. */
export function forgetCourses({db, userId}: UserContext) {
  db.run('UPDATE course SET auditStatus = ? WHERE userId = ?', AuditStatus.WITHDRAWN, userId);
  forgetRows('lessonWatched', 'courseWatched', 'courseVote')({db, userId});
}
