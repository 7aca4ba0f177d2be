import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import type {CaseQuery} from './FoundCharts.ts';

export {similarCases} from './similarCases.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** For those who know which chart they look for. */
    describeCasePage: void;
    searchResult: CaseQuery;
    /** Begins with what an earlier search asked for. */
    bzChooseFeatures: {features: string; sex: number} | void;
    similarPaipanPage: {paipanId: number; kind: number; features: string[]};
  }
}

/** It brings the views of charts along. */
export const ProvenAnswer = lazyPage(() => import('./ProvenAnswer.tsx'), 'ProvenAnswer');

/** Charts whose end is known, to be found by what their hexagrams show. */
export function initCases() {
  const results = () => import('./SearchResult.tsx');
  const access = AccessType.ANON;
  initStackPages({
    chooseFeatures: {access, screen: lazyPage(() => import('./CaseBase.tsx'), 'CaseBase')},
    describeCasePage: {access, screen: lazyPage(() => import('./DescribeCase.tsx'), 'DescribeCase')},
    bzChooseFeatures: {access, screen: lazyPage(() => import('./BzChooseFeatures.tsx'), 'BzChooseFeatures')},
    searchResult: {access, screen: lazyPage(results, 'SearchResult')},
    similarPaipanPage: {access, screen: lazyPage(results, 'SimilarPaipanPage')},
  });
}
