import {action, refuse, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';

const isMaster = (db: Database, userId: number) =>
  db.get('SELECT 1 FROM standing WHERE userId = ? AND masterLevel > 0', userId) !== undefined;

/** Masters say whether they take orders. */
export const applyForEnterAppAction = {
  getReceiveSwitchInfo: action({}, (_, {db, userId}) => {
    const chosen = db.get<{isOn: number}>('SELECT isOn FROM receiveSwitch WHERE userId = ?', userId);
    return {data: {canShowSwitch: isMaster(db, userId) ? 1 : 0, receiveSwitch: chosen?.isOn ?? -1}};
  }),

  setReceiveSwitch: action({receiveSwitch: whole()}, ({receiveSwitch}, {db, userId}) => {
    if (!isMaster(db, userId)) refuse('只有大师才能接单');
    db.run('INSERT OR REPLACE INTO receiveSwitch VALUES (?, ?)', userId, receiveSwitch === 1);
    return {};
  }),
};
