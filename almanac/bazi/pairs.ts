import {BRANCHES, pairName, STEMS} from '../calendar/index.ts';
import {
  BIRTH_BRANCH,
  BRANCH_ELEMENTS,
  type Element,
  ELEMENTS,
  LIFE_STAGES,
  NAYIN,
  STEM_ELEMENTS,
  TEN_GODS,
} from './tables.ts';

const elementOfStem = (stem: number) => ELEMENTS.indexOf(STEM_ELEMENTS[stem] as Element);

/** The relation of a stem to that of the day. */
export function tenGod(day: number, stem: number): string {
  const steps = (elementOfStem(stem) - elementOfStem(day) + 5) % 5;
  return TEN_GODS[steps][(day + stem) % 2];
}

/** The stage of its life that a stem has reached in a branch. */
export function lifeStage(stem: number, branch: number): string {
  const steps = stem % 2 ? BIRTH_BRANCH[stem] - branch : branch - BIRTH_BRANCH[stem];
  return LIFE_STAGES[(steps + 12) % 12];
}

export const nayinOf = (pair: number) => NAYIN[Math.floor(pair / 2)];

/** The two branches that the ten pairs around this one leave out. */
export function voidBranches(pair: number): string {
  const first = (10 - Math.floor(pair / 10) * 2 + 12) % 12;
  return BRANCHES[first] + BRANCHES[first + 1];
}

/** The place of a stem and its branch in the cycle of sixty. */
export const pairOf = (gan: string, zhi: string) => (6 * STEMS.indexOf(gan) - 5 * BRANCHES.indexOf(zhi) + 60) % 60;
export const partsOf = (pair: number) => ({stem: pair % 10, branch: pair % 12});

export const elementOf = (sign: string) =>
  (STEM_ELEMENTS[STEMS.indexOf(sign)] ?? BRANCH_ELEMENTS[BRANCHES.indexOf(sign)]) as Element;

/** The pillar of a year that begins at 立春. */
export const yearPair = (year: number) => (((year - 4) % 60) + 60) % 60;

export {pairName};
