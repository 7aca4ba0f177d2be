export {birthTime, isSummerTime} from './birthTime.ts';
export {type BaziGuaxiang, type BaziPillar, type Birth, castBazi} from './castBazi.ts';
export {elementOf, nayinOf, pairName, pairOf, partsOf, tenGod, yearPair} from './pairs.ts';
export {type Element, ELEMENTS} from './tables.ts';
