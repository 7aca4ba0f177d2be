import type {Reply} from '../../ground/network/contract.ts';
import {twoWay} from '../../ground/shell/twoWay.ts';

/** When a contribution must have been made to take part. */
export const SubmissionTimeRange = twoWay({ALL: 0, ACTIVITY: 1, BEFORE: 2, AFTER: 3, BETWEEN: 4});
export const ActivityState = twoWay({died: 0, active: 1, noStart: 2, inProgress: 3, end: 4});
/** Which videos may take part. */
export const ActivityGroup = twoWay({ALL: 0, FREE: 1, CHARGE: 2});

export const ActivityType = {TOPIC: 'TOPIC', VIDEO: 'VIDEO'} as const;
export type ActivityType = keyof typeof ActivityType;

export type ActivityEntry = Reply<'topicActivity', 'getActivity'>['data'][number];
export type Activity = ActivityEntry['activity'];
export type ActivityTopic = Reply<'topicActivity', 'getRewardList'>['data'][number];
