/** What has been learned of signs, for each of them a few weights. `scripts/learning/packed.ts` writes it. */
export type Table = {
  /** What each head weighs without any sign, with blanks between them. */
  bias: string;
  step: number;
  /**
   * Shelves with a blank between them, on each the signs with one number: two letters that tell a sign from others, then a letter
   * for what it speaks for and one for how much. Nothing is unpacked before it is asked for, so that old phones start as quickly.
   */
  shelves: string;
};
