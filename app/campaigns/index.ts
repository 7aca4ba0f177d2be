/*
 * Puts two campaign pages, loaded on demand, into the kit's shared page table and adds their texts
 * before the kit starts.
 */
import {initBizUi} from '../kit/bizUi/initBizUi.ts';
import {StackPages} from '../kit/bizUi/StackPages.ts';
import {initI18n} from '../shell/I18n.ts';
import {lazyPage} from '../shell/pages.ts';
import {courseTexts} from './texts.ts';

export {ActivityModel} from './ActivityModel.ts';
export * from './campaign.ts';

/** Adds the campaign pages to the kit's own and registers them all. */
export function initCampaigns() {
  StackPages.activityDetail = {screen: lazyPage(() => import('./ActivityDetailsPage.tsx'), 'ActivityDetailsPage')};
  StackPages.activityInfoDetail = {
    screen: lazyPage(() => import('./ActivityInfoDetailPage.tsx'), 'ActivityInfoDetailPage'),
  };
  initI18n(courseTexts, 'course');
  // By now both entries must be in `StackPages`, because this call registers what the table holds.
  initBizUi();
}
