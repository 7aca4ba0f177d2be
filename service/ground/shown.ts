import type {Database} from './database.ts';
import {REMOVED, type Taken} from './withheld.ts';

/*
 * What does a record say now, to this viewer? Whoever shows words or pictures of another record keeps its name, and asks here when
 * they are read: a copy would outlive what was removed.
 *
 *   shown(db, 'answer 5', viewer)         its words; nothing if it is removed, deleted, or not for them
 *   shownEach(db, names, viewer)          the same for a list, which asks once for each kind of record: `says('answer 5')`
 *   written(db, 'answer 5')               what its writer has written, removed or not, for the desk
 *
 * The names are those of `withhold`. A feature says in its `shows` how to find its kinds.
 */

/** A user, or nobody for a guest. */
export type Viewer = number | undefined;

type Found = {
  id: number;
  /** Its writer, who still reads it when it is removed. */
  userId: number | null;
  content: string;
  /** The record in which it stands, such as the chart of an answer: where that can't be read, this can't either. */
  within?: string | null;
};

export type Kind = {
  /** Finds `id, userId, content, within` of the records in the JSON list `?1`, without those that their writers have deleted. */
  sql: string;
  /** What this viewer may read of each. Without it all who read what it stands in read it whole. */
  wordsFor?(db: Database, found: readonly Found[], viewer: Viewer): (one: Found) => string | undefined;
};

/** For `sql`. */
export const NAMED = 'IN (SELECT value FROM json_each(?1))';

/** For `wordsFor`: a query finds the ids of those that the viewer `?2` may read, in the JSON list `?1`. */
export const readableBy =
  (sql: string): Kind['wordsFor'] =>
  (db, found, viewer) => {
    const ids = JSON.stringify(found.map(({id}) => id));
    const readable = new Set(db.all<{id: number}>(sql, ids, viewer).map(({id}) => id));
    return ({id, content}) => (readable.has(id) ? content : undefined);
  };

/** For `wordsFor`: what people keep for themselves. */
export const forWriter: Kind['wordsFor'] = (_, __, viewer) => one => (one.userId === viewer ? one.content : undefined);

let kinds: Readonly<Record<string, Kind>> = {};
export const provideShown = (features: readonly {shows?: typeof kinds}[]) =>
  void (kinds = Object.assign({}, ...features.map(({shows}) => shows)));

/** "title of article 5" */
const partsOf = (name: string) => {
  const [, kind, id] = /^(.+) (\d+)$/.exec(name) ?? [];
  return {name, kind, id: Number(id)};
};

type Written = Found & {name: string; isRemoved: boolean};

function find(db: Database, names: readonly string[]) {
  const removed = db.each<{name: string; taken: string}>(
    'name',
    'SELECT name, taken FROM withheld WHERE name IN (SELECT value FROM json_each(?))',
    names,
  );
  const found = [...Map.groupBy(new Set(names).values().map(partsOf), ({kind}) => kind)].map(([kind, parts]) => {
    const ids = JSON.stringify(parts.map(({id}) => id));
    const rows = Object.hasOwn(kinds, kind) ? db.all<Found>(kinds[kind].sql, ids) : [];
    const records = rows.map((row): Written => {
      const name = `${kind} ${row.id}`;
      const [taken] = removed(name);
      return {...row, name, isRemoved: taken !== undefined, content: taken ? before(row.content, taken) : row.content};
    });
    return {kind: kinds[kind], records};
  });
  return found.filter(({records}) => records.length);
}

/** The words in whose place a note stands. */
function before(content: string, {taken}: {taken: string}) {
  if (content !== REMOVED) return content;
  // Nothing is left of it if its writer has deleted it, or has left.
  const row = (JSON.parse(taken) as Taken[])[0]?.rows[0];
  return String(row?.content ?? row?.text ?? '');
}

export function shownEach(db: Database, names: readonly string[], viewer: Viewer) {
  const words = new Map<string, string | undefined>();
  const found = find(db, names);
  const places = found.flatMap(({records}) => records.flatMap(({within}) => within ?? []));
  const place = places.length ? shownEach(db, places, viewer) : undefined;
  for (const {kind, records} of found) {
    const open = records.filter(
      ({isRemoved, userId, within}) => (!isRemoved || userId === viewer) && (!within || place?.(within) !== undefined),
    );
    const wordsOf = kind.wordsFor?.(db, open, viewer);
    for (const one of open) words.set(one.name, wordsOf ? wordsOf(one) : one.content);
  }
  return (name: string) => words.get(name);
}

export const shown = (db: Database, name: string, viewer: Viewer) => shownEach(db, [name], viewer)(name);

export const written = (db: Database, name: string) => find(db, [name])[0]?.records[0];
