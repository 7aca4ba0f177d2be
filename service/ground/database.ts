import {createHmac} from 'node:crypto';
import {chmodSync, closeSync, existsSync, fsyncSync, mkdirSync, openSync, statSync} from 'node:fs';
import {dirname, join} from 'node:path';
import {DatabaseSync, type SQLInputValue, type SQLOutputValue, type StatementSync} from 'node:sqlite';
import {LostDatabase, ownKey, WrongKey} from './ownKey.ts';
import {sealing} from './sealing.ts';

/** Kilobytes. SQLite's own two megabytes would have each busy list read from the file again. */
const CACHE = 64 * 1024;

const LONG_LOG = 16 * 1024 * 1024;

type Value = SQLInputValue | boolean | undefined;
type Id = number | string | null;
type Row = Record<string, Value>;

/**
 * The service's SQLite file. All calls are synchronous: a statement takes microseconds, and nothing can come between two of them.
 *
 * Queries can call three functions of our own. `sealed(?)` encrypts a secret, such as the number of a bank card, and
 * `opened(column)` reads it again. `keyedDigest(?)` only recognises a value, such as the phone number of somebody who has left.
 * Their key lies beside the database, so nobody can try out all numbers on a copy of the file.
 */
export class Database {
  private readonly file: DatabaseSync;
  private readonly prepared = new Map<string, StatementSync>();
  private readonly queries = new Map<string, Query>();
  private depth = 0;
  private readonly log: string | undefined;
  private logHandle: number | undefined;
  private mustLast = false;
  private due: (() => void)[] = [];
  private toUndo: (() => void)[] = [];
  /** Somebody was reading when the log should have been emptied. */
  private holdsDeleted = false;
  /** Grows with every changed row: two equal readings mean that nothing was written between them. */
  changes = 0;
  /** Grows with every attempt at a change, also where nothing was left to change. */
  writes = 0;

  /** Another process writes, and this one only reads. */
  readonly isReader: boolean;

  constructor(path: string, isReader = false) {
    this.isReader = isReader;
    const keyFile = path === ':memory:' ? undefined : `${path}.key`;
    if (keyFile && existsSync(keyFile) && !existsSync(path)) throw new LostDatabase(path, keyFile);
    if (keyFile) makePrivate(path);
    // Before anything is written: a database without its key would never get one again.
    const key = ownKey(keyFile, !keyFile || statSync(path).size === 0);
    this.file = new DatabaseSync(path, {readOnly: isReader});
    this.log = path === ':memory:' ? undefined : `${path}-wal`;
    // With a write-ahead log a killed process loses nothing that it had committed, and reads don't wait for writes.
    this.file.exec(
      `PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON; PRAGMA busy_timeout = 5000;
       PRAGMA secure_delete = ON; PRAGMA cache_size = ${-CACHE}`,
    );
    this.file.function('keyedDigest', {deterministic: true}, text =>
      createHmac('sha256', key).update(String(text)).digest('base64url'),
    );
    const {seal, open} = sealing(key);
    this.file.function('sealed', text => seal(String(text)));
    this.file.function('opened', {deterministic: true}, text => open(String(text)));
    if (keyFile && !isReader) this.checkKey(keyFile);
  }

  /** A key that came from another backup would seal what is new, and open nothing that is old. */
  private checkKey(keyFile: string) {
    this.file.exec('CREATE TABLE IF NOT EXISTS keyMark (digest TEXT NOT NULL) STRICT');
    const mark = this.get<{isOurs: number}>("SELECT digest = keyedDigest('') AS isOurs FROM keyMark");
    if (!mark) {
      this.run("INSERT INTO keyMark VALUES (keyedDigest(''))");
      // Since this mark exists, deleted rows leave the file. Rows that earlier versions have deleted go now.
      this.file.exec('VACUUM');
    }
    if (mark?.isOurs !== 0) return;
    this.close();
    throw new WrongKey(keyFile);
  }

  /** Statements that may change the tables themselves. */
  script(sql: string) {
    this.file.exec(sql);
    // They know the columns of the tables as these were.
    this.queries.clear();
  }

  get<T>(sql: string, ...values: Value[]) {
    const {statement, toRow} = this.query(sql);
    const cells = statement.get(...values.map(bindable)) as Cells | undefined;
    return cells && (toRow(cells) as T);
  }

  all<T>(sql: string, ...values: Value[]) {
    const {statement, toRow} = this.query(sql);
    return (statement.all(...values.map(bindable)) as unknown as Cells[]).map(toRow) as T[];
  }

  /**
   * What belongs to each of many things, with one query for them all: a list that asks for every row of its own asks a hundred
   * times. The ids are the query's first value, and the column `by` tells whose a row is.
   * ```ts
   * const votes = db.each<Vote>('postId', 'SELECT * FROM forumVote WHERE postId IN (SELECT value FROM json_each(?))', ids);
   * rows.map(({id}) => ({id, votes: votes(id).length}))
   * ```
   * An id that wasn't among them is a mistake: it would look as if nothing belonged to it.
   */
  each<T extends object>(by: keyof T, sql: string, ids: readonly Id[], ...values: Value[]) {
    const asked = new Set(ids);
    const rows = asked.size ? this.all<T>(sql, JSON.stringify([...asked]), ...values) : [];
    const sorted = Map.groupBy(rows, row => row[by] as Id);
    return (id: Id) => {
      if (!asked.has(id)) throw new Error(`Nobody has asked for ${id}: ${sql}`);
      return sorted.get(id) ?? [];
    };
  }

  /** Like `all`, for statements that are written anew for each question: kept ones would fill the memory. */
  allOnce<T>(sql: string, ...values: Value[]) {
    return this.file.prepare(sql).all(...values.map(bindable)) as T[];
  }

  /** Answers how many rows changed. */
  run(sql: string, ...values: Value[]) {
    this.writes++;
    const changed = Number(this.statement(sql).run(...values.map(bindable)).changes);
    this.changes += changed;
    return changed;
  }

  /** Answers the new row's id. Table and column names come from our own code, never from a request. */
  insert(table: string, row: Row) {
    const columns = Object.keys(row).filter(column => row[column] !== undefined);
    const sql = `INSERT INTO ${table} (${columns}) VALUES (${columns.map(() => '?')})`;
    this.writes++;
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

  /**
   * All or nothing. Inside another transaction it only undoes its own part. Work that waits would outlast it.
   *
   * Work that only reads locks nobody out, and nobody locks it out. The lock comes with the first change; where another
   * program has changed something since the work began, that fails, and the work starts over.
   */
  transaction<T>(work: () => T extends Promise<unknown> ? never : T): T {
    if (this.depth) {
      const level = `level${this.depth}`;
      return this.unit(`SAVEPOINT ${level}`, `RELEASE ${level}`, `ROLLBACK TO ${level}; RELEASE ${level}`, work);
    }
    const result = this.outermost(work);
    this.due.splice(0).forEach(each => each());
    return result;
  }

  /** Does something, answers what came of it, and undoes it. */
  rehearse<T>(work: () => T extends Promise<unknown> ? never : T): T {
    const undo = new Error('only a rehearsal');
    let result: T;
    try {
      this.transaction(() => {
        result = work();
        throw undo;
      });
    } catch (error) {
      if (error !== undo) throw error;
    }
    return result!;
  }

  /** Runs `work` once the transaction under way has succeeded: nobody should hear of what is undone. */
  afterwards(work: () => void) {
    if (this.depth) this.due.push(work);
    else work();
  }

  /** Runs `work` if the transaction under way is undone, to take back what was done beside the database. */
  ifUndone(work: () => void) {
    if (this.depth) this.toUndo.push(work);
  }

  /**
   * Lets the transaction under way outlast a power cut once it has succeeded. It costs a wait for the disk, which only money is
   * worth: everything else that is lost can be asked for again.
   */
  makeLasting() {
    this.mustLast = true;
  }

  /**
   * Many who read at once keep the log from beginning anew: it would grow for ever, and slow them down. Waits for them no longer than
   * nobody notices, and tries again another time.
   */
  shortenLog() {
    if (!this.log || (!this.holdsDeleted && statSync(this.log).size < LONG_LOG)) return;
    this.file.exec('PRAGMA busy_timeout = 20');
    this.emptyLog();
    this.file.exec('PRAGMA busy_timeout = 5000');
  }

  /** Deleted rows are gone from the database's pages, but its log holds them as they were before. */
  emptyLog() {
    this.holdsDeleted = this.get<{busy: number}>('PRAGMA wal_checkpoint(TRUNCATE)')?.busy === 1;
  }

  close() {
    if (this.logHandle !== undefined) closeSync(this.logHandle);
    this.file.close();
  }

  private outermost<T>(work: () => T) {
    try {
      return this.unit('BEGIN', 'COMMIT', 'ROLLBACK', work);
    } catch (error) {
      if (!isBusy(error)) throw error;
      // Waits for its turn, and nobody can come between any more.
      return this.unit('BEGIN IMMEDIATE', 'COMMIT', 'ROLLBACK', work);
    }
  }

  private unit<T>(begin: string, keep: string, undo: string, work: () => T) {
    this.statement(begin).run();
    this.depth++;
    const [due, toUndo] = [this.due.length, this.toUndo.length];
    try {
      const result = work();
      this.statement(keep).run();
      if (this.depth === 1 && this.mustLast) this.writeThrough();
      return result;
    } catch (error) {
      // A full disk has ended the transaction already.
      if (this.file.isTransaction) this.file.exec(undo);
      this.due.length = due;
      this.toUndo.splice(toUndo).forEach(each => each());
      throw error;
    } finally {
      if (--this.depth === 0) {
        this.mustLast = false;
        this.toUndo.length = 0;
      }
    }
  }

  private writeThrough() {
    if (!this.log) return;
    this.logHandle ??= openSync(this.log, 'r+');
    fsyncSync(this.logHandle);
  }

  private query(sql: string) {
    let query = this.queries.get(sql);
    if (!query) this.queries.set(sql, (query = queryOf(this.file.prepare(withOnePlan(sql)))));
    return query;
  }

  private statement(sql: string) {
    let statement = this.prepared.get(sql);
    if (!statement) this.prepared.set(sql, (statement = this.file.prepare(sql)));
    return statement;
  }
}

/**
 * SQLite plans a query anew whenever another value is bound to a bare `LIMIT ?`, which takes longer than most queries do. It doesn't
 * look into a sum.
 */
const withOnePlan = (sql: string) => sql.replace(/\bLIMIT (\?\d*)/g, 'LIMIT ($1 + 0)');

type Cells = SQLOutputValue[];
type Query = {statement: StatementSync; toRow(cells: Cells): object};

/** SQLite hands over records of a kind that is slow to make and to read: it takes a tenth of a busy service's time. */
function queryOf(statement: StatementSync): Query {
  statement.setReturnArrays(true);
  const names = statement.columns().map(({name}) => name);
  return {
    statement,
    toRow(cells) {
      const row: Record<string, SQLOutputValue> = {};
      for (let column = 0; column < names.length; column++) row[names[column]] = cells[column];
      return row;
    },
  };
}

/** SQLite's number for a lock that somebody else holds; its finer numbers add a multiple of 256. */
const isBusy = (error: unknown) => ((error as {errcode?: number}).errcode ?? 0) % 256 === 5;

/** Keeps people's questions private. SQLite gives the two files beside this one the same rights when it makes them. */
function makePrivate(path: string) {
  mkdirSync(dirname(path), {recursive: true});
  closeSync(openSync(path, 'a', 0o600));
  for (const file of [path, `${path}-wal`, `${path}-shm`]) if (existsSync(file)) chmodSync(file, 0o600);
}

function bindable(value: Value): SQLInputValue {
  if (typeof value === 'boolean') return value ? 1 : 0;
  return value ?? null;
}

/** Beside the database, while a new version brings it up to date: how far that has come. */
export const UPDATE_UNDER_WAY = 'updating';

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
