import type {Database} from '../database.ts';

/*
 * No address leads to a closed file. The mark stands with the file itself, since the records that have closed it change and go. Whoever
 * shows such a picture again gives it another address (`FileStore.use`).
 */

/** For queries on `file`. */
export const IS_OPEN = 'NOT EXISTS (SELECT 1 FROM closedFile WHERE fileId = file.id)';

const FOR_GOOD = '';

/** Closes the files that these records show: until `openFiles` names the same cause, or for good. Something else may still close them then. */
export const closeFiles = (db: Database, records: readonly string[], cause = FOR_GOOD) =>
  db.run(
    'INSERT OR IGNORE INTO closedFile SELECT id, ? FROM file WHERE usedBy IN (SELECT value FROM json_each(?))',
    cause,
    JSON.stringify(records),
  );

/** Closes those of these files that nothing shows any more. */
export const closeGivenUp = (db: Database, ids: readonly number[]) =>
  db.run(
    `INSERT OR IGNORE INTO closedFile
     SELECT id, ? FROM file WHERE usedBy IS NULL AND id IN (SELECT value FROM json_each(?))`,
    FOR_GOOD,
    JSON.stringify(ids),
  );

export const openFiles = (db: Database, cause: string) => db.run('DELETE FROM closedFile WHERE cause = ?', cause);

/** The same for those alone that these records show. */
export const openFilesOf = (db: Database, records: readonly string[], cause: string) =>
  db.run(
    `DELETE FROM closedFile
     WHERE cause = ? AND fileId IN (SELECT id FROM file WHERE usedBy IN (SELECT value FROM json_each(?)))`,
    cause,
    JSON.stringify(records),
  );

/** Nothing will open any more what this has closed. */
export const keepClosed = (db: Database, cause: string) =>
  db.run('UPDATE OR REPLACE closedFile SET cause = ? WHERE cause = ?', FOR_GOOD, cause);
