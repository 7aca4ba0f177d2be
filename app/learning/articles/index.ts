/*
 * Plugs the article pages into the rest of the app. `initArticles` registers four screens whose
 * code is loaded lazily, asks for a login before two of them, and fills the places that the
 * contributions and forum modules keep for articles. The widened `Pages` interface declares which
 * data each screen takes.
 */
import {circlePlaces} from '../../community/forum/index.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {initPowerConfig, leadTo, needsLoginFor} from '../../ground/shell/powers.ts';
import {waitedFor} from '../../ground/network/indicators.ts';
import {contributionPlaces} from '../contributions/index.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** Leads to the editor: with an own article, or with what was begun on this phone. */
    ArticleContributionFirstPage: {topicId?: number; localCacheId?: string} | void;
    /**
     * The id is required here, unlike on the first page: `goRichEditor` passes on the one under
     * which the draft is kept.
     */
    ArticleContributionSecondPage: {localCacheId: string};
    PublishSuccessPage: void;
    /** Type 0 shows articles, any other films. */
    DraftPage: {pageType?: number} | void;
  }
}

/** Articles for the circle: writing them, drafts, and the published ones. */
export function initArticles() {
  initStackPages({
    ArticleContributionFirstPage: {
      screen: lazyPage(() => import('./ArticleContributionFirstPage.tsx'), 'ArticleContributionFirstPage'),
    },
    ArticleContributionSecondPage: {
      screen: lazyPage(() => import('./ArticleContributionSecondPage.tsx'), 'ArticleContributionSecondPage'),
    },
    PublishSuccessPage: {screen: lazyPage(() => import('./PublishSuccessPage.tsx'), 'PublishSuccessPage')},
    DraftPage: {screen: lazyPage(() => import('./DraftPage.tsx'), 'DraftPage')},
  });
  const needed = needsLoginFor('登录后投稿');
  // `ArticleContributionSecondPage` isn't listed: `goRichEditor` names it to the editor as the
  // page that follows.
  initPowerConfig({gotoConfig: {ArticleContributionFirstPage: needed, DraftPage: needed}});
  contributionPlaces.fill({
    articles: {
      name: '文章',
      Page: lazyPage(() => import('./TopicContribution.tsx'), 'TopicContribution'),
      add: {name: '写文章', onPress: () => leadTo('ArticleContributionFirstPage')},
    },
    Drafts: lazyPage(() => import('./Drafts.tsx'), 'Drafts'),
  });
  circlePlaces.fill({
    contribute: {
      name: '投稿',
      onPress: async () => {
        // Comes before the import, so that nothing is loaded or shown for a user who doesn't log
        // in.
        if (!(await loggedIn('登录后投稿'))) return;
        const {showContributionModal} = await waitedFor(import('./ContributionModal.tsx'));
        showContributionModal();
      },
    },
  });
}
