import {makeAutoObservable, runInAction} from 'mobx';
import type {FoundChart} from '../../../service/charts/cases/foundCharts.ts';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {ask} from '../../ground/network/ask.ts';

export type {FoundChart};
export type CaseQuery = {
  features: string;
  selectedType1: number;
  selectedType2: number;
  paipanId?: number;
  paipanTypeId?: number;
  /** The finer category of a question like which others are looked for. */
  kind?: number;
};

/** The cases of one search, the most similar first. Another search is another list. */
export class FoundCharts {
  total: number | undefined = undefined;
  readonly query: CaseQuery;
  readonly list: PagedList<FoundChart>;

  constructor(query: CaseQuery) {
    this.query = query;
    this.list = new PagedList(({start, limit}) => this.fetch(start, limit), {id: ({paipan}) => paipan.id});
    makeAutoObservable(this, {query: false, list: false});
  }

  private async fetch(start: number, limit: number) {
    const {resultData} = await ask('paipanFeaturesAction', 'similarPaipan', {...this.query, start, limit});
    if (start === 0) runInAction(() => void (this.total = resultData.totalSimilarPaipan));
    return resultData.similarPaipanList;
  }
}

/** The part of all answers that the asker has judged, in whole numbers: 29 of 100 are 29. */
export const feedbackPercent = ({feedbackReplyNum, totalReplyNum}: FoundChart['paipan']['feedbackRate']) =>
  totalReplyNum ? Math.round((feedbackReplyNum * 100) / totalReplyNum) : 0;
