import {openAction, whole} from '../../ground/action.ts';
import {clearing} from '../../ground/clearing.ts';
import {DAY} from '../../ground/limits.ts';
import type {Database} from '../../ground/database.ts';
import {type Feature, forgetRows} from '../../ground/feature.ts';

export const identity: Feature = {
  tables: [
    `CREATE TABLE identityChoice (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      userId INTEGER,
      device TEXT NOT NULL,
      identity INTEGER NOT NULL,
      at INTEGER NOT NULL
    ) STRICT`,
    'CREATE INDEX identityChoiceAge ON identityChoice (at)',
  ],
  routines: {clearIdentityChoices: clearing('identityChoice', 'at', 90 * DAY)},
  leave: forgetRows('identityChoice'),
};

/** Somebody who has an account knows the app already, also where they have logged out. */
const isRegistered = (db: Database, userId: number | undefined, device: string) =>
  userId !== undefined || (device !== '' && db.get('SELECT 1 FROM knownDevice WHERE device = ?', device) !== undefined);

export const identityAction = {
  getIdentity: openAction({}, (_, {db, userId, device}) => ({registered: isRegistered(db, userId, device)})),

  insertIdentityChoiceHistory: openAction({identity: whole()}, ({identity: chosen}, {db, userId, device}) => {
    db.insert('identityChoice', {userId, device, identity: chosen, at: Date.now()});
    return {registered: isRegistered(db, userId, device)};
  }),
};
