import {minePlaces, searches} from '../../charts/mine/index.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {AccessType, getStackPages, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {VIDEOS_PLACE} from './places.ts';
import {shownBoard} from './shownBoard.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    topicPage: {topicId: number; postId?: number};
    /** `gid` is the board to write in, `forumId` its part, `topicType` one of `fateKinds`. */
    postingPage: {gid?: number; forumId?: number; isLong?: boolean; topicType?: number} | void;
    /** Saves the changes of an own article. */
    editedArticlePage: {topicId: number};
    /** The page for writing an article. */
    releaseArticlePage: void;
    /** The people who have voted for a topic or a post. */
    upUserPage: {id: number};
    /** A board by itself, beginning with this part. Older links bring the whole of it. */
    bbsHomePage: {gid?: number; bbs?: {gid: number}; forumId?: number};
    /** Readings that have come true for people of one birth, in their board. */
    sameFateMessage: {gid: number};
    bbsApplyPage: {gid: number};
    /** Somebody's topics; one's own without an id. */
    myTopic: {userId?: number} | void;
    /** Boards that one belongs to. */
    sameLifeCircleHome: void;
    zyCirclenewsList: void;
  }
}

export {circlePlaces} from './places.ts';
export type {Said, Topic} from './records.ts';
export const TopicCard = lazyPage(() => import('./TopicCard.tsx'), 'TopicCard');
export const TopicGist = lazyPage(() => import('./TopicGist.tsx'), 'TopicGist');
export const SaidCard = lazyPage(() => import('./SaidCard.tsx'), 'SaidCard');

export const CirclePage = lazyPage(() => import('./CirclePage.tsx'), 'CirclePage');

/** Boards of three kinds once had pages of their own. */
const formerly = (page: string) => ['zyCircle', 'community', 'sameLife'].map(kind => kind + page);

/** Opens a page of the circle by the name that links and web pages know. */
export const openForum = (page: string, _?: undefined, pageData?: unknown) =>
  leadTo(page in getStackPages() ? page : `zyCircle${page}`, pageData);

export function initForum() {
  emitter.addListener('zyCircleChangePage', index => shownBoard.set(Number(index)));
  emitter.addListener('toCourseHome', () => shownBoard.set(VIDEOS_PLACE));
  minePlaces.fill({
    FavouriteTopics: lazyPage(() => import('./FavouriteTopics.tsx'), 'FavouriteTopics'),
    FavouriteTopic: TopicCard,
  });
  searches.fill({
    3: {
      name: '易圈',
      hint: '写主题标题或正文里的词',
      Found: lazyPage(() => import('./FoundTopics.tsx'), 'FoundTopics'),
      isOpen: true,
    },
  });
  const access = AccessType.ANON;
  initStackPages({
    topicPage: {
      access,
      screen: lazyPage(() => import('./TopicPage.tsx'), 'TopicPage'),
      formerNames: formerly('topicPage'),
    },
    postingPage: {
      screen: lazyPage(() => import('./PostingPage.tsx'), 'PostingPage'),
      formerNames: formerly('postingPage'),
    },
    editedArticlePage: {screen: lazyPage(() => import('./EditedArticlePage.tsx'), 'EditedArticlePage')},
    releaseArticlePage: {
      screen: lazyPage(() => import('./PostingPage.tsx'), 'ReleaseArticlePage'),
      formerNames: formerly('releaseArticlePage'),
    },
    upUserPage: {
      access,
      screen: lazyPage(() => import('./Voters.tsx'), 'VotersPage'),
      formerNames: formerly('upUserPage'),
    },
    bbsHomePage: {
      access,
      screen: lazyPage(() => import('./BoardHomePage.tsx'), 'BoardHomePage'),
      formerNames: [...formerly('homePage'), 'bbsShowPage'],
    },
    sameFateMessage: {screen: lazyPage(() => import('./BoardHomePage.tsx'), 'SameFateMessage')},
    bbsApplyPage: {screen: lazyPage(() => import('./BoardApplyPage.tsx'), 'BoardApplyPage')},
    sameLifeCircleHome: {access, screen: lazyPage(() => import('./Circles.tsx'), 'CirclesPage')},
    myTopic: {
      access,
      screen: lazyPage(() => import('./MyTopicPage.tsx'), 'MyTopicPage'),
      formerNames: formerly('myTopic'),
    },
    zyCirclenewsList: {screen: lazyPage(() => import('./CircleNewsPage.tsx'), 'CircleNewsPage')},
  });
}
