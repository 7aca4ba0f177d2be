import {dayOf} from './beijing.ts';
import type {JobContext} from './jobs.ts';
import {HOUR} from './limits.ts';

const MOST = 500;

/**
 * A routine that takes out rows which nobody needs any more. `column` tells their time, as a day or in milliseconds, and begins an
 * index. What is kept how long stands in ARCHITECTURE.md.
 */
export const clearing = (table: string, column: string, age: number, condition = 'TRUE') => ({
  every: HOUR,
  run({db}: JobContext) {
    const key = db
      .all<{name: string}>('SELECT name FROM pragma_table_info(?) WHERE pk ORDER BY pk', table)
      .map(({name}) => name);
    const limit = Date.now() - age;
    const gone = db.run(
      `DELETE FROM ${table} WHERE (${key}) IN (SELECT ${key} FROM ${table} WHERE ${column} < ? AND ${condition} LIMIT ${MOST})`,
      column === 'day' ? dayOf(limit) : limit,
    );
    return gone === MOST;
  },
});
