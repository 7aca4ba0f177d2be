import {ask} from '../../ground/network/ask.ts';
import type {ActivityType} from './campaign.ts';

/** What the service knows of campaigns. */
export const ActivityModel = {
  getActivitiesByType: async (type: ActivityType, state: number, start: number, limit: number) =>
    (await ask('topicActivity', 'getActivity', {type, state, start, limit})).data,

  getActivityInfoById: async (activityId: number) => (await ask('topicActivity', 'getActivityById', {activityId})).data,

  getActivityTopicById: async (activityId: number, page: number, pageSize: number) =>
    (await ask('topicActivity', 'getActivityTopics', {activityId, page, pageSize}, {busy: true})).data,

  /** `page` counts rows, not pages. */
  getActivityCountTopic: async (activityId: number, page: number, pageSize: number) =>
    (await ask('topicActivity', 'getRewardList', {activityId, page, pageSize})).data,

  getActivityIncome: async (type: ActivityType) => (await ask('topicActivity', 'getActivityIncome', {type})).data,

  /** Tells of something that rewards are paid for; their ids stand with commas between them. */
  countReward(topicId: number, rewardIds?: string) {
    if (rewardIds) ask('topicActivity', 'countReward', {rewardIds, topicId}).catch(unheard);
  },

  countActivityEffectView(topicId: number, activityId: number) {
    ask('topicActivity', 'countReward', {activityId, topicId, type: 'EFFECTIVE_VIEW'}).catch(unheard);
  },
};

/** An author's income is no matter for the reader who likes or watches something, so failures stay silent. */
const unheard = () => {};
