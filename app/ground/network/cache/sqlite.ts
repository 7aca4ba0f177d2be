import {slot} from '../../shell/slot.ts';
import {openInMemory} from './memory';
import type {Sqlite} from './driver.ts';

/**
 * A page that the browser keeps for its back button holds the file, too. It gives the file up within this time after it was asked
 * to.
 */
const HANDOVER = 300;
/** On a busy computer the page before a reload takes longer to end. */
const ATTEMPTS = 4;

const driver = slot({
  async open(file: string): Promise<Sqlite> {
    if (!openInMemory) return openFile(file);
    for (let attempt = 1; ; attempt++) {
      try {
        return await openFile(file);
      } catch {
        if (attempt === ATTEMPTS) return openInMemory();
        await new Promise(resolve => setTimeout(resolve, HANDOVER));
      }
    }
  },
  async remove(file: string) {
    const {deleteDatabaseAsync} = await import('expo-sqlite');
    await deleteDatabaseAsync(file);
  },
});

/** Its code is large, in the browser above all: it is loaded when a database is first opened. */
async function openFile(file: string): Promise<Sqlite> {
  const {openDatabaseAsync} = await import('expo-sqlite');
  const database = await openDatabaseAsync(file);
  try {
    // The file is first touched by a statement: where another page still holds it, that one fails.
    await database.execAsync('BEGIN IMMEDIATE; COMMIT');
  } catch (error) {
    await database.closeAsync().catch(() => {});
    throw error;
  }
  return {
    exec: sql => database.execAsync(sql),
    run: async (sql, values) => void (await database.runAsync(sql, values)),
    all: (sql, values) => database.getAllAsync(sql, values),
    close: () => database.closeAsync(),
  };
}

export const sqlite = driver.use;
export const provideSqlite = driver.fill;
