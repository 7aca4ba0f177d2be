import type {Database} from '../../ground/database.ts';
import {type Chart, PaipanType} from '../../charts/paipan/index.ts';

/** How masters may answer a published question. */
export const ReleaseMode = {
  /** The asker hasn't chosen yet. */
  UNDECIDED: 0,
  /** The master whom the asker appoints. */
  PERSONAL: 2,
  /** The masters who take a place first. */
  GRAB: 4,
} as const;

export type Offer = {
  chartId: number;
  places: number;
  leastWords: number;
  topUntil: number;
  choiceEndsAt: number;
  isSettled: number;
  /** In tenths, without what a coupon took off. */
  paid: number;
};

export type Place = {
  chartId: number;
  masterId: number;
  isAppointed: number;
  takenAt: number;
  answeredAt: number | null;
};

export const offerOf = (db: Database, chartId: number) =>
  db.get<Offer>('SELECT * FROM offer WHERE chartId = ?', chartId);

/** Those who may answer, in the order in which they came. */
export const placesOf = (db: Database, chartId: number) =>
  db.all<Place>('SELECT * FROM offerPlace WHERE chartId = ? ORDER BY takenAt, masterId', chartId);

/**
 * Gives a master one of the places, and answers whether there was one left. Whether this master may answer this question is for
 * the caller to ask.
 */
export function takePlace(db: Database, chartId: number, masterId: number, isAppointed = false) {
  return (
    db.run(
      `INSERT OR IGNORE INTO offerPlace (chartId, masterId, isAppointed, takenAt)
       SELECT chartId, ?, ?, ? FROM offer
       WHERE chartId = ? AND places > (SELECT count(*) FROM offerPlace WHERE chartId = offer.chartId)`,
      masterId,
      isAppointed,
      Date.now(),
      chartId,
    ) === 1
  );
}

/** To be called with the first answer of a master that counts: it earns them their part of the reward. */
export const noteAnswer = (db: Database, chartId: number, masterId: number) =>
  db.run(
    'UPDATE offerPlace SET answeredAt = ? WHERE chartId = ? AND masterId = ? AND answeredAt IS NULL',
    Date.now(),
    chartId,
    masterId,
  ) === 1;

export type RunningOffer = Chart & Offer & {taken: number};

/** All running offers. The caller adds conditions (`AND …`) and the end of the query (`pageOf`). Its first value is the time. */
export const RUNNING = `SELECT chart.*, offer.*,
    (SELECT count(*) FROM offerPlace WHERE offerPlace.chartId = chart.id) AS taken
  FROM chart JOIN offer ON offer.chartId = chart.id
  WHERE chart.offerStopTime > ? AND chart.paipanState <> 2 AND chart.isRemoved = 0 AND chart.releaseMode <> ${ReleaseMode.UNDECIDED}`;

/** What masters find in the hall; a question to one master isn't there. */
export const RUNNING_OFFERS = `${RUNNING} AND chart.paipantype = ${PaipanType.PUBLISHED}`;
