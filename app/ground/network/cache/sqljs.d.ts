/**
 * Types only the part of sql.js that the in-memory database uses, so that its dynamic import of
 * this path type-checks.
 */
declare module 'sql.js/dist/sql-wasm-inline.js' {
  type Value = string | number | null;
  type Statement = {step(): boolean; getAsObject(): Record<string, Value>; free(): void};
  export class Database {
    exec(sql: string): void;
    run(sql: string, values: Value[]): void;
    prepare(sql: string, values: Value[]): Statement;
    close(): void;
  }
  export default function load(): Promise<{Database: typeof Database}>;
}
