import type {Teller} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {notify} from '../../ground/messages/index.ts';
import {levelOf} from '../../ground/account/index.ts';
import {certificateOf, heldLevel} from './certificates.ts';

/**
 * Raises a master who has passed a level's exam. Nothing but this and `demote` changes a level, and what masters may take on follows
 * from it (`standing`).
 */
export function promote(context: Teller, userId: number, level: number) {
  const {db} = context;
  const before = heldLevel(db, userId) ?? 0;
  // A certificate that was withdrawn by mistake is valid again under its number, whatever its holder has reached since.
  db.run('UPDATE certificate SET isWithdrawn = 0 WHERE userId = ? AND level = ?', userId, level);
  if (before >= level) return;
  // It tells which level comes back if the exam turns out to have been marked wrongly.
  if (before) certificateOf(db, userId, before);
  db.run('UPDATE standing SET masterLevel = ? WHERE userId = ?', level, userId);
  certificateOf(db, userId, level);
  db.run('INSERT OR REPLACE INTO promotionTip VALUES (?, ?)', userId, Date.now());
  notify(context, {
    to: userId,
    subject: `恭喜您成为${levelOf(level)!.levelName}`,
    text: '证书已经备好，新的权益从现在起生效。',
    target: {page: 'certificatePage', data: {level}},
  });
}

/** The exam was marked wrongly: the level held before comes back. */
export function demote(db: Database, userId: number, level: number) {
  db.run('UPDATE certificate SET isWithdrawn = 1 WHERE userId = ? AND level = ?', userId, level);
  db.run(
    `UPDATE standing SET masterLevel =
       coalesce((SELECT max(level) FROM certificate WHERE userId = ?2 AND level < ?1 AND isWithdrawn = 0), 1)
     WHERE userId = ?2 AND masterLevel = ?1`,
    level,
    userId,
  );
  db.run('DELETE FROM promotionTip WHERE userId = ?', userId);
}
