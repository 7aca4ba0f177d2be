import type {Database} from '../../ground/database.ts';
import {some} from '../../ground/some.ts';
import {BillKind, book, purseOf} from '../../ground/ledger/index.ts';
import {DAY} from '../../ground/limits.ts';
import type {CampaignType} from './campaign.ts';

type Deed = 'UP' | 'COLLECT' | 'SHARE' | 'EFFECTIVE_VIEW';

type Reward = {id: number; campaignId: number; income: number};

/**
 * Pays an author for what a reader has done with their contribution, such as liking, keeping, sharing or really reading it, where a
 * campaign is running: `countDeed(db, 'TOPIC', id, 'UP', userId)`. A reader counts once, however often they do it, and authors
 * don't count.
 */
export function countDeed(db: Database, type: CampaignType, topicId: number, deed: Deed, by: number | undefined) {
  if (by === undefined) return;
  const now = Date.now();
  const rewards = db.all<Reward>(
    `SELECT reward.id, reward.campaignId, reward.income FROM campaign
     JOIN campaignTopic AS taking ON taking.campaignId = campaign.id AND topicId = ?1
     JOIN campaignReward AS reward ON reward.campaignId = campaign.id AND operationType = ?2
     WHERE type = ?3 AND startTime <= ?4 AND endTime > ?4 AND taking.userId <> ?5`,
    topicId,
    deed,
    type,
    now,
    by,
  );
  for (const {id, campaignId, income} of rewards) {
    if (!db.run('INSERT OR IGNORE INTO campaignRewardCount VALUES (?, ?, ?, ?)', id, topicId, by, now)) continue;
    db.run(
      `UPDATE campaignTopic SET income = income + ?, totalEffectiveView = totalEffectiveView + ?
       WHERE campaignId = ? AND topicId = ?`,
      income,
      deed === 'EFFECTIVE_VIEW',
      campaignId,
      topicId,
    );
  }
}

/** A tenth of a coin. Incomes are counted in hundredths. */
const TENTH = 10;
/** Everything earned before this has been paid long ago. */
const SETTLED = 60 * DAY;
const MOST = 100;

/**
 * Brings into some purses what has been earned since the last time: one line of the bill, and not one for each reader. Answers
 * whether any may be left.
 */
export function payCampaigns(db: Database) {
  const due = db.all<{campaignId: number; userId: number; name: string; earned: number; paid: number}>(
    `SELECT taking.campaignId, taking.userId, name, sum(taking.income) AS earned, coalesce(paid.income, 0) AS paid
     FROM campaignTopic AS taking JOIN campaign ON campaign.id = taking.campaignId
     LEFT JOIN campaignPaid AS paid ON paid.campaignId = taking.campaignId AND paid.userId = taking.userId
     WHERE endTime > ? GROUP BY taking.campaignId, taking.userId HAVING earned - paid >= ${TENTH} LIMIT ${MOST}`,
    Date.now() - SETTLED,
  );
  return some(due, MOST, ({campaignId, userId, name, earned, paid}) => {
    const amount = Math.floor((earned - paid) / TENTH);
    book(db, {
      key: `campaign ${campaignId} ${userId} ${paid}`,
      from: 'house',
      to: purseOf(userId),
      amount,
      kind: {to: BillKind.YBACTIVITY},
      about: {desc: `活动收益：${name}`},
    });
    db.run('INSERT OR REPLACE INTO campaignPaid VALUES (?, ?, ?)', campaignId, userId, paid + amount * TENTH);
  });
}
