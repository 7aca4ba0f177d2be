import {hold, purseOf} from '../../ground/ledger/index.ts';
import type {Database} from '../../ground/database.ts';
import {schedule} from '../../ground/jobs.ts';
import {DAY} from '../../ground/limits.ts';
import type {Chart} from '../../charts/paipan/index.ts';
import {rewardOf} from './ending.ts';
import {offerLevels} from '../../people/levels/index.ts';
import {ReleaseMode} from './offers.ts';

/** The questions that the first community has published already. */
export function seedOffers(db: Database) {
  const now = Date.now();
  for (const {id, userId, offerAmount, offerStopTime} of db.all<Chart>('SELECT * FROM chart WHERE paipantype = 0')) {
    const {priceLevel, masters, leastWords} = offerLevels.findLast(({money}) => money <= offerAmount) ?? offerLevels[0];
    const endsAt = offerStopTime!;
    const isSettled = endsAt <= now;
    db.update('chart', id, {priceLevel, releaseMode: ReleaseMode.GRAB});
    db.insert('offer', {chartId: id, places: masters, leastWords, isSettled, paid: offerAmount * 10});
    if (isSettled) continue;
    const [amount, backTo] = [offerAmount * 10, purseOf(userId)];
    hold(db, {name: rewardOf(id), from: 'house', backTo, amount, until: endsAt + DAY});
    schedule(db, 'offerEnds', id, endsAt, {chartId: id});
  }
}
