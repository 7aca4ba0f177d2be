import {userZyDataStore} from '../../ground/account/index.ts';
import {noticeStore} from '../notices/index.ts';
import {newsManager} from './NewsManager.ts';
import {zyCircleStore} from './ZyCircleStore.ts';

/** The number behind the dot on the tab. */
export const unreadTotal = () =>
  newsManager().allUnReadNewsSum + noticeStore.unReadNum + zyCircleStore.unReadNum + userZyDataStore.newFansNum;
