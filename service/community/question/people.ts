import type {Database} from '../../ground/database.ts';
import {type Emblem, emblemOf, levelOf, userOf} from '../../ground/account/index.ts';
import {DAY} from '../../ground/limits.ts';
import type {Scene} from './scene.ts';

const MONTH = 30 * DAY;
/** People who hide their name are still known by what they are to the question. */
const HIDDEN: Person = {id: 0, nickName: '求测人', name: '求测人', headPhotoSource: ''};

export type Person = {id: number; nickName: string; name: string; headPhotoSource: string; emblem?: Emblem};

/** The name under which the service's readings stand. */
export const READER: Person = {id: 1, nickName: '推演', name: '推演', headPhotoSource: ''};

/** Somebody as this viewer may know them. */
export function personOf({db, chart, hidesAsker}: Scene, id: number): Person {
  if (hidesAsker && id === chart.userId) return HIDDEN;
  if (id === READER.id) return READER;
  const user = userOf(db, id);
  const nickName = user?.nickName ?? '';
  return {id, nickName, name: nickName, headPhotoSource: user?.avatar ?? '', emblem: emblemOf(db, id)};
}

type MasterRow = {
  accuracyRate: number;
  bzAccuracyRate: number;
  masterLevel: number | null;
  isNewEnterState: number;
  createdAt: number;
};

/** How far an answer's author can be relied on. */
export function masterOf(db: Database, id: number) {
  const row = db.get<MasterRow>(
    'SELECT standing.*, createdAt FROM standing JOIN user ON user.id = userId WHERE userId = ?',
    id,
  )!;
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
