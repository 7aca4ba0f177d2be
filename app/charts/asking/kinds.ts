import {lyTypeData, PaiPanTypeId, type QuestionType, typeData} from '../paipan/index.ts';

/** Questions that have a form of their own, by their kind. A year's luck is asked within the category of a whole life. */
export const PHONE = 25;
export const DAY = 10;
export const LIFE = 9;
export const YEAR = 9.1;
export const SPECIAL: readonly number[] = [PHONE, DAY, LIFE, YEAR];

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

/** The category under which a question of this kind is kept. */
export const categoryOf = (kind: number): QuestionType | undefined =>
  typeData.find(({value}) => value === Math.trunc(kind));
