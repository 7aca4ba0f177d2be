/*
 * Keeps unsent reports in their own cache collection, opening the cache before each use; insert
 * and delete return at once and swallow failures.
 */
import {CacheDB} from './CacheDB.ts';
import type {Row} from './define.ts';
import {ERROR_LOG} from './definitions.ts';

export type ErrorReport = Row<typeof ERROR_LOG> & {_id?: number};

/** The reports that wait to be sent. */
export const ErrorLogDAO = {
  select: async () => (await errorLog()).find({}).toArray(),

  insert(reports: readonly ErrorReport[]) {
    void errorLog()
      .then(log => log.insertMany(reports))
      .catch(() => {});
  },

  delete(reports: readonly ErrorReport[]) {
    // The numbers are written into the SQL text, so reports without a whole _id are left out.
    const ids = reports.map(({_id}) => _id).filter(Number.isInteger);
    void errorLog()
      .then(log => log.delete(` _id in (${ids})`))
      .catch(() => {});
  },

  clear: async () => (await errorLog()).clear(),
};

async function errorLog() {
  await CacheDB.init();
  return CacheDB.collection(ERROR_LOG);
}
