import {isInNeed} from '../../charts/paipan/index.ts';
import type {Scene} from './scene.ts';

/** Which of the service's readings have to be bought, and what that costs and brings. */
export const readingLock = {
  /** So many of each chart are free, those that matter most; `Infinity` locks none. */
  free: 2,
  /** The same where a reward was paid, or will be: all who come to such a question read what its masters read. */
  freeWithReward: Infinity,
  /** In yuan, for all readings of a chart. An earlier, higher price is struck through. */
  price: 6,
  originalPrice: 6,
  /**
   * The reward, in 易币, with which an asker may publish their chart after buying its readings. It is never more than the price:
   * two people could pass the difference to each other again and again.
   */
  offerAmount: 5,
};

/**
 * How many readings of the chart lie open to the viewer. Readings that the owner has bought are open to all whom they let see the
 * chart.
 */
export function openReadings({db, chart, viewer = 0, isAsker}: Scene) {
  const free = chart.offerStopTime ? readingLock.freeWithReward : readingLock.free;
  if (free === Infinity) return free;
  if (isAsker && isInNeed(db, chart)) return Infinity;
  const isBought = db.get(
    'SELECT 1 FROM readingsBought WHERE chartId = ? AND userId IN (?, ?)',
    chart.id,
    chart.userId,
    viewer,
  );
  return isBought ? Infinity : free;
}
