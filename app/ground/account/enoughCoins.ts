import {neighbours} from './neighbours.ts';
import {purse} from './purse.ts';

/**
 * Answers whether the user has coins for this price, in tenths: `if (!(await enoughCoins(price))) return;`. A user who lacks some
 * can buy them on a sheet, and then goes on.
 */
export async function enoughCoins(price: number) {
  let missing = price - purse.coins;
  if (missing <= 0) return true;
  while (missing > 0) {
    const bought = await neighbours.sellCoins(missing);
    if (!bought) return false;
    // If the balance could not be read again, nobody must pay a second time.
    missing = Math.min(missing - bought, price - purse.coins);
  }
  return true;
}
