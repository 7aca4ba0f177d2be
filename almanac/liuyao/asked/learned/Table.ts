/**
 * What has been learned of signs, for each of them a few weights. `scripts/learning/packed.ts` writes it: three long rows of letters,
 * because like beside like is shortest when it is sent.
 */
export type Table = {
  /** What each head weighs without any sign, with blanks between them. */
  bias: string;
  step: number;
  /** A letter for each sign, which tells it from others on its shelf. A blank ends a shelf. */
  signs: string;
  /** For each weight, sign by sign, what it speaks for. */
  heads: string;
  /** And how much it does. The last of a sign is written in letters of its own. */
  levels: string;
};
