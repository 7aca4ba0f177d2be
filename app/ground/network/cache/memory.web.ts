import type {Sqlite} from './driver.ts';

/**
 * Browsers give the database's file to one tab at a time, and only to pages that came over TLS or from this computer.
 * Elsewhere the lists live as long as the tab.
 */
export async function openInMemory(): Promise<Sqlite> {
  const {default: load} = await import('sql.js/dist/sql-wasm-inline.js');
  const {Database} = await load();
  const database = new Database();
  return {
    exec: async sql => database.exec(sql),
    run: async (sql, values) => database.run(sql, values),
    async all<T>(sql: string, values: (string | number | null)[]) {
      const statement = database.prepare(sql, values);
      const rows: T[] = [];
      while (statement.step()) rows.push(statement.getAsObject() as T);
      statement.free();
      return rows;
    },
    close: async () => database.close(),
    isTemporary: true,
  };
}
