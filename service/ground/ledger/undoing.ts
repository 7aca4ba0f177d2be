import type {Database} from '../database.ts';
import {DAY} from '../limits.ts';
import {BillKind} from './billKinds.ts';
import {type Account, book, purseAt, tillOf} from './ledger.ts';

/** So long after somebody has paid for it they get their money if it is taken away. Later they have had the use of it. */
const RECENT = 30 * DAY;
export const isRecent = (at: number) => Date.now() - at < RECENT;

/** No order stands behind what people buy from each other with a single press. */
export const NO_ORDER = 0;

type Earned = {fromAccount: Account; toAccount: Account; amount: number; bought: number; at: number};

const transferOf = (db: Database, key: string) =>
  db.get<Earned>('SELECT fromAccount, toAccount, amount, bought, at FROM transfer WHERE key = ?', key);

/**
 * What somebody can still return of what they have earned. Bought coins can stand in for given ones, and never the other way round:
 * whoever gets them back could have them paid out.
 */
function leftOf(db: Database, {toAccount, amount, bought}: Earned) {
  const purse = purseAt(db, toAccount);
  const money = Math.min(bought, purse.bought);
  return money + Math.min(amount - bought, purse.balance - money);
}

/** Takes back what somebody has earned, as far as they still have it. Once, unless it has been restored since. */
export function takeBack(db: Database, key: string, to: Account, desc: string) {
  const taken = `${key} taken${turnOf(db, key)}`;
  const earned = transferOf(db, key)!;
  const amount = leftOf(db, earned);
  if (!amount || transferOf(db, taken)) return;
  const kind = {from: BillKind.POST_LEDGER_HISTORY};
  book(db, {key: taken, from: earned.toAccount, to, amount, kind, about: {desc}, undoes: key});
}

/**
 * Undoes what somebody has earned lately, such as by a text that is gone. Whoever has paid for it gets it back, or `part` of it. What
 * its writer has spent since comes from the house.
 */
export function payBack(db: Database, key: string, desc: string, part?: {to: Account; amount: number}) {
  const paid = transferOf(db, key)!;
  if (!isRecent(paid.at)) return;
  const from = tillOf(NO_ORDER);
  takeBack(db, key, from, desc);
  const {to, amount} = part ?? {to: paid.fromAccount, amount: paid.amount};
  const back = `${key} back`;
  const kind = {to: BillKind.LEDGER_HISTORY};
  // Once: who has paid keeps it whatever is decided later.
  if (amount && !transferOf(db, back)) book(db, {key: back, from, to, amount, kind, about: {desc}, undoes: key});
}

/** It was wrong to undo it: its writer has again what was taken. The house pays for that, and not who had paid before. */
export function earnAgain(db: Database, key: string, desc: string) {
  const turn = turnOf(db, key);
  const undoes = `${key} taken${turn}`;
  const taken = transferOf(db, undoes);
  if (!taken) return;
  const {fromAccount: to, toAccount: from, amount} = taken;
  book(db, {
    key: `${key} restored${turn}`,
    from,
    to,
    amount,
    kind: {to: BillKind.LEDGER_HISTORY},
    about: {desc},
    undoes,
  });
}

/** What was undone and restored can be undone again. The first time has no number. */
function turnOf(db: Database, key: string) {
  let turn = '';
  for (let times = 2; transferOf(db, `${key} restored${turn}`); times++) turn = ` ${times}`;
  return turn;
}

/**
 * Does something, and says how many people get coins by it or lose some, how many coins, and how much money that costs the house: bought
 * coins which neither their payer nor anybody else has brought in.
 */
export function costOf(db: Database, work: () => void) {
  const {last} = db.get<{last: number}>('SELECT coalesce(max(id), 0) AS last FROM transfer')!;
  work();
  const moved = db.get<Record<'winners' | 'won' | 'losers' | 'lost', number>>(
    `SELECT count(*) FILTER (WHERE coins > 0) AS winners, coalesce(sum(max(coins, 0)), 0) AS won,
       count(*) FILTER (WHERE coins < 0) AS losers, coalesce(sum(max(-coins, 0)), 0) AS lost FROM (
       SELECT sum(amount) AS coins FROM (
         SELECT fromAccount AS name, -amount AS amount FROM transfer WHERE id > ?1
         UNION ALL SELECT toAccount, amount FROM transfer WHERE id > ?1
       ) WHERE name GLOB 'user:*' GROUP BY name)`,
    last,
  )!;
  const {cost} = db.get<{cost: number}>(
    `WITH moved AS (
       SELECT fromAccount AS name, -bought AS change FROM transfer WHERE id > ?1
       UNION ALL SELECT toAccount, bought FROM transfer WHERE id > ?1
     ), changed AS (
       SELECT bought AS after, bought - sum(change) AS before FROM moved JOIN account USING (name)
       WHERE name GLOB 'order:*' OR name = 'house' GROUP BY name
     )
     SELECT coalesce(sum(min(before, 0) - min(after, 0)), 0) AS cost FROM changed`,
    last,
  )!;
  return {...moved, cost};
}
