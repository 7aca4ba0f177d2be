import {z} from 'zod';
import {json, openAction, text, whole} from '../action.ts';
import {type Feature, forgetRows} from '../feature.ts';

/** Anybody can send reports: the oldest make room. */
const MOST_REPORTS = 10_000;
/**
 * A phone that was away for long needs to send only its latest failures. If they were refused, it would send them all again at
 * each start.
 */
const MOST_AT_ONCE = 100;

export const errorLogFeature: Feature = {
  tables: [
    `CREATE TABLE errorReport (
      id INTEGER PRIMARY KEY AUTOINCREMENT,
      userId INTEGER,
      device TEXT NOT NULL,
      vision TEXT NOT NULL,
      title TEXT NOT NULL,
      desc TEXT NOT NULL,
      parameterJson TEXT NOT NULL,
      error TEXT NOT NULL,
      type INTEGER NOT NULL,
      date TEXT NOT NULL,
      at INTEGER NOT NULL
    ) STRICT`,
  ],
  leave: forgetRows('errorReport'),
};

const cut = (most: number) => text(1_000_000).transform(whole => whole.slice(0, most));

const report = z.object({
  /**
   * The user to whom it happened. It may be sent in a later run, before the login or by the next user, so no right depends on it.
   */
  userId: whole(0),
  vision: cut(100),
  title: cut(200),
  desc: cut(2000),
  parameterJson: cut(5000),
  error: cut(5000),
  type: whole(0),
  date: cut(30),
});

export const errorLog = {
  /** Failures that phones report, such as of a payment. */
  save: openAction({errorLogArr: json(z.array(report))}, ({errorLogArr}, {db, userId, device}) => {
    const at = Date.now();
    for (const row of errorLogArr.slice(-MOST_AT_ONCE))
      db.insert('errorReport', {...row, userId: row.userId || userId, device, at});
    db.run('DELETE FROM errorReport WHERE id <= (SELECT max(id) FROM errorReport) - ?', MOST_REPORTS);
    return {};
  }),
};
