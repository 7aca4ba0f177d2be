import type {Database} from '../../ground/database.ts';
import {type Feature, forgetRows} from '../../ground/feature.ts';

export const VipType = {VIP: 0, SVIP: 1} as const;

export type Membership = {id: number; userId: number; type: 0 | 1; endTime: number};

/** Keeps who is a member, and until when. */
export const vip: Feature = {
  leave: forgetRows('vip', 'vipPurchase'),
  tables: [
    `CREATE TABLE vip (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    type INTEGER NOT NULL,
    endTime INTEGER NOT NULL,
    UNIQUE (userId, type)
  ) STRICT;

  CREATE TABLE vipPurchase (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    vipType INTEGER NOT NULL,
    buyType INTEGER NOT NULL,
    price INTEGER NOT NULL,
    at INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX vipPurchasesOfUser ON vipPurchase (userId, id)`,

    `ALTER TABLE vipPurchase ADD COLUMN remarks TEXT NOT NULL DEFAULT ''`,
  ],
};

export const memberships = (db: Database, userId: number) =>
  db.all<Membership>('SELECT * FROM vip WHERE userId = ? ORDER BY type', userId);
export const endOf = (db: Database, userId: number, type: Membership['type']) =>
  memberships(db, userId).find(row => row.type === type)?.endTime ?? 0;

/** The better kind counts first; the other one waits. */
export function vipInUse(db: Database, userId: number, now = Date.now()) {
  return memberships(db, userId)
    .filter(({endTime}) => endTime > now)
    .at(-1);
}
