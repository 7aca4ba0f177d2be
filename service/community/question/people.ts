import type {Database} from '../../ground/database.ts';
import {type Emblem, levelOf} from '../../ground/account/index.ts';
import {DAY} from '../../ground/limits.ts';
import type {Scene} from './scene.ts';

const MONTH = 30 * DAY;
/** Askers who hide their name are called 求测人. */
const HIDDEN: Person = {id: 0, nickName: '求测人', name: '求测人', headPhotoSource: ''};

export type Person = {id: number; nickName: string; name: string; headPhotoSource: string; emblem?: Emblem};

/** The name under which the service's readings stand. */
export const READER: Person = {id: 1, nickName: '推演', name: '推演', headPhotoSource: ''};

/** Each of these people as this viewer may know them: `const who = peopleOf(scene, ids)`, then `who(id)`. */
export function peopleOf({chart, hidesAsker, faces}: Scene, ids: readonly number[]) {
  const faceOf = faces(ids);
  return (id: number): Person => {
    if (hidesAsker && id === chart.userId) return HIDDEN;
    if (id === READER.id) return READER;
    const {nickName, avatar, emblem} = faceOf(id);
    return {id, nickName, name: nickName, headPhotoSource: avatar, emblem};
  };
}
export type Who = ReturnType<typeof peopleOf>;

export const personOf = (scene: Scene, id: number) => peopleOf(scene, [id])(id);

type MasterRow = {
  userId: number;
  accuracyRate: number;
  bzAccuracyRate: number;
  masterLevel: number | null;
  isNewEnterState: number;
  createdAt: number;
};

/** How far the authors of answers can be relied on. */
export function mastersOf(db: Database, ids: readonly number[]) {
  const rows = db.each<MasterRow>(
    'userId',
    `SELECT standing.*, createdAt FROM standing JOIN user ON user.id = userId
     WHERE userId IN (SELECT value FROM json_each(?))`,
    ids,
  );
  return (id: number) => masterOf(rows(id)[0]);
}

function masterOf(row: MasterRow) {
  const {accuracyRate, bzAccuracyRate, masterLevel, isNewEnterState} = row;
  return {
    zyData: {
      identityLabelInfo: `${accuracyRate.toFixed(1)}%`,
      accuracyRate,
      bzAccuracyRate,
      levels: {masterLevel: levelOf(masterLevel)},
    },
    isNewEnterState,
    isNewUser: row.createdAt > Date.now() - MONTH,
  };
}
