import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    topicPage: {topicId: number; postId?: number};
    /** `gid` is the board to write in, `forumId` its part. */
    postingPage: {gid?: number; forumId?: number} | void;
    searchTopicPage: void;
    zyCirclenewsList: void;
  }
}

export const CirclePage = lazyPage(() => import('./CirclePage.tsx'), 'CirclePage');

export function initForum() {
  const access = AccessType.ANON;
  initStackPages({
    topicPage: {access, screen: lazyPage(() => import('./TopicPage.tsx'), 'TopicPage')},
    postingPage: {screen: lazyPage(() => import('./PostingPage.tsx'), 'PostingPage')},
    searchTopicPage: {access, screen: lazyPage(() => import('./SearchTopicPage.tsx'), 'SearchTopicPage')},
    zyCirclenewsList: {screen: lazyPage(() => import('./CircleNewsPage.tsx'), 'CircleNewsPage')},
  });
}
