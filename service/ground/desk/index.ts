import {clearing} from '../clearing.ts';
import {type Feature, forgetRows} from '../feature.ts';
import {DAY} from '../limits.ts';
import {eraseOf} from '../withheld.ts';
import {broughtPicture} from './pictures.ts';

export {heed} from './alarms.ts';
export {APP_PAGES, checkPage, listed} from './appPages.ts';
export {deskOf} from './desk.ts';
export type {Kinds} from './Kind.ts';
export {deskNews} from './news.ts';
export {holdsDeskKey, openDesk} from './openDesk.ts';
export {partsOf} from './partsOf.ts';
export {addressToAudit, mayAudit} from './passes.ts';
export {bringPicture, readPicture} from './pictures.ts';
export {orElse, whoIs} from './whoIs.ts';
export {eraseRecord, type Removal, removalOfWords, type Reportable} from './Removal.ts';
export {
  closeWithin,
  erase,
  ERASED,
  forgetWithheld,
  isErased,
  isWithheld,
  putBack,
  stands,
  REMOVED,
  withhold,
} from '../withheld.ts';

/** What the operator has decided about whom. */
export const desk: Feature = {
  tables: [
    `CREATE TABLE decision (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      -- What was decided on, by its number on the desk.
      kind TEXT NOT NULL,
      thing TEXT NOT NULL,
      userId INTEGER REFERENCES user,
      answer TEXT NOT NULL,
      note TEXT NOT NULL,
      at INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX decisionsOfUser ON decision (userId, id)`,
    `-- What the operator has taken away from readers, as it was before.
    CREATE TABLE withheld (
      name TEXT PRIMARY KEY,
      userId INTEGER NOT NULL REFERENCES user,
      taken TEXT NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX withheldOfUser ON withheld (userId)`,
    `-- What waits on the desk and tells of danger, by its number there.
    CREATE TABLE alarm (
      kind TEXT NOT NULL,
      thing TEXT NOT NULL,
      userId INTEGER REFERENCES user,
      -- What can't be told apart stands below.
      isClear INTEGER NOT NULL,
      reach TEXT NOT NULL,
      at INTEGER NOT NULL,
      PRIMARY KEY (kind, thing)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX alarmsOfUser ON alarm (userId)`,
    'CREATE TABLE broughtPicture (md5 TEXT PRIMARY KEY, ext TEXT NOT NULL, picture BLOB NOT NULL) STRICT',
    `-- Missing as long as it waits. The decision may be taken back.
    ALTER TABLE alarm ADD COLUMN settledAt INTEGER;
    CREATE INDEX settledAlarms ON alarm (settledAt)`,
  ],
  routes: (site, {db}) => site.broughtPictures('brought', md5 => broughtPicture(db, md5)),
  routines: {clearAlarms: clearing('alarm', 'settledAt', 30 * DAY)},
  leave(context) {
    eraseOf(context);
    forgetRows('decision', 'alarm')(context);
  },
};
