/**
 * How elements and branches stand to each other. Elements are places in ELEMENTS, branches places in the calendar's
 * BRANCHES, 0 for 子.
 */

/** In the generating order: the steps from one element to another tell their relation. */
export const ELEMENTS = ['水', '木', '火', '土', '金'] as const;

export const SAME = 0;
export const GENERATES = 1;
export const OVERCOMES = 2;
export const OVERCOME_BY = 3;
export const GENERATED_BY = 4;

/** In the order of `relationOf`: what a line is to its palace. */
export const LIUQING = ['兄弟', '子孙', '妻财', '官鬼', '父母'] as const;
export type Liuqing = (typeof LIUQING)[number];

export const relationOf = (from: number, to: number) => (to - from + 5) % 5;
/** The effect of one element on another: 比 is of its kind, 泄 wears itself out for it. */
export const relationWord = (from: number, to: number) => '比生克耗泄'[relationOf(from, to)];

const ELEMENT_OF_BRANCH = [0, 3, 1, 1, 3, 2, 2, 3, 4, 4, 3, 0];
export const elementOf = (branch: number) => ELEMENT_OF_BRANCH[branch];

/** 子丑, 寅亥, 卯戌, 辰酉, 巳申, 午未 */
export const harmonyOf = (branch: number) => (13 - branch) % 12;
export const isHarmony = (a: number, b: number) => a === harmonyOf(b);
export const clashOf = (branch: number) => (branch + 6) % 12;
export const isClash = (a: number, b: number) => a === clashOf(b);
/** Its partner, and the two that make a trine with it. */
export const friendsOf = (branch: number) => [harmonyOf(branch), (branch + 4) % 12, (branch + 8) % 12];

/** 子卯 each other; 寅 巳 申 and 丑 戌 未 in a circle; 辰, 午, 酉 and 亥 themselves. */
const PUNISHED = [3, 10, 5, 0, 4, 8, 6, 1, 2, 9, 7, 11];
export const punishes = (a: number, b: number) => PUNISHED[a] === b;

/** 子未, 丑午, 寅巳, 卯辰, 申亥, 酉戌 */
export const isHarm = (a: number, b: number) => (a + b) % 12 === 7;

/** Earth goes with water here, as six-line books have it. */
const TOMB = [4, 7, 10, 4, 1];
const EXTINCTION = [5, 8, 11, 5, 2];
const BIRTH = [8, 11, 2, 8, 5];
export const isBirthOf = (place: number, branch: number) => BIRTH[elementOf(branch)] === place;
/** 辰 is of earth itself and not buried in 辰. */
export const isTombOf = (tomb: number, branch: number) => tomb !== branch && TOMB[elementOf(branch)] === tomb;
export const isExtinctionOf = (place: number, branch: number) => EXTINCTION[elementOf(branch)] === place;

/** Where each branch lies. */
export const DIRECTIONS = [
  ['正北', '东北偏北', '东北偏东', '正东', '东南偏东', '东南偏南'],
  ['正南', '西南偏南', '西南偏西', '正西', '西北偏西', '西北偏北'],
].flat();
