import {forgetWithheld, isWithheld, putBack, type Removal, type Reportable, withhold} from '../../ground/desk/index.ts';
import type {Database} from '../../ground/database.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {makeFindable} from '../../ground/search.ts';
import {notify, tell} from '../../ground/messages/index.ts';
import {forgetCause, restoreSales, returnSales} from '../../money/orders/index.ts';
import {AuditStatus, type Course, salesToReturn, withinCourse} from '../courses/index.ts';
import {makeCourseFindable} from './settling.ts';
import {AlbumStatus, albumOf, albumsWith, renewAlbum} from './albumLessons.ts';

const nameOf = (id: number) => `course ${id}`;
const RESTORED = '课程已恢复，您可以接着看，退回的易币也归您';
const courseOf = (db: Database, id: number) => db.get<Course>('SELECT * FROM course WHERE id = ?', id);

/** Its author sends another text or film in its place. If it was wrong to take the former down, they still earn by that again. */
export const forgetTakenDown = (db: Database, id: number) => forgetWithheld(db, nameOf(id));

/** Nobody else can buy it, until it is clear whose it is. Who has paid for it can go on watching. */
export function hideCourse(context: JobContext, id: number, reason: string) {
  takeDown(context, id, reason);
  tellAuthor(context, id, {subject: '您的课程暂时下架', text: `《${courseOf(context.db, id)!.subject}》：${reason}`});
}

function takeDown(context: JobContext, id: number, reason: string) {
  const {db} = context;
  // What came of an earlier time stays as it is: only the latest can be taken back.
  if (!isWithheld(db, nameOf(id))) forgetCause(db, nameOf(id));
  const auditStatus = albumOf(db, id) ? AuditStatus.WAITING : AuditStatus.REJECT;
  withhold(
    db,
    nameOf(id),
    courseOf(db, id)!.userId,
    [
      {table: 'course', where: ['id', id], instead: {auditStatus}},
      {table: 'contribution', where: ['courseId', id], instead: {reason}},
      {table: 'album', where: ['courseId', id], instead: {auditStatus: AlbumStatus.REJECT, reason}},
    ],
    withinCourse(db, id),
  );
  makeFindable(db, 'course', id, '');
  for (const album of albumsWith(db, id)) renewAlbum(context, album);
}

/** A course or an album goes back to its author, who can correct it, and its buyers get their money. */
export const courseRemoval: Removal & Reportable = {
  kind: 'courses',
  name: 'course',

  remove(context, id, reason) {
    const course = courseOf(context.db, id);
    if (!course) return false;
    takeDown(context, id, reason);
    returnSales(context, salesToReturn(context.db, id), `课程已下架，款项已退回：${reason}`, nameOf(id));
    tellAuthor(context, id, {subject: '您的课程被下架', text: `《${course.subject}》：${reason}`});
    return true;
  },

  restore(context, id) {
    const {db} = context;
    const isShown = putBack(db, nameOf(id));
    // Its author earns by it again, also if they have deleted it since.
    giveBack(context, id);
    if (!isShown) return;
    makeCourseFindable(context, id);
    // An album may have lost its videos meanwhile.
    for (const album of [...albumsWith(db, id), ...(albumOf(db, id) ? [id] : [])]) renewAlbum(context, album);
    tellAuthor(context, id, {subject: '您的课程重新上架', text: `《${courseOf(db, id)!.subject}》`});
  },
};

/** Its buyers have lost it by mistake. What nobody has read since isn't given to them: they have their money. */
function giveBack(context: JobContext, id: number) {
  const {db} = context;
  const {PASS, WITHDRAWN} = AuditStatus;
  const isRead = ([PASS, WITHDRAWN] as number[]).includes(courseOf(db, id)?.auditStatus ?? WITHDRAWN);
  for (const {id: orderId, userId: to, name: order} of restoreSales(db, nameOf(id))) {
    if (!isRead) continue;
    db.run('UPDATE courseSale SET returnedAt = NULL WHERE orderId = ?', orderId);
    tell(context, 'orderMoved', {to, order, state: RESTORED, target: {page: 'courseDetails', data: {topicId: id}}});
  }
}

function tellAuthor(context: JobContext, id: number, words: {subject: string; text: string}) {
  const {db} = context;
  const tab = albumOf(db, id) ? 'albums' : 'video';
  notify(context, {to: courseOf(db, id)!.userId, ...words, target: {page: 'MyContribution', data: {tab}}});
}
