/*
 * Sends the campaign requests of the `topicActivity` group and hands back only the `data` of each
 * reply. Nothing is caught here, so a request that rejects reaches the caller, which decides what
 * the user sees.
 */
import {ask} from '../../ground/network/ask.ts';
import type {ActivityType} from './campaign.ts';

/** What the service knows of campaigns. */
export const ActivityModel = {
  getActivitiesByType: async (type: ActivityType, state: number, start: number, limit: number) =>
    (await ask('topicActivity', 'getActivity', {type, state, start, limit})).data,

  getActivityInfoById: async (activityId: number) => (await ask('topicActivity', 'getActivityById', {activityId})).data,

  /** `page` counts rows, not pages. */
  getActivityCountTopic: async (activityId: number, page: number, pageSize: number) =>
    (await ask('topicActivity', 'getRewardList', {activityId, page, pageSize})).data,

  getActivityIncome: async (type: ActivityType) => (await ask('topicActivity', 'getActivityIncome', {type})).data,
};
