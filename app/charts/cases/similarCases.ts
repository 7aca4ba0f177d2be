import {mainFeaturesOf} from '../../../almanac/liuyao/features.ts';
import type {Word} from '../../ground/kit/Words.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {isBzPaiPan, isLyPaiPan, type PaiPanPage} from '../paipan/index.ts';

/** In searches among births the sex stands in the place of the category. */
export const sexQuery = (sex: number) => ({selectedType1: 1000, selectedType2: {1: 1001, 2: 1002}[sex] ?? -1});

/** 0 where both are looked for. */
export const sexIn = (type2: number) => [1001, 1002].indexOf(type2) + 1;

/** Leads from a chart's page to cases like it, and how they turned out. Hexagrams are compared within a category. */
export function similarCases({paipan, guaxiang}: PaiPanPage, kind: number): Word | undefined {
  const {id: paipanId, paiPanTypeId: paipanTypeId} = paipan;
  if (isBzPaiPan(paipanTypeId) && paipanId > 0) {
    // The stem of the day and the branch of the month tell most of somebody.
    const [, month, day] = (guaxiang.sizhu ?? '').split(' ');
    const query = {features: `月支${month[1]} 日干${day[0]}`, ...sexQuery(paipan.sex), paipanId, paipanTypeId};
    return {text: '相似命例', onPress: () => gotoCheck('searchResult', undefined, query)};
  }
  if (!isLyPaiPan(paipanTypeId) || !guaxiang?.zhugua) return undefined;
  const features = mainFeaturesOf(guaxiang);
  return {text: '相似案例', onPress: () => gotoCheck('similarPaipanPage', undefined, {paipanId, kind, features})};
}
