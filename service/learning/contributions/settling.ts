/*
 * Carries out the decision on a film that was sent in and tells its author. A refusal ends at
 * REJECT. A pass either publishes at once or sets TIMED and schedules `publishCourse`, which later
 * comes to the same `publish`. That step makes the course visible, findable by search and part of
 * campaigns, and brings the albums up to date.
 */
import type {Context} from '../../ground/action.ts';
import {schedule, unschedule} from '../../ground/jobs.ts';
import {notify} from '../../ground/messages/index.ts';
import {takePart} from '../../community/campaigns/index.ts';
import {makeFindable} from '../../ground/search.ts';
import {AuditStatus, type Course, lessonsOf} from '../courses/index.ts';
import {albumsWith, membersOf, MOST_IN_ALBUM, putIntoAlbum, renewAlbum} from './albumLessons.ts';
import {contributionOf} from './contribution.ts';
import {onItsDay} from './onItsDay.ts';

type Telling = Pick<Context, 'db' | 'files' | 'push'>;

/**
 * The caller must give the number of an existing course, as its result is destructured without a
 * check.
 */
const courseOf = ({db}: Pick<Context, 'db'>, id: number) => db.get<Course>('SELECT * FROM course WHERE id = ?', id)!;
/** The page where its author finds what has become of it. */
const target = {page: 'MyContribution', data: {tab: 'video'}};

export function refuseContribution(context: Telling, courseId: number, reason: string) {
  const {db} = context;
  const {userId: to, subject} = courseOf(context, courseId);
  // A film that was passed for a later day may be refused before that day, and its job has to go
  // with it.
  unschedule(db, 'publishCourse', courseId);
  db.update('course', courseId, {auditStatus: AuditStatus.REJECT});
  db.run('UPDATE contribution SET settledAt = ?, reason = ? WHERE courseId = ?', Date.now(), reason, courseId);
  notify(context, {to, subject: '视频没有通过审核', text: `《${subject}》：${reason}`, target});
}

export function passContribution(context: Telling, courseId: number) {
  const {db} = context;
  // One reading of the clock serves all comparisons below, so the status, the job and the message
  // can't disagree.
  const now = Date.now();
  const {userId: to, subject} = courseOf(context, courseId);
  // Without a contribution or a chosen time this is 0, which lies in the past and publishes at
  // once.
  const publishAt = contributionOf(db, courseId)?.publishAt ?? 0;
  db.run("UPDATE contribution SET settledAt = ?, reason = '' WHERE courseId = ?", now, courseId);
  if (publishAt > now) {
    db.update('course', courseId, {auditStatus: AuditStatus.TIMED});
    schedule(db, 'publishCourse', courseId, publishAt, {courseId});
  } else publish(context, courseId);
  const text = publishAt > now ? `《${subject}》会按您定的时间发布` : `《${subject}》已经发布`;
  notify(context, {to, subject: '视频通过了审核', text, target});
}

export function publishCourse({courseId}: {courseId: number}, context: Pick<Context, 'db' | 'files'>) {
  const {userId, auditStatus} = courseOf(context, courseId);
  // Only a course still at TIMED is published; if it was refused or withdrawn since, the job ends
  // without doing anything.
  const isPassed = auditStatus === AuditStatus.TIMED;
  return onItsDay(context.db, {userId, isPassed}, () => publish(context, courseId));
}

/** From now on it stands in the gallery. */
function publish(context: Pick<Context, 'db' | 'files'>, courseId: number) {
  const {db} = context;
  // The new `at` dates the course from its publication, not from when it was sent in. The status
  // is set before the albums are renewed below, so that they meet a published course.
  db.update('course', courseId, {auditStatus: AuditStatus.PASS, at: Date.now()});
  makeCourseFindable(context, courseId);
  takePart(db, 'VIDEO', courseId);
  // It has kept its place in these while it was corrected.
  for (const album of albumsWith(db, courseId)) renewAlbum(context, album);
  // The album that the author chose when sending the film in, which may be none.
  const albumId = contributionOf(db, courseId)?.albumId;
  // A full album keeps nothing from being published.
  if (albumId && membersOf(db, albumId).length < MOST_IN_ALBUM) putIntoAlbum(context, albumId, [courseId]);
}

export function makeCourseFindable({db}: Pick<Context, 'db'>, id: number) {
  // Reads the course afresh, so changes to its texts have to be saved before this is called.
  const {subject, about} = courseOf({db}, id);
  const lessons = lessonsOf(db, id).map(({title}) => title);
  makeFindable(db, 'course', id, [subject, about, ...lessons].join(' '));
}
