import type {Table} from './Table.ts';
import {TABLE} from './weights.ts';

/** What has been learned, and how to wait for it. Browsers have a twin: to them it comes behind the app, as it is half as long. */
export const present: {readonly table: Table | undefined; fetch: () => Promise<void>} = {
  // Phones read it when the first question is understood.
  get table() {
    return TABLE;
  },
  fetch: async () => {},
};
