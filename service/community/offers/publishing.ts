import {refuse, type Teller} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type JobContext, schedule} from '../../ground/jobs.ts';
import {DAY, HOUR, MINUTE} from '../../ground/limits.ts';
import {
  type Chart,
  checkNotRemoved,
  earningsOf,
  isDeleted,
  isInNeed,
  letRead,
  meantCategory,
  offerStateOf,
  ownChart,
  PaipanType,
  refuseInNeed,
  tellWatchers,
} from '../../charts/paipan/index.ts';
import {type Account, BillKind, book, cameBackOf, hold, purseOf, tillOf} from '../../ground/ledger/index.ts';
import {type Goods, worthOf} from '../../money/orders/index.ts';
import {tell} from '../../ground/messages/index.ts';
import {rewardOf} from './ending.ts';
import {leastLevel, type OfferLevel, offerLevels} from '../../people/levels/index.ts';
import {type Offer, offerOf, type Place, placesOf, ReleaseMode, takePlace} from './offers.ts';

const RUNS = 3 * DAY;
/** So long the asker can choose masters before everybody may answer. */
const CHOICE = 10 * MINUTE;
/** So long appointed masters have before the places that they leave open are everybody's. */
export const APPOINTED = 12 * HOUR;
/** Each choice gives all of them the whole time again. */
export const appointedUntil = (appointed: readonly Place[]) =>
  Math.max(...appointed.map(({takenAt}) => takenAt)) + APPOINTED;

const levelOf = (priceLevel: number) => offerLevels.find(level => level.priceLevel === priceLevel);

/** The level that has been paid already: a running reward can be raised for the difference. */
const paidLevel = (chart: Chart) => (offerStateOf(chart) === 1 ? chart.priceLevel : 0);

const isToOneMaster = ({paipantype}: Chart) => paipantype === PaipanType.TO_ONE_MASTER;

type About = {chartId: number; from: number; to: number};

/** The reward of a question: it is published with the payment, or its running reward is raised. */
export const releasePaipan: Goods = {
  offer({paipanId, level: priceLevel}, {db, userId}) {
    const chart = ownChart(db, paipanId, userId);
    checkNotRemoved(db, paipanId);
    const level = levelOf(priceLevel) ?? refuse('请选择悬赏金额');
    if (!chart.desc.trim()) refuse('请先写下占问');
    refuseInNeed(db, chart);
    if (offerStateOf(chart) === 2) refuse('悬赏已结束，请重新发布');
    if (isToOneMaster(chart)) refuse('这个占问已经交给一位大师');
    const from = paidLevel(chart);
    if (from >= priceLevel) refuse('这个占问已经发布了');
    const price = (level.money - (from ? chart.offerAmount : 0)) * 10;
    const about: About = {chartId: chart.id, from, to: priceLevel};
    return {
      price,
      name: from ? '追加悬赏' : `请 ${level.masters} 位大师解读`,
      about,
      type1id: meantCategory(chart).type1,
    };
  },

  kind: {from: BillKind.REWARD},

  deliver(order, context) {
    const {id, userId, price, about} = order;
    const {db} = context;
    const {chartId, from, to} = about as About;
    const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId)!;
    const paid = worthOf(order);
    const isGone =
      offerStateOf(chart) === 2 || isDeleted(chart) || chart.isRemoved || isToOneMaster(chart) || isInNeed(db, chart);
    // Paid twice, from two phones or in two ways, or deleted meanwhile, or they need help first: this payment is theirs to spend.
    if (isGone || paidLevel(chart) !== from) {
      const desc = '没有用上，已退回易币';
      if (paid)
        book(db, {
          key: `twice ${id}`,
          from: tillOf(id),
          to: purseOf(userId),
          amount: paid,
          kind: {to: BillKind.REWARD},
          about: {desc},
        });
      return {data: {paipanId: chartId, isTwice: true}, isReturned: true};
    }
    const level = levelOf(to)!;
    if (from) raise(context, chart, level, {id, price, paid});
    else publish(context, chart, level, {price, paid, from: tillOf(id)});
    return {data: {paipanId: chartId, isTwice: false}};
  },

  returnNote({id}, {db}) {
    const sql = `SELECT about ->> 'chartId' AS chartId FROM payOrder WHERE id = ?`;
    const amount = cameBackOf(db, rewardOf(db.get<{chartId: number}>(sql, id)!.chartId));
    return amount ? `（已退回 ${amount / 10} 易币）` : '';
  },
};

type Payment = {price: number; paid: number; from: Account};

function publish(context: Teller, chart: Chart, level: OfferLevel, {price, paid, from}: Payment) {
  const {db} = context;
  const {masters: places, leastWords, canAppoint, isTop, priceLevel, money: offerAmount} = level;
  const now = Date.now();
  const releaseMode = canAppoint ? ReleaseMode.UNDECIDED : ReleaseMode.GRAB;
  const choiceEndsAt = canAppoint ? now + CHOICE : 0;
  begin(db, chart, {
    asked: {paipantype: PaipanType.PUBLISHED, releaseMode, priceLevel, offerAmount},
    offer: {places, leastWords, paid, choiceEndsAt, topUntil: isTop ? now + RUNS : 0},
    price,
    from,
  });
  if (choiceEndsAt) schedule(db, 'offerOpens', chart.id, choiceEndsAt, {chartId: chart.id});
  else announce(context, chart.id);
}

/** A question that costs its asker nothing more: what no master earns stays with the house. `from` has paid for the reward. */
export const publishForNothing = (context: Teller, chart: Chart, money: number, from: Account) =>
  publish(context, chart, {...offerLevels[0], money}, {price: money * 10, paid: 0, from});

type Beginning = {asked: Partial<Chart>; offer: Partial<Offer>; price: number; from: Account};

/** From now on the reward lies aside, until somebody has earned it or the time is over. */
function begin(db: Database, chart: Chart, {asked, offer, price, from}: Beginning) {
  const {id, userId} = chart;
  checkNotRemoved(db, id);
  const now = Date.now();
  const endsAt = now + RUNS;
  // Masters look for questions by their category.
  db.update('chart', id, {...asked, ...meantCategory(chart), offerStartTime: now, offerStopTime: endsAt});
  db.insert('offer', {chartId: id, ...offer});
  const name = rewardOf(id);
  hold(db, {name, from, backTo: purseOf(userId), amount: price, until: endsAt + DAY});
  schedule(db, 'offerEnds', id, endsAt, {chartId: id});
}

/**
 * Gives a question to one master, who alone may read and answer it: an offer with a single place. Its `paipantype` keeps it out of
 * all lists of published charts. The price is in tenths.
 */
export function askOneMaster(
  db: Database,
  chart: Chart,
  {masterId, price, leastWords, from}: {masterId: number; price: number; leastWords: number; from: Account},
) {
  const {PERSONAL: releaseMode} = ReleaseMode;
  begin(db, chart, {
    asked: {paipantype: PaipanType.TO_ONE_MASTER, releaseMode, priceLevel: 0, offerAmount: price / 10},
    offer: {places: 1, leastWords, paid: price},
    price,
    from,
  });
  takePlace(db, chart.id, masterId, true);
  letRead(db, chart.id, masterId);
}

function raise(context: Teller, chart: Chart, level: OfferLevel, order: {id: number; price: number; paid: number}) {
  const {db} = context;
  const {masters: places, leastWords, money: offerAmount, priceLevel, isTop} = level;
  book(db, {
    key: `raise ${order.id}`,
    from: tillOf(order.id),
    to: `held:${rewardOf(chart.id)}`,
    amount: order.price,
    kind: {},
  });
  db.update('chart', chart.id, {priceLevel, offerAmount});
  db.run(
    'UPDATE offer SET places = ?, leastWords = ?, paid = paid + ?, topUntil = ? WHERE chartId = ?',
    places,
    leastWords,
    order.paid,
    isTop ? chart.offerStopTime : 0,
    chart.id,
  );
  tellWatchers(context, chart.id, 'question');
  const amount = earningsOf({offerAmount}, {places});
  for (const {masterId: to} of placesOf(db, chart.id))
    tell(context, 'offerRaised', {from: chart.userId, to, paipanId: chart.id, amount});
}

/** Lets every master take the places that are left. Appointed masters who haven't answered lose theirs, and are returned. */
export function openToAll(context: Teller, chartId: number) {
  const {db} = context;
  const awaited = placesOf(db, chartId).filter(({isAppointed, answeredAt}) => isAppointed && answeredAt === null);
  db.run('DELETE FROM offerPlace WHERE chartId = ? AND isAppointed = 1 AND answeredAt IS NULL', chartId);
  db.update('chart', chartId, {releaseMode: ReleaseMode.GRAB});
  db.run('UPDATE offer SET choiceEndsAt = 0 WHERE chartId = ?', chartId);
  tellWatchers(context, chartId, 'question');
  announce(context, chartId);
  return awaited.map(({masterId}) => masterId);
}

/** So many masters are told at once. More of them would hold everybody else up. */
const TOLD = 100;

/** Tells the masters who want to hear of new questions, and can answer this one: those behind `after`, and soon the others. */
function announce(context: Teller, chartId: number, after = 0, at = Date.now()) {
  const {db} = context;
  const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId)!;
  const {userId, priceLevel} = chart;
  const masters = db.all<{userId: number}>(
    `SELECT userId FROM receiveSwitch JOIN standing USING (userId)
     WHERE isOn = 1 AND isNewEnterState = 1 AND masterLevel >= ? AND userId <> ?
       AND userId NOT IN (SELECT masterId FROM offerPlace WHERE chartId = ?)
       AND userId NOT IN (SELECT blackId FROM blacklist WHERE blacklist.userId = ?)
       AND userId > ? ORDER BY userId LIMIT ${TOLD}`,
    leastLevel(priceLevel),
    userId,
    chartId,
    userId,
    after,
  );
  const amount = earningsOf(chart, offerOf(db, chartId)!);
  for (const {userId: to} of masters) tell(context, 'newOffer', {to, paipanId: chartId, amount});
  if (masters.length === TOLD)
    schedule(db, 'offerAnnounced', chartId, at, {chartId, after: masters.at(-1)!.userId, at});
}

export function offerAnnounced(
  {chartId, after, at}: {chartId: number; after: number; at: number},
  context: JobContext,
) {
  const chart = context.db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId);
  if (!chart || isDeleted(chart) || offerStateOf(chart) !== 1) return;
  if (chart.isRemoved) return false;
  announce(context, chartId, after, at);
}

/** The asker has chosen nobody in time, or the chosen masters haven't answered. */
export function offerOpens({chartId}: {chartId: number}, context: JobContext) {
  const {db} = context;
  const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId);
  const offer = offerOf(db, chartId);
  if (!chart || !offer || offerStateOf(chart) !== 1 || chart.releaseMode === ReleaseMode.GRAB) return;
  const answered = placesOf(db, chartId).filter(({answeredAt}) => answeredAt !== null).length;
  // It may be restored, lose an answer or get more places.
  if (chart.isRemoved || answered === offer.places) return false;
  for (const to of openToAll(context, chartId)) tell(context, 'placeLapsed', {to, paipanId: chartId});
  tell(context, 'offerOpened', {to: chart.userId, paipanId: chartId});
}
