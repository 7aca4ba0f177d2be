import {slot} from '../../shell/slot.ts';
import {openInMemory} from './memory';

export type Value = string | number | null;

/** As much of SQLite as the cache needs. */
export type Sqlite = {
  exec(sql: string): Promise<void>;
  run(sql: string, values: Value[]): Promise<void>;
  all<T>(sql: string, values: Value[]): Promise<T[]>;
  close(): Promise<void>;
  /** Ends with the browser's tab, while another one may hold the file. */
  isTemporary?: boolean;
};

/** Its code is large, in the browser above all: it is loaded when a database is first opened. */
const driver = slot({
  async open(file: string): Promise<Sqlite> {
    const {openDatabaseAsync} = await import('expo-sqlite');
    try {
      const database = await openDatabaseAsync(file);
      return {
        exec: sql => database.execAsync(sql),
        run: async (sql, values) => void (await database.runAsync(sql, values)),
        all: (sql, values) => database.getAllAsync(sql, values),
        close: () => database.closeAsync(),
      };
    } catch (error) {
      if (openInMemory) return openInMemory();
      throw error;
    }
  },
  async remove(file: string) {
    const {deleteDatabaseAsync} = await import('expo-sqlite');
    await deleteDatabaseAsync(file);
  },
});

export const sqlite = driver.use;
export const provideSqlite = driver.fill;
