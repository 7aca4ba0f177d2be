/** How far a campaign is, by its dates. */
export const CampaignState = {TO_COME: 2, RUNNING: 3, OVER: 4} as const;
const Group = {FREE: 1, CHARGED: 2};
const Range = {ACTIVITY: 1, BEFORE: 2, AFTER: 3, BETWEEN: 4};

export type CampaignType = 'TOPIC' | 'VIDEO';

export type Campaign = {
  id: number;
  name: string;
  image: string;
  type: CampaignType;
  group: number;
  range: number;
  minDate: number | null;
  maxDate: number | null;
  minLength: number;
  maxLength: number;
  videoType: number;
  forum: string;
  startTime: number;
  endTime: number;
  content: string;
};

export const stateOf = ({startTime, endTime}: Pick<Campaign, 'startTime' | 'endTime'>, now = Date.now()) =>
  // The operator may have ended it before it began.
  now >= endTime ? CampaignState.OVER : now < startTime ? CampaignState.TO_COME : CampaignState.RUNNING;

/** What the conditions of campaigns speak of. */
export type Conditions = {
  topicTime: number;
  /** Signs of an article, seconds of a film. */
  length: number;
  forumName: string;
  /** Tenths of a yuan */
  price: number;
  /** A film of several lessons. */
  isSeveral?: boolean;
};

export type Window = readonly [from: number, until: number];

/** Contributions from the first moment on, and until before the second one. */
export function windowOf({range, minDate, maxDate, startTime, endTime}: Campaign): Window {
  if (range === Range.ACTIVITY) return [startTime, endTime];
  const from = range === Range.AFTER || range === Range.BETWEEN ? minDate : undefined;
  const until = range === Range.BEFORE || range === Range.BETWEEN ? maxDate : undefined;
  return [from ?? 0, until ?? Number.MAX_SAFE_INTEGER];
}

export function meets(campaign: Campaign, conditions: Conditions) {
  const {topicTime, length, forumName, price, isSeveral = false} = conditions;
  const {type, group, minLength, maxLength, videoType, forum} = campaign;
  const [from, until] = windowOf(campaign);
  return (
    topicTime >= from &&
    topicTime < until &&
    length >= minLength &&
    // The app tells writers of articles only the least length.
    (type === 'TOPIC' || maxLength <= 0 || length <= maxLength) &&
    (type === 'TOPIC' || isSeveral === (videoType === 1)) &&
    (group !== Group.FREE || price === 0) &&
    (group !== Group.CHARGED || price > 0) &&
    (!forum.trim() || forum.trim() === forumName)
  );
}
