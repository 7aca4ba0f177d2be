import type {Database} from '../database.ts';
import {DAY} from '../limits.ts';

const passUntil = (db: Database, address: string, until: number) =>
  `${until}.${db.get<{signature: string}>('SELECT keyedDigest(?) AS signature', `${address} ${until}`)!.signature}`;

/** The address at which the operator can see for a day what waits for them, or somebody else for `days`. Nobody can guess one. */
export const addressToAudit = (db: Database, address: string, days = 1) =>
  // The same one all day, so that the desk doesn't list another each time.
  `${address}/${passUntil(db, address, (Math.floor(Date.now() / DAY) + 1 + days) * DAY)}`;

/** Whether somebody has come by such an address. */
export function mayAudit(db: Database, address: string, pass: string) {
  const until = Number.parseInt(pass, 10);
  return until > Date.now() && pass === passUntil(db, address, until);
}
