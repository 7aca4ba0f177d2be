import type {Database} from '../../ground/database.ts';

export type Proof = {userId: number; certName: string; certNo: string; at: number; reason: string; card: string};

/** The record that holds the photos of somebody's card. */
export const photosOf = (userId: number) => `realName ${userId}`;

export const proofOf = (db: Database, userId: number) =>
  db.get<Proof>('SELECT realName.*, opened(certNo) AS certNo FROM realName WHERE userId = ?', userId);
