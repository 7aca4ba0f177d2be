export type Value = string | number | null;

/** As much of SQLite as the cache needs. */
export type Sqlite = {
  exec(sql: string): Promise<void>;
  run(sql: string, values: Value[]): Promise<void>;
  all<T>(sql: string, values: Value[]): Promise<T[]>;
  close(): Promise<void>;
  /** Ends with the browser's tab, while another one may hold the file. */
  isTemporary?: boolean;
};
