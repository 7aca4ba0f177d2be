import {userZyDataStore} from '../../ground/account/index.ts';
import {noticeStore} from '../notices/index.ts';
import {newsManager} from './NewsManager.ts';
import {zyCircleStore} from './ZyCircleStore.ts';

/** What the dot on the tab stands for. */
export const unreadTotal = () =>
  newsManager().allUnReadNewsSum + noticeStore.unReadNum + zyCircleStore.unReadNum + userZyDataStore.newFansNum;
