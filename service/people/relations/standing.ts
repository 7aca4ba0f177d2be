import type {Database} from '../../ground/database.ts';

export const follows = (db: Database, userId: number, followedId: number) =>
  db.get('SELECT 1 FROM attention WHERE userId = ? AND followedId = ?', userId, followedId) !== undefined;

export const hasBlocked = (db: Database, userId: number, blackId: number) =>
  db.get('SELECT 1 FROM blacklist WHERE userId = ? AND blackId = ?', userId, blackId) !== undefined;

/** Whether `userId` may write to `toUserId`, who may have blocked them. */
export const mayWriteTo = (db: Database, userId: number, toUserId: number) => !hasBlocked(db, toUserId, userId);
