export {type BaziGuaxiang, type BaziPillar, type Birth, castBazi} from './castBazi.ts';
export type {Luck} from './luck.ts';
export {elementOf, lifeStage, nayinOf, pairName, partsOf, tenGod, yearPair} from './pairs.ts';
