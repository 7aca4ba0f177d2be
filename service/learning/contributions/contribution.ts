import {type Context, refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Course} from '../courses/index.ts';

export type Contribution = {
  courseId: number;
  userId: number;
  key: string | null;
  isOriginal: number;
  publishAt: number | null;
  albumId: number | null;
  submittedAt: number;
  settledAt: number | null;
  reason: string;
};

export type Awaited = {
  id: number;
  courseId: number;
  place: number;
  type: 'video' | 'pdf';
  name: string;
  size: number;
  fileId: number | null;
};

type Author = {db: Database; userId: number};

/** A course of the caller's own. */
export function ownCourse({db, userId}: Author, id: number) {
  const course = db.get<Course>('SELECT * FROM course WHERE id = ? AND userId = ?', id, userId);
  return course ?? refuse('没有找到这个投稿');
}

export const contributionOf = (db: Database, courseId: number) =>
  db.get<Contribution>('SELECT * FROM contribution WHERE courseId = ?', courseId);

export const awaitedOf = (db: Database, courseId: number) =>
  db.all<Awaited>('SELECT * FROM awaitedFile WHERE courseId = ? ORDER BY place, type DESC', courseId);

export const usedBy = ({id}: Pick<Awaited, 'id'>) => `awaited ${id}`;

/** Lets go of what has come already, too: it would take up its author's room for nothing. */
export function stopAwaiting({db, files}: Pick<Context, 'db' | 'files'>, awaited: readonly Awaited[]) {
  for (const each of awaited) {
    files.release(usedBy(each));
    db.run('DELETE FROM awaitedFile WHERE id = ?', each.id);
  }
}
