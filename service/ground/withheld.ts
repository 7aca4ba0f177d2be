import type {Database} from './database.ts';
import type {Step} from './migrate.ts';
import {closeFiles, keepClosed, openFiles, openFilesOf} from './files/closing.ts';
import {refuse} from './refusal.ts';

/** Stands where somebody's words were taken away. */
export const REMOVED = '这条内容违反行为规范，已被删除';

/** The same where its writer wanted that. */
export const ERASED = '作者已删除这条内容';

/** For queries: words that still say something. */
export const stands = (column: string) => `${column} NOT IN ('', '${REMOVED}', '${ERASED}')`;

type Values = Record<string, string | number | null>;
type Part = {
  table: string;
  /** The column that finds the rows, and its value. */
  where: readonly [column: string, value: string | number];
  /** What others read meanwhile. Without it the rows are gone meanwhile. */
  instead?: Values;
};
export type Taken = {table: string; isGone: boolean; rows: Values[]};

/**
 * Takes something away from its readers in such a way that `putBack` can return it:
 * `withhold(db, 'answer 5', userId, [{table: 'answer', where: ['id', 5], instead: {content: REMOVED}}])`. What is taken away twice
 * stays as it was before the first time. Tables and columns come from our own code.
 *
 * The files that it shows are closed, with those of the records that stand `within` it.
 */
export function withhold(
  db: Database,
  name: string,
  userId: number,
  parts: readonly Part[],
  within: readonly string[] = [],
) {
  if (isWithheld(db, name)) return;
  const taken = parts.map(({table, where: [column, value], instead}): Taken => {
    const columns = instead ? ['rowid AS "row"', ...Object.keys(instead)] : ['*'];
    const rows = db.all<Values>(`SELECT ${columns} FROM ${table} WHERE ${column} = ?`, value);
    if (instead) for (const {row} of rows) change(db, table, row, instead);
    else db.run(`DELETE FROM ${table} WHERE ${column} = ?`, value);
    return {table, isGone: !instead, rows};
  });
  db.insert('withheld', {name, userId, taken: JSON.stringify(taken)});
  closeFiles(db, [name, ...within], name);
}

/** For a feature's tables: closes what stands within its records that were removed before files were closed. */
export const closeWithin =
  (kind: string, within: (db: Database, id: number) => readonly string[]): Step =>
  db => {
    for (const {name} of db.all<{name: string}>('SELECT name FROM withheld WHERE name GLOB ?', `${kind} [0-9]*`))
      closeFiles(db, within(db, Number(name.slice(kind.length))), name);
  };

function change(db: Database, table: string, row: Values[string], values: Values) {
  const columns = Object.keys(values);
  db.run(
    `UPDATE ${table} SET ${columns.map(column => `${column} = ?`)} WHERE rowid = ?`,
    ...columns.map(column => values[column]),
    row,
  );
}

export const isWithheld = (db: Database, name: string) =>
  db.get('SELECT 1 FROM withheld WHERE name = ?', name) !== undefined;

/** Its author has put something else in its place. What others have written within it is shown again. */
export function forgetWithheld(db: Database, name: string, others: readonly string[] = []) {
  openFilesOf(db, others, name);
  keepClosed(db, name);
  db.run('DELETE FROM withheld WHERE name = ?', name);
}

/** Their account is deleted: there is nothing left to put back. */
export const eraseOf = ({db, userId}: {db: Database; userId: number}) =>
  db.run('UPDATE withheld SET taken = ? WHERE userId = ?', NOTHING, userId);

export const isErased = (db: Database, name: string) =>
  db.get('SELECT 1 FROM withheld WHERE name = ? AND taken = ?', name, NOTHING) !== undefined;

/** What was withheld is gone for good, and its place stays empty. */
export function erase(db: Database, name: string) {
  const found = db.get<{taken: string}>('SELECT taken FROM withheld WHERE name = ?', name);
  for (const {table, isGone, rows} of JSON.parse(found?.taken ?? '[]') as Taken[])
    for (const {row, ...values} of isGone ? [] : rows)
      for (const column of Object.keys(values))
        db.run(`UPDATE ${table} SET ${column} = ? WHERE rowid = ? AND ${column} = ?`, ERASED, row, REMOVED);
  db.run('UPDATE withheld SET taken = ? WHERE name = ?', NOTHING, name);
}
const NOTHING = '[]';

/** Answers whether it was withheld. */
export function putBack(db: Database, name: string) {
  const found = db.get<{taken: string}>('SELECT taken FROM withheld WHERE name = ?', name);
  if (!found) return false;
  if (found.taken === NOTHING) refuse('作者已删除的内容不能恢复');
  for (const {table, isGone, rows} of JSON.parse(found.taken) as Taken[])
    for (const {row, ...values} of rows) {
      if (isGone) db.insert(table, values);
      else change(db, table, row, values);
    }
  openFiles(db, name);
  db.run('DELETE FROM withheld WHERE name = ?', name);
  return true;
}
