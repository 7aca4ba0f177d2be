import {aspectsFor} from '../../../almanac/liuyao/aspects.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import type {LabelPageData} from './AssertionStore.ts';

type Chart = {id: number; type1: number; type2: number};
type Wish = Pick<LabelPageData, 'answer' | 'leastWords'>;

/** Some questions ask for one fact, and leave nothing else to be judged. */
export const hasAspects = ({type1, type2}: Chart) => aspectsFor(type1, type2).length > 0;

/** Opens the page on which a chart is judged aspect by aspect, or an own answer that did so is corrected. */
export const judge = ({id: paiPanId, type1, type2}: Chart, {answer, leastWords}: Wish = {}) =>
  void gotoCheck('LabelChoose', undefined, {
    paiPanId,
    type1,
    type2,
    leastWords,
    answer: answer && {id: answer.id, judgements: answer.judgements},
  });
