import {mkdirSync} from 'node:fs';
import {dirname, join} from 'node:path';
import {DatabaseSync, type SQLInputValue, type StatementSync} from 'node:sqlite';

type Value = SQLInputValue | boolean | undefined;
type Row = Record<string, Value>;

/** The service's SQLite file. All calls are synchronous: one statement takes microseconds, and nothing can come between two of them. */
export class Database {
  private readonly file: DatabaseSync;
  private readonly prepared = new Map<string, StatementSync>();
  private depth = 0;
  /** Grows with every changed row: two equal readings mean that nothing was written between them. */
  changes = 0;

  constructor(path: string) {
    if (path !== ':memory:') mkdirSync(dirname(path), {recursive: true});
    this.file = new DatabaseSync(path);
    // With a write-ahead log a killed process loses nothing that it had committed, and reads don't wait for writes.
    this.file.exec(
      'PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON; PRAGMA busy_timeout = 5000',
    );
  }

  /** Runs the steps of a feature's tables that this file has not seen yet. Steps are only ever added at the end. */
  migrate(feature: string, steps: readonly string[]) {
    this.file.exec('CREATE TABLE IF NOT EXISTS migration (feature TEXT PRIMARY KEY, steps INTEGER NOT NULL) STRICT');
    const done = this.get<{steps: number}>('SELECT steps FROM migration WHERE feature = ?', feature)?.steps ?? 0;
    if (done >= steps.length) return;
    this.transaction(() => {
      for (const step of steps.slice(done)) this.file.exec(step);
      this.run('INSERT OR REPLACE INTO migration VALUES (?, ?)', feature, steps.length);
    });
  }

  get<T>(sql: string, ...values: Value[]) {
    return this.statement(sql).get(...values.map(bindable)) as T | undefined;
  }

  all<T>(sql: string, ...values: Value[]) {
    return this.statement(sql).all(...values.map(bindable)) as T[];
  }

  /** Answers how many rows changed. */
  run(sql: string, ...values: Value[]) {
    const changed = Number(this.statement(sql).run(...values.map(bindable)).changes);
    this.changes += changed;
    return changed;
  }

  /** Answers the new row's id. Table and column names come from our own code, never from a request. */
  insert(table: string, row: Row) {
    const columns = Object.keys(row).filter(column => row[column] !== undefined);
    const sql = `INSERT INTO ${table} (${columns}) VALUES (${columns.map(() => '?')})`;
    this.changes++;
    return Number(this.statement(sql).run(...columns.map(column => bindable(row[column]))).lastInsertRowid);
  }

  /** Changes the given columns of the row with this id. */
  update(table: string, id: number, changes: Row) {
    const columns = Object.keys(changes).filter(column => changes[column] !== undefined);
    if (!columns.length) return 0;
    return this.run(
      `UPDATE ${table} SET ${columns.map(column => `${column} = ?`)} WHERE id = ?`,
      ...columns.map(column => changes[column]),
      id,
    );
  }

  /** All or nothing. Inside another transaction it only undoes its own part. Work that waits would outlast it. */
  transaction<T>(work: () => T extends Promise<unknown> ? never : T): T {
    const nested = this.depth > 0;
    const name = `level${this.depth}`;
    this.statement(nested ? `SAVEPOINT ${name}` : 'BEGIN IMMEDIATE').run();
    this.depth++;
    try {
      const result = work();
      this.statement(nested ? `RELEASE ${name}` : 'COMMIT').run();
      return result;
    } catch (error) {
      // A full disk has ended the transaction already.
      if (this.file.isTransaction) this.file.exec(nested ? `ROLLBACK TO ${name}; RELEASE ${name}` : 'ROLLBACK');
      throw error;
    } finally {
      this.depth--;
    }
  }

  close() {
    this.file.close();
  }

  private statement(sql: string) {
    let statement = this.prepared.get(sql);
    if (!statement) this.prepared.set(sql, (statement = this.file.prepare(sql)));
    return statement;
  }
}

function bindable(value: Value): SQLInputValue {
  if (typeof value === 'boolean') return value ? 1 : 0;
  return value ?? null;
}

/**
 * Keeps a second service away from the same data: what one of them pushes would never reach the phones of the other. SQLite's
 * own lock ends with the process, however that ends. Returns how to give the folder back.
 */
export function lockFolder(folder: string) {
  mkdirSync(folder, {recursive: true});
  // A service that has just been told to stop may still be answering somebody.
  const lock = new DatabaseSync(join(folder, 'lock'), {timeout: 1000});
  lock.exec('BEGIN EXCLUSIVE');
  return () => lock.close();
}
