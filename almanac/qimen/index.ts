export {castQimen, type Palace, type QimenGuaxiang} from './castQimen.ts';
export {type QmKind, QmType, seriesName} from './series.ts';
export {DOORS, PALACES, STARS} from './tables.ts';
