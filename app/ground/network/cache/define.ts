export const INDEX_ASC = 'ASC';
export const INDEX_DESC = 'DESC';
const NEVER_EXPIRE = 'never';

type Direction = typeof INDEX_ASC | typeof INDEX_DESC;
type SqlType = 'INT' | 'INTEGER' | 'TEXT' | 'DOUBLE' | 'BOOLEAN' | `VARCHAR(${number})`;

/** What a feature keeps in one collection of the cache. */
export type Definition = {
  name: string;
  /** Rows. The oldest make room. */
  maxSize: number;
  expires: typeof NEVER_EXPIRE;
  keys?: Readonly<Record<string, Direction>>;
  /** The columns whose combination is unique: a newer row takes the place of the older. */
  uniqueIndex?: readonly string[];
  collection: Readonly<Record<string, SqlType>>;
};

/** A row as it is written: structures as JSON text, and what is missing as nothing. */
export type Row<D extends Definition> = {
  [Column in keyof D['collection']]?:
    | (D['collection'][Column] extends 'TEXT' | `VARCHAR(${number})` ? string : number | boolean)
    | null;
};

/** Checks a definition as it is written down, and keeps its column names for the rows' type. */
export const define = <const D extends Omit<Definition, 'maxSize' | 'expires'>>(definition: D) => ({
  maxSize: 100_000,
  expires: NEVER_EXPIRE as typeof NEVER_EXPIRE,
  ...definition,
});
