/*
 * Builds SQL statements for one cache table from its definition and runs them on the database it
 * is given. Conditions pass through where and changes through assignments; both check column names
 * against the definition and return the text together with the values to bind, in the order of
 * their question marks. Queries and changes given as strings go into the statement as they stand,
 * so they must hold nothing from outside. The table is made at first use: each statement on its
 * rows waits for ready, which shares one creation among all callers.
 */
import type {Definition, Row} from './define.ts';
import type {Sqlite, Value} from './driver.ts';

type Scalar = string | number | boolean | null | undefined;
type Test = {$lt: Scalar} | {$ne: Scalar} | {$in: readonly Scalar[]} | {$nin: readonly Scalar[]};
type Condition<C extends string> = {[Column in C | '_id']?: Scalar | Test};
type Columns<D extends Definition> = keyof D['collection'] & string;

/** A record of values that must all be equal, a list of conditions, or a condition in SQL that holds nothing from outside. */
type Query<D extends Definition> =
  {[Column in Columns<D> | '_id']?: Scalar} | {$and: readonly Condition<Columns<D>>[]} | string;
type Change<D extends Definition> = {$set: {[Column in Columns<D>]?: Scalar | {$inc: number}}} | string;

type Sql = {text: string; values: Value[]};

/** One table of the cache. */
export class Collection<D extends Definition = Definition> {
  private readonly database: Sqlite;
  private readonly definition: D;
  /**
   * The creation under way or done; undefined before the first use, after a failure and after
   * drop.
   */
  private table: Promise<void> | undefined;

  constructor(database: Sqlite, definition: D) {
    this.database = database;
    this.definition = definition;
  }

  find(query: Query<D>) {
    let order: {[Column in Columns<D> | '_id']?: 'ASC' | 'DESC'} = {};
    // SQLite reads a negative LIMIT as no limit, which lets OFFSET stand in each statement.
    let rows = -1;
    let offset = 0;
    // Nothing is read until toArray; the other methods change this one cursor, and a second sort
    // replaces the first.
    const cursor = {
      sort: (columns: typeof order) => {
        order = columns;
        return cursor;
      },
      skip: (count: number) => {
        offset = count;
        return cursor;
      },
      limit: (count: number) => {
        rows = count;
        return cursor;
      },
      toArray: async () => {
        const {text, values} = this.where(query);
        const sorted = Object.entries(order).map(
          ([name, way]) => `${this.column(name)} ${way === 'DESC' ? way : 'ASC'}`,
        );
        const sql = `SELECT * FROM ${this.name}${text}${sorted.length ? ` ORDER BY ${sorted}` : ''} LIMIT ? OFFSET ?`;
        await this.ready();
        return this.database.all<Row<D> & {_id: number}>(sql, [...values, rows, offset]);
      },
    };
    return cursor;
  }

  insertOne(row: Row<D>) {
    return this.insertMany([row]);
  }

  /** All or none. */
  async insertMany(rows: readonly Row<D>[]) {
    const columns = Object.keys(this.definition.collection);
    const taken = columns.map(column => `json_extract(value, '$."${column}"')`);
    const {maxSize} = this.definition;
    await this.ready();
    // All rows travel as one JSON parameter, so a single statement writes them and a failure
    // leaves none behind. Properties that the definition lacks are ignored, and missing ones
    // become null. A row that breaks the unique index replaces the old one and gets a new _id,
    // which makes it the newest.
    await this.database.run(
      `INSERT OR REPLACE INTO ${this.name} (${columns.map(quoted)}) SELECT ${taken} FROM json_each(?)`,
      [JSON.stringify(rows)],
    );
    // Counts by _id and not by rows: with maxSize 2 and a highest _id of 3, those up to 1 go. Gaps
    // left by deleted or replaced rows count too, so fewer than maxSize may remain.
    await this.database.run(`DELETE FROM ${this.name} WHERE _id <= (SELECT max(_id) FROM ${this.name}) - ?`, [maxSize]);
  }

  async update(query: Query<D>, change: Change<D>) {
    const {text, values} = this.where(query);
    const set = this.assignments(change);
    await this.ready();
    // The question marks of SET come before those of WHERE, and the values must follow the same
    // order.
    await this.database.run(`UPDATE ${this.name} SET ${set.text}${text}`, [...set.values, ...values]);
  }

  async delete(query: Query<D>) {
    const {text, values} = this.where(query);
    await this.ready();
    await this.database.run(`DELETE FROM ${this.name}${text}`, values);
  }

  clear() {
    return this.delete({});
  }

  /** The table goes too, so that the next use makes it with the columns that the definition has by then. */
  async drop() {
    // A creation still running could otherwise bring the table back after the drop. Whether it
    // failed doesn't matter here.
    await this.table?.catch(() => {});
    this.table = undefined;
    await dropTable(this.database, this.definition.name);
  }

  private get name() {
    return quoted(this.definition.name);
  }

  private ready() {
    this.table ??= this.create().catch(error => {
      // Forgetting the failed attempt lets the next call try again, while the present callers
      // still get the error.
      this.table = undefined;
      throw error;
    });
    return this.table;
  }

  private async create() {
    const {name, collection, keys = {}, uniqueIndex} = this.definition;
    const columns = Object.entries(collection).map(([column, type]) => `, ${quoted(column)} ${type}`);
    const index = (column: string, direction: string) =>
      `CREATE INDEX IF NOT EXISTS ${quoted(`${name}_${column}`)} ON ${this.name} (${quoted(column)} ${direction});`;
    // An existing table keeps its columns whatever the definition says now, so a changed
    // definition takes effect only once the table has been dropped.
    await this.database.exec(
      `CREATE TABLE IF NOT EXISTS ${this.name} (_id INTEGER PRIMARY KEY AUTOINCREMENT${columns.join('')});
      ${Object.entries(keys)
        .map(([column, direction]) => index(column, direction))
        .join('')}
      ${uniqueIndex ? `CREATE UNIQUE INDEX IF NOT EXISTS ${quoted(`${name}_unique`)} ON ${this.name} (${uniqueIndex.map(quoted)})` : ''}`,
    );
  }

  private where(query: Query<D>): Sql {
    if (typeof query === 'string') return {text: ` WHERE ${query}`, values: []};
    // {$and: [{toUserId: 7}, {pmId: {$lt: 4}}]} becomes two pairs, then "toUserId" IS ? AND "pmId"
    // < ? with the values 7 and 4. A list allows two conditions on one column.
    const conditions = ('$and' in query ? (query.$and as readonly object[]) : [query]).flatMap(Object.entries);
    if (!conditions.length) return {text: '', values: []};
    const tests = conditions.map(([name, value]) => ({name, ...testOf(value)}));
    return {
      text: ` WHERE ${tests.map(({name, test}) => `${this.column(name)} ${test}`).join(' AND ')}`,
      values: tests.flatMap(({values}) => values),
    };
  }

  private assignments(change: Change<D>): Sql {
    if (typeof change === 'string') return {text: change, values: []};
    const set = Object.entries(change.$set) as [string, Scalar | {$inc: number}][];
    // typeof null is 'object' too; without the second test, setting a column to null would fail on
    // value.$inc.
    const isRise = (value: unknown): value is {$inc: number} => typeof value === 'object' && value !== null;
    return {
      text: set
        .map(([name, value]) => `${this.column(name)} = ${isRise(value) ? `${this.column(name)} + ` : ''}?`)
        .join(),
      values: set.map(([, value]) => bindable(isRise(value) ? value.$inc : value)),
    };
  }

  /** Names can't be bound as values are: only those of the definition get into a statement. */
  private column(name: string) {
    // hasOwn keeps out inherited names such as constructor, which the in operator would accept.
    if (name !== '_id' && !Object.hasOwn(this.definition.collection, name))
      throw new Error(`${this.definition.name} has no column ${name}`);
    return quoted(name);
  }
}

function testOf(value: Scalar | Test): {test: string; values: Value[]} {
  // IS also finds what is missing.
  if (typeof value !== 'object' || value === null) return {test: 'IS ?', values: [bindable(value)]};
  if ('$lt' in value) return {test: '< ?', values: [bindable(value.$lt)]};
  if ('$ne' in value) return {test: 'IS NOT ?', values: [bindable(value.$ne)]};
  // SQLite accepts an empty list: IN () finds no row and NOT IN () finds all.
  const [word, list] = '$in' in value ? ['IN', value.$in] : ['NOT IN', value.$nin];
  return {test: `${word} (${list.map(() => '?')})`, values: list.map(bindable)};
}

export const dropTable = (database: Sqlite, name: string) => database.exec(`DROP TABLE IF EXISTS ${quoted(name)}`);

const quoted = (name: string) => `"${name.replaceAll('"', '""')}"`;

/**
 * SQLite has no boolean type, so true and false are stored and compared as 1 and 0.
 */
function bindable(value: Scalar): Value {
  if (typeof value === 'boolean') return value ? 1 : 0;
  return value ?? null;
}
