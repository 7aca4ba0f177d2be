export type Search = {
  features: string;
  selectedType1: number;
  /** -1 for any. */
  selectedType2: number;
  /** The second-level category of a question like which others are looked for; 0 for none. The features only order these. */
  kind: number;
  /** The chart for which others are looked for; 0 for none. */
  paipanId: number;
  start: number;
  limit: number;
};

export type Found = {chartId: number; hits: number; total: number};
