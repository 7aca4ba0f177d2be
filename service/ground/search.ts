import type {Database} from './database.ts';

export const searchTables = [
  `-- Each sign is a word of its own, and what somebody looks for a phrase of them: Chinese has no blanks to go by.
  CREATE VIRTUAL TABLE searchText USING fts5 (kind, signs, tokenize = 'unicode61 remove_diacritics 2', detail = full);
  CREATE TABLE searchEntry (
    rowId INTEGER PRIMARY KEY AUTOINCREMENT,
    kind TEXT NOT NULL,
    id INTEGER NOT NULL,
    UNIQUE (kind, id)
  ) STRICT`,
  // Else the index keeps the words of what has been taken out of it.
  "INSERT INTO searchText (searchText, rank) VALUES ('secure-delete', 1)",
  "INSERT INTO searchText (searchText) VALUES ('optimize')",
];

const CHINESE = /\p{Script=Han}/gu;
const WORD = /[\p{L}\p{N}]+/gu;
const signsOf = (text: string) => (text.toLowerCase().replace(CHINESE, ' $& ').match(WORD) ?? []).join(' ');
/** Kinds stand in the same index, under a name that no text contains. */
const nameOf = (kind: string) => `kind${kind.toLowerCase().replace(/[^a-z]/g, '')}`;

/**
 * Lets people find a record by its words: `makeFindable(db, 'topic', id, text)`. Charts don't need it: triggers note which ones
 * have changed, and `readCharts` (`charts/cases`) reads them before the next search.
 */
export function makeFindable(db: Database, kind: string, id: number, text: string) {
  const signs = signsOf(text);
  const known = db.get<{rowId: number}>('SELECT rowId FROM searchEntry WHERE kind = ? AND id = ?', kind, id);
  // Taking words out of the index costs milliseconds. A chart is read anew with each answer, and mostly says the same.
  if (known && db.get<{signs: string}>('SELECT signs FROM searchText WHERE rowid = ?', known.rowId)?.signs === signs)
    return;
  if (known) db.run('DELETE FROM searchText WHERE rowid = ?', known.rowId);
  if (known && !signs) db.run('DELETE FROM searchEntry WHERE rowId = ?', known.rowId);
  if (!signs) return;
  const rowId = known?.rowId ?? db.insert('searchEntry', {kind, id});
  db.run('INSERT INTO searchText (rowid, kind, signs) VALUES (?, ?, ?)', rowId, nameOf(kind), signs);
}

type Wanted = {
  limit?: number;
  start?: number;
  /** A query for the `id`s among which to look, such as those of somebody's own records. */
  among?: {sql: string; values: readonly (string | number)[]};
};

/** Up to so many records, their texts are read one after another: a common word has tens of thousands of hits. */
const FEW = 3000;

/**
 * The ids of the records that contain all these words, the newest first: `find(db, 'topic', words, {limit, start})`. `among`
 * narrows the search to the ids of a query, such as somebody's own.
 */
export function find(db: Database, kind: string, words: string, {limit = 10, start = 0, among}: Wanted = {}) {
  const phrases = words.trim().split(/\s+/).map(signsOf).filter(Boolean);
  if (!phrases.length) return [];
  const own =
    among &&
    db.get<{n: number; ids: string}>(
      `SELECT count(*) AS n, json_group_array(id) AS ids FROM (SELECT id FROM (${among.sql}) LIMIT ${FEW + 1})`,
      ...among.values,
    );
  if (own && own.n <= FEW) {
    const holds = phrases.map(() => "instr(' ' || signs || ' ', ?)").join(' AND ');
    return db
      .all<{id: number}>(
        `SELECT searchEntry.id FROM json_each(?) AS own CROSS JOIN searchEntry ON searchEntry.kind = ? AND searchEntry.id = own.value
         CROSS JOIN searchText ON searchText.rowid = rowId WHERE ${holds} ORDER BY rowId DESC LIMIT ? OFFSET ?`,
        own.ids,
        kind,
        ...phrases.map(phrase => ` ${phrase} `),
        limit,
        start,
      )
      .map(({id}) => id);
  }
  const wanted = phrases.map(phrase => `signs : "${phrase}"`).join(' AND ');
  return db
    .all<{id: number}>(
      `SELECT id FROM searchText JOIN searchEntry ON rowId = searchText.rowid
       WHERE searchText MATCH ?${among ? ` AND EXISTS (SELECT 1 FROM (${among.sql}) AS own WHERE own.id = searchEntry.id)` : ''}
       ORDER BY searchText.rowid DESC LIMIT ? OFFSET ?`,
      `kind : ${nameOf(kind)} AND ${wanted}`,
      ...(among?.values ?? []),
      limit,
      start,
    )
    .map(({id}) => id);
}
