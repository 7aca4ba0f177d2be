import {lyTypeData, PaiPanTypeId, typeData} from '../paipan/index.ts';

/** Questions that have a form of their own, by their kind. A year's luck is asked within the category of a whole life. */
export const PHONE = 25;
export const DAY = 10;
export const LIFE = 9;
export const YEAR = 9.1;
/** The subject of each, on the second level of its category. */
const SECOND: Record<number, number | undefined> = {[PHONE]: 2501, [DAY]: 1002, [LIFE]: 903, [YEAR]: 901};
export const isSpecial = (kind: number) => SECOND[kind] !== undefined;

export const PICTURES = 20001;

/** Something to ask about, as the list of questions shows it. */
export type Kind = {
  name: string;
  type1Id: number;
  type2Id?: number;
  /** A life is also read from its birth, in a chart of this type. */
  births?: number;
};

const named: Record<number, string> = {[PHONE]: '手机号码', [DAY]: '每日运势', [LIFE]: '终身运势'};

const picture = (name: string, type2Id: number): Kind => ({name, type1Id: PICTURES, type2Id});

/** All that people ask about, in the order of the categories, then what can be read from pictures and births. */
export const kinds: readonly Kind[] = [
  ...lyTypeData
    .filter(({value}) => value > 0)
    .flatMap(({name, value}) => {
      const kind = {name: named[value] ?? name, type1Id: value};
      return value === LIFE ? [{name: '今年运势', type1Id: YEAR}, kind] : [kind];
    }),
  picture('看手相', 20001),
  picture('看面相', 20003),
  picture('宠物面相', 20005),
  picture('看户型图', 20007),
  {name: '八字', type1Id: LIFE, births: PaiPanTypeId.bz},
  {name: '紫微', type1Id: LIFE, births: PaiPanTypeId.zw},
];

/** The category under which a question of this kind is kept: the one that stands for none where there is no such kind. */
export function categoryOf(kind: number, type2 = SECOND[kind]) {
  const first = typeData.find(({value}) => value === Math.trunc(kind)) ?? typeData[0];
  return {first, second: first.values.find(({value}) => value === type2) ?? first.values[0]};
}
