import {flag, openAction, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type ChartRow, chartRow, earningsOf, FOUR_PILLARS, glimpseOf, mayReadDear} from '../../charts/paipan/index.ts';
import {ReleaseMode, RUNNING_OFFERS, type RunningOffer} from '../offers/index.ts';

const PAGE = 10;

/** What the viewer has to do with a question. */
type Part = 'own' | 'taken' | 'answered';

export type OfferRow = ChartRow & {
  /** Stands above the others until then; 0 for most. */
  topExpiryTime: number;
  /** For each answer, in tenths. */
  earnings: number;
  places: number;
  placesLeft: number;
  part?: Part;
  /** The viewer has to pass the exam first. */
  isProtected: boolean;
};

/** How far the viewer has come with the questions that a list shows. */
const Progress = {ALL: 0, ANSWERED: 1, OPEN: 2} as const;

const ANSWERED =
  'EXISTS (SELECT 1 FROM offerPlace WHERE chartId = chart.id AND masterId = ? AND answeredAt IS NOT NULL)';
const FREE = 'offer.places > (SELECT count(*) FROM offerPlace WHERE chartId = chart.id)';

const EVERY_KIND = -1;

const shape = {
  /** 1 for charts of the four pillars alone, 0 for all others; every kind by default. */
  type: whole(EVERY_KIND),
  /** First level, and what `selectType` takes of it: 0 everything, 1 all of the first level, 2 one second level. */
  type1ID: whole(-1),
  type2ID: whole(0),
  selectType: whole(0),
  displayType: whole(Progress.ALL),
  isUserTypeOffer: flag(),
  /** How many rows the app holds. It counts only where `after` doesn't name the last of them. */
  limit: whole(0),
  after: whole(0),
  /** When the first page was asked for, as its reply told. */
  asOf: whole(0),
};
type Asked = {[Name in keyof typeof shape]: (typeof shape)[Name]['_output']};

/**
 * One page of the running offers. While somebody reads, offers end and new ones come: each page therefore begins below the last
 * row that the app holds, and not after so many rows.
 */
function page(db: Database, asked: Asked, viewer: number | undefined, best: boolean) {
  const {type, type1ID, type2ID, selectType, displayType, limit, after, asOf} = asked;
  const now = Date.now();
  const since = after && asOf ? asOf : now;
  const order = [
    'offer.topUntil > ?',
    ...(best ? ['chart.offerAmount / offer.places'] : []),
    'chart.offerStartTime',
    'chart.id',
  ];

  const conditions: string[] = [RUNNING_OFFERS];
  const values: (number | undefined)[] = [];
  const add = (condition: string, ...given: (number | undefined)[]) => {
    conditions.push(condition);
    values.push(...given);
  };
  if (type !== EVERY_KIND) add(`(chart.paiPanTypeId = ${FOUR_PILLARS}) = ?`, Number(type === FOUR_PILLARS));
  if (selectType > 0) add('chart.type1 = ?', type1ID);
  if (selectType === 2) add('chart.type2 = ?', type2ID);
  if (displayType === Progress.ANSWERED) add(ANSWERED, viewer);
  if (displayType === Progress.OPEN) add(`NOT ${ANSWERED}`, viewer);
  // Masters who look for questions that they have answered also find those without a free place.
  if (best && displayType !== Progress.ANSWERED)
    add(`${FREE} AND chart.releaseMode = ${ReleaseMode.GRAB} AND chart.userId IS NOT ?`, viewer);
  if (after) {
    const last = `SELECT ${order} FROM chart JOIN offer ON offer.chartId = chart.id WHERE chart.id = ?`;
    add(`chart.offerStartTime <= ? AND (${order}) < (${last})`, since, since, since, after);
  }
  const offers = db.all<RunningOffer>(
    `${conditions.join(' AND ')} ORDER BY ${order.join(' DESC, ')} DESC LIMIT ? OFFSET ?`,
    now,
    ...values,
    since,
    PAGE,
    after ? 0 : Math.max(limit, 0),
  );
  return {data: offerRows(db, offers, viewer), asOf: since};
}

export function offerRows(db: Database, offers: readonly RunningOffer[], viewer: number | undefined) {
  const parts = partsOf(db, offers, viewer);
  return offers.map(offer => offerRow(db, offer, viewer, parts(offer)));
}

function offerRow(db: Database, offer: RunningOffer, viewer: number | undefined, part: Part | undefined): OfferRow {
  const {places, taken, topUntil} = offer;
  const isProtected = !mayReadDear(db, offer, viewer);
  return {
    ...chartRow(offer),
    ...(isProtected ? undefined : glimpseOf(db, offer)),
    topExpiryTime: topUntil > Date.now() ? topUntil : 0,
    earnings: earningsOf(offer, offer),
    places,
    placesLeft: Math.max(0, places - taken),
    part,
    isProtected,
  };
}

function partsOf(db: Database, offers: readonly RunningOffer[], viewer: number | undefined) {
  const places = db.each<{chartId: number; answeredAt: number | null}>(
    'chartId',
    'SELECT chartId, answeredAt FROM offerPlace WHERE chartId IN (SELECT value FROM json_each(?)) AND masterId = ?',
    offers.map(({id}) => id),
    viewer,
  );
  return ({id, userId}: RunningOffer): Part | undefined => {
    if (viewer === userId) return 'own';
    const [place] = places(id);
    return place && (place.answeredAt === null ? 'taken' : 'answered');
  };
}

/** The running questions from which this viewer is excluded. */
const hiddenFrom = (db: Database, viewer: number | undefined) =>
  db
    .all<{id: number}>(
      'SELECT id FROM offerExclusion JOIN chart ON id = chartId WHERE offerExclusion.userId = ? AND offerStopTime > ?',
      viewer,
      Date.now(),
    )
    .map(({id}) => id);

const list = (best: boolean) =>
  openAction(shape, (asked, {db, userId}) => ({
    ...page(db, asked, userId, best),
    excludePidList: hiddenFrom(db, userId),
    // The app drops a reply to another choice than the present one.
    type2ID: asked.type2ID,
  }));

/** The offer hall: running offers, those on top first, then the newest. */
export const offerLists = {
  allOffer: list(false),
  /** For masters who want to earn: questions with free places, the best paid first. */
  getRecomOffer: list(true),
};
