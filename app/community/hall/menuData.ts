import {lyTypeData} from '../../charts/paipan/index.ts';

/** The first level is −1 for every question, −2 for the best ones. A second level that is text stands for the whole first one. */
type Level<Value> = {name: string; value: Value};
export type OfferType = Level<number> & {values: readonly Level<number | string>[]};

export const RECOMMENDED = -2;
export const EVERYTHING = -1;
export const WHOLE = '0';

const [, ...categories] = lyTypeData;

/** The parts of the hall, in the order of its tabs. */
export const menuData: readonly OfferType[] = [
  {name: '推荐', value: RECOMMENDED, values: []},
  {name: '全部', value: EVERYTHING, values: []},
  ...categories.map(({name, value, values}) => ({name, value, values: [{name: '全部', value: WHOLE}, ...values]})),
];
