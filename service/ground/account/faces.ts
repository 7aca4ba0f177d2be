import type {Database} from '../database.ts';

/** The sign in the corner of somebody's picture. A certified master is shown as one before their membership. */
export type Emblem = 'master' | 'svip' | 'vip';

/** What every record that names somebody shows of them. */
export type Face = {nickName: string; avatar: string; gender: number | null; emblem: Emblem | undefined};

type Row = Omit<Face, 'emblem'> & {id: number; masterLevel: number | null; vip: number | null};

const NOBODY: Face = {nickName: '', avatar: '', gender: null, emblem: undefined};

/** The faces of all people in a list: `const faces = facesOf(db, ids)`, then `faces(id)` for each row. */
export function facesOf(db: Database, ids: readonly (number | null)[]) {
  const rows = db.each<Row>(
    'id',
    `SELECT id, nickName, avatar, gender, masterLevel,
       (SELECT max(type) FROM vip WHERE vip.userId = user.id AND endTime > ?2) AS vip
     FROM user LEFT JOIN standing ON standing.userId = id WHERE id IN (SELECT value FROM json_each(?1))`,
    ids,
    Date.now(),
  );
  return (id: number | null): Face => {
    const [row] = rows(id);
    if (!row) return NOBODY;
    const {nickName, avatar, gender} = row;
    return {nickName, avatar, gender, emblem: emblemOf(row)};
  };
}

/** The same for a page whose parts each name people: nobody is asked for twice. */
export function rememberFaces(db: Database) {
  const known = new Map<number | null, Face>();
  return (ids: readonly (number | null)[]) => {
    const others = ids.filter(id => !known.has(id));
    const faces = facesOf(db, others);
    for (const id of others) known.set(id, faces(id));
    return (id: number | null) => known.get(id)!;
  };
}

export const faceOf = (db: Database, id: number | null) => facesOf(db, [id])(id);

function emblemOf({masterLevel, vip}: Row): Emblem | undefined {
  if (masterLevel) return 'master';
  return vip === null ? undefined : vip ? 'svip' : 'vip';
}
