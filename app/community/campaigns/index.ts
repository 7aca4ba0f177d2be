/*
 * Registers the screens and texts of the campaigns and declares what data each route takes.
 * Screens are imported lazily, so calling initCampaigns does not load their modules.
 */
import {initI18n} from '../../ground/shell/I18n.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {activityTexts} from './activityTexts.ts';
import type {ActivityEntry, ActivityType} from './campaign.ts';
import {courseTexts} from './texts.ts';

export const CampaignBanner = lazyPage(() => import('./CampaignBanner.tsx'), 'CampaignBanner');
export * from './campaign.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /**
     * Every part of the entry is optional, so the page can also be opened with an id alone.
     */
    activityDetail: Partial<ActivityEntry> & {activityId?: number | string};
    activityInfoDetail: {activityId: number | string; activityType: ActivityType};
    /** Campaigns for articles, and those for films. */
    topicActivityPage: void;
    videoActivityListPage: void;
  }
}

export function initCampaigns() {
  initStackPages({
    activityDetail: {screen: lazyPage(() => import('./ActivityDetailsPage.tsx'), 'ActivityDetailsPage')},
    topicActivityPage: {screen: lazyPage(() => import('./TopicActivityPage.tsx'), 'TopicActivityPage')},
    videoActivityListPage: {screen: lazyPage(() => import('./TopicActivityPage.tsx'), 'VideoActivityPage')},
    activityInfoDetail: {screen: lazyPage(() => import('./ActivityInfoDetailPage.tsx'), 'ActivityInfoDetailPage')},
  });
  // The second argument is the first part of each key. As the table itself starts with `course`,
  // its texts are found under `course.course`, while those below are found under
  // `biz_ui.activity`.
  initI18n(courseTexts, 'course');
  initI18n(activityTexts, 'biz_ui');
}
