import type {Database} from '../database.ts';

/** What the corner of somebody's picture says of them. That they are a certified master goes before their membership. */
export type Emblem = 'master' | 'svip' | 'vip';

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
