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
  if ((heldLevel(db, userId) ?? 0) >= level) return;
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

/** The exam was marked wrongly: they never had this level. */
export function demote(db: Database, userId: number, level: number) {
  db.run('UPDATE standing SET masterLevel = ?1 - 1 WHERE userId = ?2 AND masterLevel = ?1', level, userId);
  db.run('DELETE FROM certificate WHERE userId = ? AND level = ?', userId, level);
  db.run('DELETE FROM promotionTip WHERE userId = ?', userId);
}
