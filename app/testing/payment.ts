import type {Database} from '../../service/ground/database.ts';
import {Config} from '../money/payments/Config.ts';

Config.payManager.pause = 20;

export type Ending = 'paid' | 'cancelled' | 'failed' | 'open';

/** Ends a payment as the user does on the page of the payment service, before they leave it. `delay` keeps the answer back. */
export function leavePayment(db: Database, opened: [name: string, data?: any][], state: Ending, delay = 0) {
  const [name, page] = opened.at(-1) ?? [];
  if (name !== 'webViewPage') throw new Error('Nobody is paying');
  const sql = 'UPDATE standInPayment SET state = ?, answersAt = ? WHERE token = ?';
  db.run(sql, state, Date.now() + delay, page.url.split('/').at(-1));
  page.goBack();
}
