export type Board = {
  gid: number;
  name: string;
  forums: readonly {id: number; name: string}[];
  /** Tells people who are not in it yet what it is for. */
  about?: string;
  /** Only members read and write in it. */
  isClosed?: boolean;
};
