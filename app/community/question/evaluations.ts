import {twoWay} from '../../ground/shell/twoWay.ts';

/** The asker's judgement on an answer. Floors show the last three with one and the same mark. */
export const FeedbackEvaluation = twoWay({
  UN_SELECT: -1,
  /** No judgement: a comment or a question. */
  ORDINARY: 0,
  ACCURATE: 1,
  INACCURATE: 2,
  INSENTIENCE: 3,
  TO_BE_VERIFIED: 4,
  UNCERTAIN: 5,
});

/** The count of a reading that each judgement adds to. The service counts 3 as yet to show, and 4 as no feeling either way. */
export const COUNTERS = [
  [FeedbackEvaluation.ACCURATE, 'accuracyNum'],
  [FeedbackEvaluation.INACCURATE, 'inaccuracyNum'],
  [FeedbackEvaluation.INSENTIENCE, 'toVerifyNum'],
  [FeedbackEvaluation.TO_BE_VERIFIED, 'insentienceNum'],
  [FeedbackEvaluation.UNCERTAIN, 'uncertainNum'],
] as const;

/** The orders in which answers are asked for. `lookOnly` holds those of one writer, and isn't read on. */
export const ORDER = {time: 0, accuracyRate: 1, honestScore: 2, noFeedback: 3, lookOnly: 4} as const;
export type Order = (typeof ORDER)[keyof typeof ORDER];
