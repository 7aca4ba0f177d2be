import {initBizUi} from '../../ground/kit/bizUi/initBizUi.ts';
import {StackPages} from '../../ground/kit/bizUi/StackPages.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {lazyPage} from '../../ground/shell/pages.ts';
import type {ActivityEntry, ActivityType} from './campaign.ts';
import {courseTexts} from './texts.ts';

export {ActivityModel} from './ActivityModel.ts';
export * from './campaign.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    activityDetail: Partial<ActivityEntry> & {activityId?: number | string};
    activityInfoDetail: {activityId: number | string; activityType: ActivityType};
  }
}

/** Adds the campaign pages to the kit's own and registers them all. */
export function initCampaigns() {
  StackPages.activityDetail = {screen: lazyPage(() => import('./ActivityDetailsPage.tsx'), 'ActivityDetailsPage')};
  StackPages.activityInfoDetail = {
    screen: lazyPage(() => import('./ActivityInfoDetailPage.tsx'), 'ActivityInfoDetailPage'),
  };
  initI18n(courseTexts, 'course');
  initBizUi();
}
