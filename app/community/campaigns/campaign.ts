import type {Reply} from '../../ground/network/contract.ts';
import {twoWay} from '../../ground/shell/twoWay.ts';

/** When a contribution must have been made to take part. */
export const SubmissionTimeRange = twoWay({ALL: 0, ACTIVITY: 1, BEFORE: 2, AFTER: 3, BETWEEN: 4});
export const ActivityState = twoWay({died: 0, active: 1, noStart: 2, inProgress: 3, end: 4});
/** Which videos may take part. */
export const ActivityGroup = twoWay({ALL: 0, FREE: 1, CHARGE: 2});

export const ActivityType = {TOPIC: 'TOPIC', VIDEO: 'VIDEO'} as const;
export type ActivityType = keyof typeof ActivityType;

/** The deed for which a reward is paid. */
export const OperationType = {UP: 'UP', COLLECT: 'COLLECT', SHARE: 'SHARE', EFFECTIVE_VIEW: 'EFFECTIVE_VIEW'} as const;

/** The condition for a view to count: a part of the section's length in percent, seconds, or steps of seconds. */
export const ViewCondType = twoWay({RATIO: 0, FIX: 1, LADDER: 2});
/** The same as the service writes them. */
export const ViewCondTypeStr = {RATIO: 'RATIO', FIX: 'FIX', LADDER: 'LADDER'} as const;

export const LoadState = {PULL_UP_LOADING: 'pullUpLoading', LOADING: 'loading', LOADED: 'loaded'} as const;
export type LoadState = (typeof LoadState)[keyof typeof LoadState];

export type ActivityEntry = Reply<'topicActivity', 'getActivity'>['data'][number];
export type Activity = ActivityEntry['activity'];
export type ActivityTopic = Reply<'topicActivity', 'getRewardList'>['data'][number];
