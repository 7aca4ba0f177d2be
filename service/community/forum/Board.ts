export type Board = {
  gid: number;
  name: string;
  forums: readonly {id: number; name: string}[];
  /** What it is for, for those who are not in it yet. */
  about?: string;
  /** Only members read and write in it. */
  isClosed?: boolean;
};
