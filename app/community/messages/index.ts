import {addBadgeCount} from '../../entrance/home/index.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {Config} from './Config.ts';
import {newsManager} from './NewsManager.ts';

export {SYSTEM_NEWS_STATE} from './kinds.ts';
export {NewsCommon} from './NewsCommon.ts';
export {newsManager} from './NewsManager.ts';
export type {News, PushedItem, SystemNews as SystemMessage} from './records.ts';

/** Keeps the user's messages, and counts those that are new on their tab. */
export function initMessages() {
  initI18n({zh_CN: {public: {news: {ovManager: '系统消息', goToSelect: '查看'}}}});
  if (!Config.newsConfig.enable) return;
  newsManager().initListen();
  addBadgeCount('news', () => newsManager().allUnReadNewsSum);
}
