/*
 * Two screens wrap the same tabs for different activity types. With `scrolls={false}` the page
 * leaves scrolling to its content.
 */
import {Page} from '../../ground/kit/Page.tsx';
import {YCActivityScrollTab} from './YCActivityScrollTab.tsx';

export const TopicActivityPage = () => (
  <Page title="我的文章" scrolls={false}>
    <YCActivityScrollTab activityType="TOPIC" />
  </Page>
);

/** Campaigns for films. */
export const VideoActivityPage = () => (
  <Page title="视频活动" scrolls={false}>
    <YCActivityScrollTab activityType="VIDEO" />
  </Page>
);
