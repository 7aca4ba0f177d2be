import {
  CAREER,
  CHILD,
  FORTUNE_OF_DAYS,
  FORTUNE_OF_YEARS,
  HOUSE,
  ILLNESS,
  JOBS,
  MEN,
  MONEY,
  NAMES,
  OTHER,
  PICTURES,
  SHARES,
  STUDY,
  WOMEN,
} from './categories.ts';

/** A side of somebody's life, on which a chart can be judged by itself. */
export type Aspect = {id: string; name: string};

export const aspects: readonly Aspect[] = [
  {id: '126', name: '当前状态'},
  {id: '128', name: '基本天赋'},
  {id: '130', name: '外貌特征'},
  {id: '132', name: '财运方面'},
  {id: '134', name: '感情婚姻'},
  {id: '136', name: '事业工作'},
  {id: '138', name: '健康平安'},
  {id: '140', name: '父母长辈'},
  {id: '142', name: '子孙晚辈'},
  {id: '146', name: '学业方面'},
  {id: '148', name: '配偶情况'},
  {id: '150', name: '兄弟朋友'},
  {id: '10', name: '其他方面'},
];

const all = aspects.map(({id}) => id);
const love = ['126', '128', '130', '132', '134', '136', '140', '142', '148', '10'];
const work = ['126', '128', '132', '136', '150', '10'];
const home = ['126', '138', '140', '142', '148', '10'];

/** By category. Those that ask for a single fact are missing, such as where a lost thing lies: there is no more to be said. */
const offered: Record<number, readonly string[]> = {
  0: all,
  [FORTUNE_OF_YEARS]: all,
  [FORTUNE_OF_DAYS]: all,
  [NAMES]: all,
  [OTHER]: all,
  [MEN]: love,
  [WOMEN]: love,
  [CAREER]: work,
  [MONEY]: work,
  [JOBS]: work,
  [SHARES]: work,
  [CHILD]: home,
  [ILLNESS]: home,
  [HOUSE]: home,
  [STUDY]: ['126', '128', '138', '140', '146', '10'],
};

/** Palms and faces; pets and floor plans have no life of this kind. */
const PEOPLE = [20001, 20002, 20003, 20004];

/** The aspects on which a question of this category can be judged; for some there is none. */
export function aspectsFor(type1: number, type2: number): readonly Aspect[] {
  const ids = type1 === PICTURES ? (PEOPLE.includes(type2) ? all : []) : (offered[type1] ?? []);
  return aspects.filter(({id}) => ids.includes(id));
}
