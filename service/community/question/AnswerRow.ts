export type AnswerRow = {
  id: number;
  chartId: number;
  userId: number;
  content: string;
  at: number;
  decrypt: string;
  infer: string;
  inferPrice: number;
  browseNumber: number;
  /** Its words are gone, and it counts nowhere. */
  isRemoved: number;
};
