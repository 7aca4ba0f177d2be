/** What somebody asks, as their chart keeps it. */
export type Asked = {
  type1: number;
  type2?: number;
  desc?: string;
  /** 1 for a man, 2 for a woman. */
  sex?: number;
};
