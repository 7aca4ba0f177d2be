import {openAction, text} from '../../ground/action.ts';
import type {Feature} from '../../ground/feature.ts';
import {HOUR} from '../../ground/limits.ts';

export const installs: Feature = {
  tables: [
    `-- Where each phone got the app from, so that the operator knows which shops are worth their effort.
    CREATE TABLE installation (device TEXT PRIMARY KEY, channel TEXT NOT NULL, at INTEGER NOT NULL) STRICT, WITHOUT ROWID`,
  ],
};

export const channelStatistic = {
  installNum: openAction(
    {channel: text(40)},
    ({channel}, {db, device}) => {
      if (device) db.run('INSERT OR IGNORE INTO installation VALUES (?, ?, ?)', device, channel, Date.now());
      return {};
    },
    {most: 60, span: HOUR},
  ),
};
