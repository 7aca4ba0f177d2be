import {refuse, type UserContext} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';

/** By this code phones know that there are two texts to choose from. */
const CHANGED = 409;

type Revision = {at: number; device: string};

const latestOf = (db: Database, topicId: number) =>
  db.get<Revision>('SELECT at, device FROM topicRevision WHERE topicId = ?', topicId);

/** Names the text as it stands. A phone that changes it says which one it had opened. 0 for one that nobody has changed. */
export const revisionOf = (db: Database, topicId: number) => latestOf(db, topicId)?.at ?? 0;

/**
 * Takes note of a changed text, unless another device has changed it since this one opened it: then its author has to choose. A
 * device may always replace what it has sent itself, since it may have missed the answer.
 */
export function revise({db, userId, device}: UserContext, topicId: number, opened: number) {
  const latest = latestOf(db, topicId);
  if (latest && latest.at !== opened && latest.device !== device)
    refuse('这篇文章在另一台设备上改过', {code: CHANGED, data: {topicId}});
  const at = Math.max(Date.now(), (latest?.at ?? 0) + 1);
  db.run('REPLACE INTO topicRevision (topicId, userId, at, device) VALUES (?, ?, ?, ?)', topicId, userId, at, device);
  return at;
}

export const forgetRevision = (db: Database, topicId: number) =>
  db.run('DELETE FROM topicRevision WHERE topicId = ?', topicId);
