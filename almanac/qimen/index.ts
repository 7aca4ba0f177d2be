export {castQimen, type Palace, type QimenGuaxiang} from './castQimen.ts';
export {type QmKind, QmType} from './series.ts';
export {DOORS, PALACES, STARS} from './tables.ts';
