import {openAction, whole} from '../../ground/action.ts';
import type {Feature} from '../../ground/feature.ts';

export const identity: Feature = {
  tables: [
    `CREATE TABLE identityChoice (
      id INTEGER PRIMARY KEY,
      userId INTEGER,
      device TEXT NOT NULL,
      identity INTEGER NOT NULL,
      at INTEGER NOT NULL
    ) STRICT`,
  ],
};

export const identityAction = {
  /** Somebody who has an account knows the app already. */
  getIdentity: openAction({}, (_, {userId}) => ({registered: userId !== undefined})),

  insertIdentityChoiceHistory: openAction({identity: whole()}, ({identity: chosen}, {db, userId, device}) => {
    db.insert('identityChoice', {userId, device, identity: chosen, at: Date.now()});
    return {};
  }),
};
