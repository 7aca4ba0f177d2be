import type {Database} from './database.ts';

const REUSED = /\b(id|rowId) INTEGER PRIMARY KEY(?=,)/;

/**
 * Orders, links and phones remember ids for longer than a row may last: in no table does one come back for another row. Tables that
 * earlier versions have made without `AUTOINCREMENT` are made anew.
 */
export function neverReuseIds(db: Database) {
  const tables = db.all<{name: string; sql: string}>(
    // Those of the search are `shadow`.
    `SELECT list.name, sql FROM pragma_table_list AS list JOIN sqlite_master AS master ON master.name = list.name
     WHERE list.type = 'table'`,
  );
  // Or renaming would look for the table in triggers of others, while it is gone.
  db.run('PRAGMA legacy_alter_table = ON');
  for (const {name, sql} of tables) {
    if (!REUSED.test(sql)) continue;
    const belongings = db.all<{sql: string}>(
      `SELECT sql FROM sqlite_master WHERE tbl_name = ? AND type IN ('index', 'trigger') AND sql IS NOT NULL`,
      name,
    );
    db.run(sql.replace(name, `${name}New`).replace(REUSED, '$& AUTOINCREMENT'));
    db.run(`INSERT INTO ${name}New SELECT * FROM ${name}`);
    db.run(`DROP TABLE ${name}`);
    db.run(`ALTER TABLE ${name}New RENAME TO ${name}`);
    for (const each of belongings) db.run(each.sql);
  }
  db.run('PRAGMA legacy_alter_table = OFF');
}
