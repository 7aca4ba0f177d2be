/*
 * Ties the messages to the rest of the app. Other parts import the stores and types from here,
 * while `initMessages` registers the texts and pages and then starts the listeners. The pages are
 * loaded lazily, so registering them does not load their code.
 */
import {addBadgeCount} from '../../entrance/home/index.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {getTabPages, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {Notice} from '../notices/index.ts';
import {Config} from './Config.ts';
import {newsManager} from './NewsManager.ts';
import type {News} from './records.ts';
import {unreadTotal} from './unread.ts';
import {zyCircleStore} from './ZyCircleStore.ts';

export {zyCircleStore} from './ZyCircleStore.ts';
export {newsManager} from './NewsManager.ts';
export {askForNotices} from './pushGuide.ts';
export type {News} from './records.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** The entry of the list that was pressed. */
    systemNewsList: Partial<News>;
    inviteSystemNews: Partial<News>;
    rewardSystemNews: Partial<News>;
    /** The tab, as a page above others. */
    newCenter: void;
  }
}

/** Keeps the user's messages, and counts those that are new on their tab. */
export function initMessages() {
  initI18n({zh_CN: {public: {news: {ovManager: '系统消息'}}}});
  const center = lazyPage(() => import('./NewsPage.tsx'), 'NewsPage');
  getTabPages().消息.page = center;
  const page = (name: 'SystemNewsList' | 'InviteNewsList' | 'RewardNewsList') => ({
    screen: lazyPage(() => import('./SystemNewsPages.tsx'), name),
  });
  initStackPages({
    newCenter: {screen: center},
    systemNewsList: page('SystemNewsList'),
    inviteSystemNews: page('InviteNewsList'),
    rewardSystemNews: page('RewardNewsList'),
  });
  // Texts and pages are registered before this check, so their names resolve even where messages
  // are switched off. What is skipped is the listening, the notices and the badge count.
  if (!Config.newsConfig.enable) return;
  newsManager().initListen();
  Notice.initNotice();
  if (Config.zyCircle.enable) zyCircleStore.initZyCircle();
  addBadgeCount('news', unreadTotal);
}
