export type {Day, Moment} from './day.ts';
export {civilOf, type Lunar, lunarOf, lunarText} from './lunar.ts';
export {BRANCHES, pairName, STEMS} from './names.ts';
export {type Pillars, pillarsOf} from './pillars.ts';
