import {openAction, text, whole} from '../../ground/action.ts';
import {clearing} from '../../ground/clearing.ts';
import {DAY} from '../../ground/limits.ts';
import {type Feature, forgetRows} from '../../ground/feature.ts';

/** How often an entry of the quick test leads to a chart, and a chart to a question. */
export const quickTest: Feature = {
  tables: [
    `CREATE TABLE quickTestEvent (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      event TEXT NOT NULL,
      name TEXT NOT NULL,
      position INTEGER,
      userId INTEGER,
      device TEXT NOT NULL,
      at INTEGER NOT NULL
    ) STRICT`,
    'CREATE INDEX quickTestEventAge ON quickTestEvent (at)',
  ],
  routines: {clearQuickTestEvents: clearing('quickTestEvent', 'at', 90 * DAY)},
  leave: forgetRows('quickTestEvent'),
};

const counted = (event: string) =>
  openAction({name: text(100), position: whole().optional()}, ({name, position}, {db, userId, device}) => {
    db.insert('quickTestEvent', {event, name, position, userId, device, at: Date.now()});
    return {};
  });

export const shanCeStatistic = {
  clickEvent: counted('click'),
  createPaiPanEvent: counted('chart'),
  createOfferPaiPanEvent: counted('question'),
};
