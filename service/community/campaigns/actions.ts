import {z} from 'zod';
import {action, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type Campaign, type CampaignType, CampaignState, stateOf} from './campaign.ts';
import {campaignsFor, contributionOf} from './taking.ts';

const MOST = 50;

const moment = (time: number | null) => (time === null ? undefined : {time});
const coins = (hundredths: number | null | undefined) => (hundredths ?? 0) / 100;

const campaignOf = ({minDate, maxDate, startTime, endTime, videoType, ...row}: Campaign) => ({
  ...row,
  state: stateOf({startTime, endTime}),
  videoType: videoType === 1,
  minDate: moment(minDate),
  maxDate: moment(maxDate),
  startTime: {time: startTime},
  endTime: {time: endTime},
});

const type = z.enum(['TOPIC', 'VIDEO']);
const page = {activityId: whole(), page: whole(0), pageSize: whole(10)};

const untilNow: Record<number, string> = {
  [CampaignState.TO_COME]: 'startTime > ?3 AND endTime > ?3',
  [CampaignState.RUNNING]: 'startTime <= ?3 AND endTime > ?3',
  [CampaignState.OVER]: 'endTime <= ?3',
};

type Taking = {type: CampaignType; topicId: number; topicTime: number; totalEffectiveView: number; income: number};

/** `page` is the number of rows that the app holds already. A topic that has been taken out since keeps its row, and its income. */
function topicsOf(db: Database, userId: number, {activityId, page: held, pageSize}: Record<keyof typeof page, number>) {
  const rows = db.all<Taking>(
    `SELECT type, campaignTopic.* FROM campaignTopic JOIN campaign ON id = campaignId
     WHERE userId = ? AND campaignId = ? ORDER BY topicTime DESC, topicId DESC LIMIT ? OFFSET ?`,
    userId,
    activityId,
    Math.max(0, Math.min(pageSize, MOST)),
    Math.max(0, held),
  );
  return rows.map(({type: kind, topicId, topicTime, totalEffectiveView, income}) => {
    const shown = contributionOf(db, kind, topicId);
    return {
      topicTitle: shown?.topicTitle ?? '已删除的投稿',
      forumName: shown?.forumName ?? '',
      topicTime: {time: topicTime},
      cover: shown?.cover ?? '',
      price: shown?.price ?? 0,
      totalView: shown?.totalView ?? 0,
      totalUp: shown?.totalUp ?? 0,
      totalShare: shown?.totalShare ?? 0,
      totalCollect: shown?.totalCollect ?? 0,
      totalEffectiveView,
      totalIncome: coins(income),
    };
  });
}

/** Drives for contributions. Everybody sees the figures of their own contributions only. */
export const topicActivity = {
  getActivity: action({type, state: whole(), start: whole(0), limit: whole(10)}, (asked, {db, userId}) => {
    const rows = db.all<Campaign & {totalTopics: number; income: number | null}>(
      `SELECT campaign.*, count(topicId) AS totalTopics, sum(income) AS income FROM campaign
      LEFT JOIN campaignTopic ON campaignId = campaign.id AND userId = ?1
      WHERE type = ?2 AND ${untilNow[asked.state] ?? '?3 IS NULL'}
      GROUP BY campaign.id ORDER BY startTime DESC, campaign.id DESC LIMIT ?4 OFFSET ?5`,
      userId,
      asked.type,
      Date.now(),
      Math.max(0, Math.min(asked.limit, MOST)),
      Math.max(0, asked.start),
    );
    return {
      data: rows.map(({totalTopics, income, ...row}) => ({
        activity: campaignOf(row),
        totalTopics,
        totalIncome: coins(income),
      })),
    };
  }),

  /** Nothing where there is no such campaign. */
  getActivityById: action({activityId: whole()}, ({activityId}, {db}) => {
    const row = db.get<Campaign>('SELECT * FROM campaign WHERE id = ?', activityId);
    return {data: row && campaignOf(row)};
  }),

  /** Running campaigns for a text that is about to come out. With `topicId` an earlier one is out already. */
  getMatching: action(
    {type, forumName: text(40), length: whole(), price: whole(0), topicId: whole(0)},
    ({topicId, ...asked}, {db}) => {
      const topicTime = contributionOf(db, asked.type, topicId)?.topicTime ?? Date.now();
      return {data: campaignsFor(db, asked.type, {...asked, topicTime}).map(({id, name}) => ({id, name}))};
    },
  ),

  getRewardList: action(page, (asked, {db, userId}) => ({data: topicsOf(db, userId, asked)})),
  getActivityTopics: action(page, (asked, {db, userId}) => ({data: topicsOf(db, userId, asked)})),

  getActivityIncome: action({type}, (asked, {db, userId}) => ({
    data: coins(
      db.get<{income: number | null}>(
        'SELECT sum(income) AS income FROM campaignTopic JOIN campaign ON id = campaignId WHERE userId = ? AND type = ?',
        userId,
        asked.type,
      )?.income,
    ),
  })),

  /**
   * Phones tell what their user has done with a contribution. The service has seen it itself, and counts nothing on a mere word:
   * else anybody could earn for likes that nobody has given.
   */
  countReward: action({topicId: whole(), rewardIds: text(500), activityId: whole(0), type: text(20)}, () => ({})),
};
