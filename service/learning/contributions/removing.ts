import type {Context} from '../../ground/action.ts';
import {addressOf} from '../../ground/files/index.ts';
import {forgetWithheld} from '../../ground/desk/index.ts';
import {unschedule} from '../../ground/jobs.ts';
import {AuditStatus, coverOf, removeCourse} from '../courses/index.ts';
import {renewAlbum} from './albumLessons.ts';
import {awaitedOf, stopAwaiting} from './contribution.ts';

type Kept = Pick<Context, 'db' | 'files'>;

/** Takes a course or an album out of everything. People who have paid for it, or for an album that holds it, keep it. */
export function forgetCourse(context: Kept, id: number) {
  const {db, files} = context;
  unschedule(db, 'publishCourse', id);
  // Else the desk would publish it again.
  forgetWithheld(db, `course ${id}`);
  const albums = db.all<{albumId: number; isSold: number}>(
    `SELECT albumId, EXISTS (SELECT 1 FROM courseSale WHERE courseId = albumId) AS isSold FROM albumVideo WHERE courseId = ?`,
    id,
  );
  const isSold = db.get('SELECT 1 FROM courseSale WHERE courseId = ?', id) || albums.some(album => album.isSold);
  if (isSold) keepForBuyers(context, id);
  // Albums are sold without it from now on.
  for (const {albumId, isSold} of albums) {
    if (!isSold) db.run('DELETE FROM albumVideo WHERE albumId = ? AND courseId = ?', albumId, id);
    renewAlbum(context, albumId);
  }
  // Films that were meant for it stand alone.
  db.run('UPDATE contribution SET albumId = NULL WHERE albumId = ?', id);
  if (isSold) return;
  db.run('DELETE FROM albumVideo WHERE albumId = ?', id);
  db.run('DELETE FROM album WHERE courseId = ?', id);
  stopAwaiting(context, awaitedOf(db, id));
  db.run('DELETE FROM contribution WHERE courseId = ?', id);
  files.release(coverOf(id));
  removeCourse(context, id);
}

/** They find its cover under another address than all who have seen it in the gallery. */
function keepForBuyers({db, files}: Kept, id: number) {
  db.update('course', id, {auditStatus: AuditStatus.WITHDRAWN});
  for (const {id: seen, userId} of files.usedBy(coverOf(id))) {
    const [own] = files.show(userId, [files.copy(userId, seen)], coverOf(id));
    db.update('course', id, {cover: addressOf(own)});
  }
}
