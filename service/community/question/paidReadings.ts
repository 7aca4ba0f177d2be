import {action, refuse, whole} from '../../ground/action.ts';
import {keepOpenTo, refuseInNeed} from '../../charts/paipan/index.ts';
import {BillKind, tillOf} from '../../ground/ledger/index.ts';
import type {Goods} from '../../money/orders/index.ts';
import {publishForNothing} from '../offers/index.ts';
import {readingLock} from './readingLock.ts';
import {sortedReadings} from './readings.ts';
import {openScene, type Scene} from './scene.ts';

/** All readings of a chart that aren't free. */
export const readingsForSale: Goods = {
  offer({paipanId, shareKey}, {db, userId}) {
    const {length} = sortedReadings(openScene(db, paipanId, userId, shareKey)).locked;
    if (!length) refuse('推演已经全部解锁');
    return {
      price: readingLock.price * 10,
      name: `解锁 ${length} 条推演`,
      about: {offerAmount: readingLock.offerAmount},
    };
  },

  kind: {from: BillKind.BIG_DATA_UNLOCK},

  deliver({id: orderId, userId, wanted: {paipanId, shareKey}, about: {offerAmount}}, {db}) {
    const scene = openScene(db, paipanId, userId, shareKey);
    // Paid twice, or published with a reward meanwhile: who is refused here gets their money back.
    if (!sortedReadings(scene).locked.length) refuse('推演已经全部解锁');
    db.insert('readingsBought', {chartId: paipanId, userId, orderId, offerAmount: scene.isAsker ? offerAmount : 0});
    keepOpenTo(db, paipanId, userId);
  },
};

type Purchase = {offerAmount: number; orderId: number};

const purchaseOf = ({db, chart, viewer = 0}: Scene) =>
  db.get<Purchase>(
    'SELECT offerAmount, orderId FROM readingsBought WHERE chartId = ? AND userId = ?',
    chart.id,
    viewer,
  );

/** The reward, in 易币, with which the viewer can publish the question for nothing. */
const freeOfferOf = (scene: Scene) => (scene.chart.offerStopTime ? 0 : (purchaseOf(scene)?.offerAmount ?? 0));

/** The readings that aren't open to the viewer, the way to open them, and the rest of an earlier purchase. */
export function lockOf(scene: Scene, labels = sortedReadings(scene).locked) {
  const {price, originalPrice, offerAmount} = readingLock;
  const freeOffer = freeOfferOf(scene);
  if (!labels.length && !freeOffer) return undefined;
  const canOffer = scene.isAsker && !scene.chart.offerStopTime;
  return {labels, price, originalPrice, offerAmount: canOffer ? offerAmount : 0, freeOffer};
}

export const paidReadings = {
  /** Publishes a question with the reward that its readings have brought along. */
  convertToOffer: action({paipanId: whole()}, ({paipanId}, context) => {
    const {db, userId} = context;
    const scene = openScene(db, paipanId, userId);
    const offerAmount = freeOfferOf(scene);
    if (!offerAmount) refuse('这个占问不能免费发布');
    if (!scene.chart.desc.trim()) refuse('请先写下占问');
    refuseInNeed(db, scene.chart);
    db.run('UPDATE readingsBought SET offerAmount = 0 WHERE chartId = ? AND userId = ?', paipanId, userId);
    publishForNothing(context, scene.chart, offerAmount, tillOf(purchaseOf(scene)!.orderId));
    return {offerAmount};
  }),
};
