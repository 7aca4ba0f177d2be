import type {JobContext} from '../../ground/jobs.ts';
import {BillKind, purseOf, share} from '../../money/ledger/index.ts';
import type {Chart} from '../../charts/paipan/index.ts';
import {offerOf, placesOf} from './offers.ts';

/** Where the reward of a question lies until it ends. */
export const rewardOf = (chartId: number) => `offer ${chartId}`;

/** Every master who has answered earns one place's part of the reward. The parts of the others return to the asker. */
export function offerEnds({chartId}: {chartId: number}, {db}: JobContext) {
  const offer = offerOf(db, chartId);
  const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId);
  if (!offer || !chart || offer.isSettled) return;
  db.run('UPDATE offer SET isSettled = 1 WHERE chartId = ?', chartId);
  const amount = Math.floor((chart.offerAmount * 10) / offer.places);
  const earners = placesOf(db, chartId).filter(({answeredAt}) => answeredAt !== null);
  const shares = earners.map(({masterId}) => ({
    to: purseOf(masterId),
    amount,
    kind: {to: BillKind.BEREWARD},
    about: {desc: chart.desc, userId: chart.userId, paipanId: chartId},
  }));
  share(db, rewardOf(chartId), shares, {to: BillKind.REWARD});
}
