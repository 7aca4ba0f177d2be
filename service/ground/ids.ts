import type {Database} from './database.ts';

const REUSED = /\b(id|rowId) INTEGER PRIMARY KEY(?=,)/;

/**
 * Orders, links and phones remember ids for longer than a row may last: in no table does one come back for another row. Tables that
 * earlier versions have made without `AUTOINCREMENT` are made anew, one each time.
 */
export function neverReuseIds(db: Database, done: number) {
  const left = db
    .all<{name: string; sql: string}>(
      // Those of the search are `shadow`.
      `SELECT list.name, sql FROM pragma_table_list AS list JOIN sqlite_master AS master ON master.name = list.name
       WHERE list.type = 'table'`,
    )
    .filter(({sql}) => REUSED.test(sql));
  if (!left.length) return;
  const [{name, sql}] = left;
  const belongings = db.all<{sql: string}>(
    `SELECT sql FROM sqlite_master WHERE tbl_name = ? AND type IN ('index', 'trigger') AND sql IS NOT NULL`,
    name,
  );
  // Or renaming would look for the table in triggers of others, while it is gone.
  db.script(`PRAGMA legacy_alter_table = ON;
    ${sql.replace(name, `${name}New`).replace(REUSED, '$& AUTOINCREMENT')};
    INSERT INTO ${name}New SELECT * FROM ${name};
    DROP TABLE ${name};
    ALTER TABLE ${name}New RENAME TO ${name};
    ${belongings.map(each => `${each.sql};`).join('\n')}
    PRAGMA legacy_alter_table = OFF`);
  return {at: done + 1, last: done + left.length};
}
