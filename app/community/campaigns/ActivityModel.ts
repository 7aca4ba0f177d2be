import {HttpConnection} from '../../ground/network/HttpConnection.ts';
import type {ActivityType} from './campaign.ts';

const quiet = () => new HttpConnection().setShowState(false);

/** What the service knows of campaigns. */
export const ActivityModel = {
  getActivitiesByType: async (type: ActivityType, state: number, start: number, limit: number) =>
    (await quiet().post('topicActivity', 'getActivity', {type, state, start, limit})).data,

  getActivityInfoById: async (activityId: number) =>
    (await quiet().post('topicActivity', 'getActivityById', {activityId})).data,

  getActivityTopicById: async (activityId: number, page: number, pageSize: number) =>
    (await new HttpConnection().post('topicActivity', 'getActivityTopics', {activityId, page, pageSize})).data,

  /** `page` counts rows, not pages. */
  getActivityCountTopic: async (activityId: number, page: number, pageSize: number) =>
    (await quiet().post('topicActivity', 'getRewardList', {activityId, page, pageSize})).data,

  getActivityIncome: async (type: ActivityType) =>
    (await quiet().post('topicActivity', 'getActivityIncome', {type})).data,

  /** Tells of something that rewards are paid for; their ids stand with commas between them. */
  countReward(topicId: number, rewardIds?: string) {
    if (rewardIds) quiet().post('topicActivity', 'countReward', {rewardIds, topicId}).catch(unheard);
  },

  countActivityEffectView(topicId: number, activityId: number) {
    const params = {activityId, topicId, type: 'EFFECTIVE_VIEW'};
    quiet().post('topicActivity', 'countReward', params).catch(unheard);
  },
};

/** Who likes or watches something has nothing to do with what its author earns. */
const unheard = () => {};
