import type {Database} from '../database.ts';

/** The sign in the corner of somebody's picture. A certified master is shown as one before their membership. */
export type Emblem = 'master' | 'svip' | 'vip';

/** What stands on somebody's picture: certified master or member. Each record that names a person brings it along. */
export function emblemOf(db: Database, userId: number | null): Emblem | undefined {
  const known = db.get<{masterLevel: number | null; type: number | null}>(
    `SELECT masterLevel, (SELECT max(type) FROM vip WHERE vip.userId = standing.userId AND endTime > ?) AS type
     FROM standing WHERE userId = ?`,
    Date.now(),
    userId,
  );
  if (known?.masterLevel) return 'master';
  return known?.type == null ? undefined : known.type ? 'svip' : 'vip';
}
