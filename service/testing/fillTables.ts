import type {Database} from '../ground/database.ts';

export type Column = {table: string; name: string; type: string};

/** The columns of each table that holds data of a community. */
export const tablesOf = (db: Database) =>
  Map.groupBy(
    db.all<Column>(
      `SELECT m.name AS "table", p.name, p.type FROM sqlite_schema AS m JOIN pragma_table_info(m.name) AS p
       WHERE m.type = 'table' AND m.name NOT LIKE 'sqlite%' AND m.name NOT LIKE 'searchText%' ORDER BY 1, 2`,
    ),
    ({table}) => table,
  );

export const isId = ({name, type}: Column) => type === 'INTEGER' && /id$/i.test(name);

/** Tables take no other words there. */
const CHECKED: Given = {'campaign.type': 'TOPIC', 'campaignReward.operationType': 'UP', 'remark.readingId': null};

/** Columns, such as `parcel.state`, in which a feature looks for a word of its own, or for that of another column. */
export type Given = Readonly<Record<string, string | number | null>>;

/**
 * Puts a row into every table. All records and persons have this one id, whatever a column calls it, so that every row belongs to
 * this user. Words name their column.
 */
export function fillTables(db: Database, id: number, given: Given) {
  const valueOf = (column: Column) => {
    const place = `${column.table}.${column.name}`;
    const word = place in CHECKED ? CHECKED[place] : given[place];
    if (word !== undefined) return word;
    if (/INT|REAL/.test(column.type)) return isId(column) ? id : 1;
    // In quotes, since many hold JSON.
    return column.type === 'BLOB' ? Buffer.from(`~${place}~`) : `"~${place}~"`;
  };
  db.run('PRAGMA foreign_keys = OFF');
  for (const [table, columns] of tablesOf(db)) {
    const names = columns.map(({name}) => `"${name}"`);
    db.run(`INSERT OR REPLACE INTO ${table} (${names}) VALUES (${names.map(() => '?')})`, ...columns.map(valueOf));
  }
  db.run('PRAGMA foreign_keys = ON');
}
