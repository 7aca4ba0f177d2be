import type {Database} from '../../ground/database.ts';
import {some} from '../../ground/some.ts';
import {type Campaign, type CampaignType, type Conditions, meets, type Window, windowOf} from './campaign.ts';

/** A topic of the circle or a film in the gallery, as its author's statistics show it. */
export type Contribution = Conditions & {
  userId: number;
  topicTitle: string;
  cover: string;
  totalView: number;
  totalUp: number;
  totalShare: number;
  totalCollect: number;
};

type Source = {
  /** The table that keeps them, with the moment of each in `at`, and the condition under which everybody may see one. */
  table: string;
  isShown: string;
  /** Nothing once it has been taken out. */
  read(db: Database, id: number): Contribution | undefined;
};

const sources = new Map<string, Source>();
/**
 * Says where the contributions of each type of campaign are kept, in `service/features.ts`. Another kind of contribution is one
 * more entry.
 */
export const provideContributions = (kept: Record<CampaignType, Source>) => {
  for (const [type, source] of Object.entries(kept)) sources.set(type, source);
};
export const contributionOf = (db: Database, type: CampaignType, id: number) => sources.get(type)?.read(db, id);

const running = (db: Database, type: CampaignType, now: number) =>
  db.all<Campaign>(
    'SELECT * FROM campaign WHERE type = ?1 AND startTime <= ?2 AND endTime > ?2 ORDER BY id',
    type,
    now,
  );

/**
 * Leads people from their own works to the latest campaign that runs, or in which they have taken part: there stands what it has
 * earned them.
 */
export function campaignBanner(db: Database, type: CampaignType, userId: number) {
  const latest =
    running(db, type, Date.now()).at(-1) ??
    db.get<Campaign>(
      `SELECT * FROM campaign WHERE type = ? AND id IN (SELECT campaignId FROM campaignTopic WHERE userId = ?)
       ORDER BY startTime DESC`,
      type,
      userId,
    );
  return {open: latest !== undefined, image: latest?.image ?? ''};
}

/** Running campaigns whose conditions are met. */
export const campaignsFor = (db: Database, type: CampaignType, conditions: Conditions) =>
  running(db, type, Date.now()).filter(campaign => meets(campaign, conditions));

/**
 * Lets something that has just been published take part in the campaigns whose conditions it meets: `takePart(db, 'TOPIC', id)`.
 */
export function takePart(db: Database, type: CampaignType, id: number, campaigns = running(db, type, Date.now())) {
  if (!campaigns.length) return;
  const contribution = contributionOf(db, type, id);
  if (!contribution) return;
  const {userId, topicTime} = contribution;
  for (const campaign of campaigns.filter(each => meets(each, contribution)))
    db.run(
      'INSERT OR IGNORE INTO campaignTopic (campaignId, topicId, userId, topicTime) VALUES (?, ?, ?, ?)',
      campaign.id,
      id,
      userId,
      topicTime,
    );
}

const MOST = 100;

/** Ids above `after`, in their order, of what has been published within this time. */
function publishedIn(db: Database, type: CampaignType, [from, until]: Window, after: number) {
  const {table, isShown} = sources.get(type)!;
  const sql = `SELECT id FROM ${table} WHERE id > ? AND ${isShown} AND at >= ? AND at < ? ORDER BY id LIMIT ?`;
  return db.all<{id: number}>(sql, after, from, until, MOST).map(({id}) => id);
}

/** Lets earlier contributions take part in a campaign that has begun, some at a time. Answers whether any may be left. */
export function openCampaigns(db: Database) {
  const campaign = db.get<Campaign & {readUpTo: number}>(
    'SELECT * FROM campaign WHERE NOT isOpened AND startTime <= ?1 AND endTime > ?1',
    Date.now(),
  );
  if (!campaign) return false;
  const {id: campaignId, type} = campaign;
  let {readUpTo} = campaign;
  const ids = sources.has(type) ? publishedIn(db, type, windowOf(campaign), readUpTo) : [];
  const isMore = some(ids, MOST, id => {
    takePart(db, type, id, [campaign]);
    readUpTo = id;
  });
  db.update('campaign', campaignId, {readUpTo, isOpened: Number(!isMore)});
  return true;
}
