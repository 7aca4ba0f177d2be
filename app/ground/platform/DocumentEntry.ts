/** A file that the user has named. */
export type DocumentEntry = {
  name: string;
  /** Bytes */
  size: number;
  path: string;
};
