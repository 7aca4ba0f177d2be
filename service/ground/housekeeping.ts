import type {Jobs} from './jobs.ts';
import {HOUR} from './limits.ts';

/** What the ground itself has to do again and again. */
export const housekeeping: Jobs = {
  routines: {
    shortenLog: {every: 10_000, run: ({db}) => db.shortenLog()},
    clearOutbox: {every: HOUR, run: ({outbox}) => outbox.forgetOld()},
  },
};
