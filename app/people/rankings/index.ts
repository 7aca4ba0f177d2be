/*
 * Registers the five ranking pages with the shared stack and declares their parameters. Each
 * screen is handed to lazyPage as an import function instead of being imported at the top.
 */
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';

/**
 * Only userAdvantagePage takes data, a numeric userId; void marks the other four as opened without
 * parameters.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    rankPage: void;
    rankExplain: void;
    typeAccRatePage: void;
    userAdvantagePage: {userId: number};
    honestPointPage: void;
  }
}

/** What the service has counted of people's answers. */
export function initRankings() {
  const rates = () => import('./AccuracyPages.tsx');
  const ranks = () => import('./RankPage.tsx');
  initStackPages({
    rankPage: {screen: lazyPage(ranks, 'RankPage'), access: AccessType.ANON},
    rankExplain: {screen: lazyPage(ranks, 'RankExplain'), access: AccessType.ANON},
    typeAccRatePage: {screen: lazyPage(rates, 'TypeAccuracyRatePage')},
    userAdvantagePage: {screen: lazyPage(rates, 'UserAdvantagePage'), access: AccessType.ANON},
    honestPointPage: {screen: lazyPage(() => import('./HonestPointPage.tsx'), 'HonestPointPage')},
  });
}
