import type {Database} from './database.ts';

/** Where a step goes on, and where it ends. */
type Position = {at: number; last: number};
/**
 * SQL, or code for what can't be said in it. Code that answers how far it has come is called again from there: each call is a
 * transaction of its own, so that whoever ends a long update loses little.
 */
export type Step = string | ((db: Database, from: number) => Position | void);
type Tables = Readonly<Record<string, readonly Step[]>>;

/** Milliseconds between two words on the same step. */
const PAUSE = 3000;
/** They take about a second. */
const ROWS = 20_000;

/** The data of a version that knows more than this one. */
export class NewerData extends Error {
  constructor(feature: string) {
    super(`a newer version has changed them (${feature}). Start that one, or bring a backup back from before`);
  }
}

/** Somebody has changed the data by hand. */
export class BrokenReferences extends Error {
  constructor(broken: readonly Broken[]) {
    const lines = broken.map(
      ({table, column, parent, key, values}) =>
        `  ${table} with ${column} ${values}:  DELETE FROM ${table} WHERE ${column} NOT IN (SELECT ${key} FROM ${parent});`,
    );
    super(
      `some rows refer to others that are missing. Nothing has been changed yet. Bring the missing ones back, or make a backup and ` +
        `delete these with the statement behind them, then start again:\n${lines.join('\n')}\n`,
    );
  }
}

/**
 * A step that changes rows of a large table, some at a time:
 * ```ts
 * inParts('message', part => `UPDATE message SET text = '' WHERE ${part} AND isDeleted`)
 * ```
 */
export const inParts =
  (table: string, sql: (part: string) => string) =>
  (db: Database, from: number): Position | void => {
    const some = `SELECT id FROM ${table} WHERE id > ? ORDER BY id LIMIT ${ROWS}`;
    const {at, last} = db.get<{at: number | null; last: number}>(
      `SELECT max(id) AS at, (SELECT max(id) FROM ${table}) AS last FROM (${some})`,
      from,
    )!;
    if (at === null) return;
    db.script(sql(`${table}.id > ${from} AND ${table}.id <= ${at}`));
    return {at, last};
  };

/** A step whose statements each take long. */
export const oneByOne =
  (...statements: string[]) =>
  (db: Database, from: number): Position | void => {
    if (from === statements.length) return;
    db.script(statements[from]);
    return {at: from + 1, last: statements.length};
  };

/**
 * Runs the steps of each feature's tables that this database has not seen yet. Steps are only ever added at the end. `tell` hears
 * how far an older database has come.
 */
export function migrate(db: Database, tables: Tables, tell: (progress: string) => void = () => {}) {
  db.run('CREATE TABLE IF NOT EXISTS migration (feature TEXT PRIMARY KEY, steps INTEGER NOT NULL) STRICT');
  const isNew = !db.get('SELECT 1 FROM migration');
  const due = Object.entries(tables).flatMap(([feature, steps]) => {
    const done = noted(db, feature);
    // One that was broken off has changed some rows already.
    if (done > steps.length || (done === steps.length && noted(db, underWay(feature, done + 1))))
      throw new NewerData(feature);
    return steps.slice(done).map((step, index) => ({feature, step, number: done + index + 1}));
  });
  if (due.some(({step}) => movesRows(step)) || !noted(db, REFERENCES))
    due.push({feature: REFERENCES, step: checkReferences, number: 1});

  // Between its steps an update may lose references for a while.
  if (!isNew && due.some(({step}) => movesRows(step)) && !noted(db, BEGUN)) {
    tell(`0/${due.length} ${REFERENCES}`);
    const broken = brokenReferences(db);
    if (broken.length) throw new BrokenReferences(broken);
    note(db, BEGUN, 1);
  }

  let toldAt = 0;
  // A table that others refer to is rebuilt by dropping the old one, which references would forbid. The check makes up for it.
  db.run('PRAGMA foreign_keys = OFF');
  try {
    for (const [index, each] of due.entries()) {
      for (let share: number | undefined = 0; share !== undefined; share = db.transaction(() => goOn(db, each))) {
        if (isNew || (share && Date.now() - toldAt < PAUSE)) continue;
        toldAt = Date.now();
        tell(`${index + 1}/${due.length} ${each.feature}${share ? `, ${Math.floor(share * 100)} %` : ''}`);
      }
    }
    db.run('DELETE FROM migration WHERE feature = ?', BEGUN);
  } finally {
    db.run('PRAGMA foreign_keys = ON');
  }
}

/** Refuses data that a newer version has given a feature of its own. One that is taken out of the program leaves its steps here. */
export function checkFeatures(db: Database, tables: Tables) {
  if (!db.get("SELECT 1 FROM sqlite_schema WHERE name = 'migration'")) return;
  for (const {feature} of db.all<{feature: string}>('SELECT feature FROM migration')) {
    const [name] = feature.split(', ');
    if (name !== REFERENCES && name !== BEGUN && !Object.hasOwn(tables, name)) throw new NewerData(name);
  }
}

/** Stands among the features while a step is done in parts, with its position. */
const underWay = (feature: string, number: number) => `${feature}, step ${number}`;

const noted = (db: Database, name: string) =>
  db.get<{steps: number}>('SELECT steps FROM migration WHERE feature = ?', name)?.steps ?? 0;
const note = (db: Database, name: string, steps: number) =>
  db.run('INSERT OR REPLACE INTO migration VALUES (?, ?)', name, steps);

/** Does a step, or a part of it. Answers which share of it is done, or nothing when it has ended. */
function goOn(db: Database, {feature, step, number}: {feature: string; step: Step; number: number}) {
  const place = underWay(feature, number);
  const position = typeof step === 'string' ? db.script(step) : step(db, noted(db, place));
  // A start that gets no further leaves the check to the next one.
  if (movesRows(step)) db.run('DELETE FROM migration WHERE feature GLOB ?', `${REFERENCES}*`);
  if (position) {
    note(db, place, position.at);
    return position.at / position.last;
  }
  db.run('DELETE FROM migration WHERE feature = ?', place);
  note(db, feature, number);
}

/** Stands among the features from the first step that moves rows until all is done. */
const BEGUN = 'update';

type Link = Record<'table' | 'column' | 'parent' | 'key', string>;
type Broken = Link & {values: string};

function brokenReferences(db: Database) {
  const links = db.all<Link>(
    `SELECT child.name AS "table", link."from" AS "column", link."table" AS parent, coalesce(link."to", key.name) AS key
     FROM sqlite_schema AS child JOIN pragma_foreign_key_list(child.name) AS link
     LEFT JOIN pragma_table_info(link."table") AS key ON key.pk = 1 WHERE child.type = 'table'`,
  );
  return links.flatMap(link => {
    const {table, column, parent, key} = link;
    const {values} = db.get<{values: string | null}>(
      `SELECT group_concat(value, ', ') AS "values" FROM (SELECT DISTINCT ${column} AS value FROM ${table} AS child
       WHERE ${column} IS NOT NULL AND NOT EXISTS (SELECT 1 FROM ${parent} AS parent WHERE parent.${key} = child.${column})
       LIMIT 9)`,
    )!;
    return values === null ? [] : {...link, values};
  });
}

/** Stands among the features once all rows that are referred to are known to be there. */
const REFERENCES = 'references';

/** Table by table: it reads every row. */
function checkReferences(db: Database, from: number): Position | void {
  const tables = db.all<{name: string}>("SELECT name FROM sqlite_schema WHERE type = 'table' ORDER BY name");
  if (from === tables.length) return;
  const [broken] = db.all<{table: string; parent: string}>(`PRAGMA foreign_key_check(${tables[from].name})`);
  if (broken) throw new Error(`Rows of ${broken.table} refer to missing ones of ${broken.parent}`);
  return {at: from + 1, last: tables.length};
}

/** Other steps only add a table, a column or an index. */
const movesRows = (step: Step) =>
  typeof step === 'string' ? /\b(DROP TABLE|DELETE|UPDATE|INSERT|REPLACE)\b/i.test(step) : step !== checkReferences;
