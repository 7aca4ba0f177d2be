/**
 * The prices of a published question, in coins or yuan, and what each brings. The dearer, the more masters answer, and the
 * longer.
 */
export const offerLevels = [
  {priceLevel: 1, name: '1 位大师', money: 20, masters: 1, leastWords: 50, canAppoint: false, isTop: false},
  {priceLevel: 2, name: '2 位大师', money: 50, masters: 2, leastWords: 100, canAppoint: true, isTop: false},
  {priceLevel: 3, name: '3 位大师', money: 100, masters: 3, leastWords: 200, canAppoint: true, isTop: false},
  {priceLevel: 4, name: '5 位大师', money: 200, masters: 5, leastWords: 300, canAppoint: true, isTop: true},
];
export type OfferLevel = (typeof offerLevels)[number];

/** What one master's reading can cost, for the asker alone. */
export const readings = [
  {level: 1, name: '简断', money: 30, leastWords: 100},
  {level: 2, name: '详解', money: 60, leastWords: 300},
  {level: 3, name: '深谈', money: 120, leastWords: 600},
];

/** The dearer a question, the more experienced those who answer it. */
const LEAST_LEVEL = [1, 1, 1, 2, 3];
export const leastLevel = (priceLevel: number) => LEAST_LEVEL[priceLevel] ?? LEAST_LEVEL.at(-1)!;
