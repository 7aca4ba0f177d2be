import type {Jobs} from './jobs.ts';
import {HOUR} from './limits.ts';

/** What the ground itself has to do again and again. */
export const housekeeping: Jobs = {
  routines: {
    // SQLite can't do it within a transaction.
    shortenLog: {every: 10_000, run: ({db}) => db.afterwards(() => db.shortenLog())},
    clearOutbox: {every: HOUR, run: ({outbox}) => outbox.forgetOld()},
  },
};
