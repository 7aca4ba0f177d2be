import {refuse} from '../action.ts';
import type {Database} from '../database.ts';
import {schedule, unschedule} from '../jobs.ts';
import {BillKind} from './billKinds.ts';

/** Coins are counted in tenths (`point4`): ten of them are one 易币, which is one yuan. */
export type Account =
  `user:${number}` | `held:${string}` | `gifts:${number}` | `order:${number}` | `provider:${string}` | 'house';

export const purseOf = (userId: number): Account => `user:${userId}`;
/** The account that holds the worth of somebody's gifts until they are turned in. */
export const giftsOf = (userId: number): Account => `gifts:${userId}`;
/**
 * The account for what an order has brought in. What the order is for, such as the reward of a question, is paid from it. A coupon
 * leaves it below zero by the part that the house paid.
 */
export const tillOf = (orderId: number): Account => `order:${orderId}`;

/** Told to callers who lack coins, so that the app can offer to recharge. */
export const SHORT_OF_COINS = 4001;

type Kinds = {
  /** The kind of the movement in the bill of the payer, and of the receiver. */
  from?: BillKind;
  to?: BillKind;
};

export type Transfer = {
  /** Names the occasion: a second transfer with the same key moves nothing. */
  key: string;
  from: Account;
  to: Account;
  amount: number;
  kind: Kinds;
  /** Details for the bill. */
  about?: {desc?: string; userId?: number; giftId?: number} & Record<string, unknown>;
  /** The key of an earlier transfer that goes back: the coins return as what they were, as far as there are such coins left. */
  undoes?: string;
  /** The key of another transfer, of whose kinds of coins this one is made up: the house pays in place of what paid that. */
  like?: string;
};

type Purse = {
  balance: number;
  /** The part that somebody has paid for: the owner, or who has paid them with such coins. The rest was given by the house. */
  bought: number;
};

/**
 * Moves coins from one account to another; nothing else does. Amounts are in tenths of a coin.
 * ```ts
 * const kind = {from: BillKind.REWARD, to: BillKind.BEREWARD};
 * book(db, {key: 'reward 12', from: purseOf(userId), to: purseOf(masterId), amount: 50, kind});
 * ```
 * The key names the occasion: a second call with the same key moves nothing and answers false. Somebody without enough coins is
 * refused with the code `SHORT_OF_COINS`. Only what the house gives comes from `'house'`.
 *
 * Coins stay what they were, bought or given, whoever gets them. Only bought ones can be paid out, or else invitations and coupons
 * would be money.
 */
export function book(db: Database, {key, from, to, amount, kind, about = {}, undoes, like}: Transfer): boolean {
  if (!Number.isSafeInteger(amount) || amount <= 0) throw new Error(`${key}: ${amount} is no amount to book`);
  return db.transaction(() => {
    db.makeLasting();
    const done = db.get<{fromAccount: string; toAccount: string; amount: number}>(
      'SELECT fromAccount, toAccount, amount FROM transfer WHERE key = ?',
      key,
    );
    if (done) {
      if (done.fromAccount !== from || done.toAccount !== to || done.amount !== amount)
        throw new Error(`${key} has been booked as something else`);
      return false;
    }
    const purse = purseAt(db, from);
    if (/^(user|held|gifts):/.test(from) && purse.balance < amount) refuse('易币余额不足', {code: SHORT_OF_COINS});
    const bought = undoes
      ? partBack({from, amount}, purse, boughtOf(db, undoes))
      : boughtPart({from, to, amount}, like ? transferred(db, like) : purse);
    if (to.startsWith('provider:') && bought > purse.bought) refuse('可提现余额不足');
    for (const name of [from, to]) db.run('INSERT OR IGNORE INTO account (name) VALUES (?)', name);
    db.run('UPDATE account SET balance = balance - ?, bought = bought - ? WHERE name = ?', amount, bought, from);
    db.run('UPDATE account SET balance = balance + ?, bought = bought + ? WHERE name = ?', amount, bought, to);
    db.insert('transfer', {
      key,
      fromAccount: from,
      toAccount: to,
      amount,
      bought,
      fromKind: kind.from ?? BillKind.OTHER,
      toKind: kind.to ?? BillKind.OTHER,
      about: JSON.stringify(about),
      at: Date.now(),
    });
    for (const name of [from, to])
      if (name.startsWith('user:')) db.afterwards(() => tellOwner(db, Number(name.slice(5))));
    return true;
  });
}

/** Transfers never change, but for what an update mends in them. */
export function mendTransfers<T>(db: Database, work: () => T) {
  const {sql: rule} = db.get<{sql: string}>(`SELECT sql FROM sqlite_master WHERE name = 'transferStays'`)!;
  db.run('DROP TRIGGER transferStays');
  const result = work();
  db.run(rule);
  return result;
}

const listeners = new WeakMap<Database, (userId: number, news: object) => void>();
/** Tells the owner of each purse what is in it, as soon as that has changed. */
export const tellOwners = (db: Database, tell: (userId: number, news: object) => void) => listeners.set(db, tell);
const tellOwner = (db: Database, userId: number) => listeners.get(db)?.(userId, purseNews(db, userId));

export const purseNews = (db: Database, userId: number) => {
  const {balance: point4, bought: withdrawable} = purseAt(db, purseOf(userId));
  return {pageName: 'purse', point4, withdrawable, awaited: awaitedBy(db, userId)};
};

/** How much of a transfer was bought. */
export function boughtPart({from, to, amount}: Pick<Transfer, 'from' | 'to' | 'amount'>, {balance, bought}: Purse) {
  if (from === 'house') return 0;
  if (from.startsWith('provider:') || to.startsWith('provider:')) return amount;
  // People spend given coins first, and the house takes back first what it has given.
  if (from.startsWith('user:') || to === 'house') return Math.max(amount - (balance - bought), 0);
  // Masters who share a reward get the same of both kinds.
  return amount < balance ? Math.floor((bought * amount) / balance) : bought;
}

/**
 * People may have spent such coins since. A payment service or the till of an order gives them back as they came, and the house makes
 * up for it.
 */
function partBack({from, amount}: Pick<Transfer, 'from' | 'amount'>, {balance, bought}: Purse, wanted: number) {
  if (/^(provider|order):/.test(from)) return Math.min(wanted, amount);
  return Math.min(Math.max(wanted, amount - (balance - bought)), amount, bought);
}

const transferred = (db: Database, key: string) =>
  db.get<Purse>('SELECT amount AS balance, bought FROM transfer WHERE key = ?', key)!;
const boughtOf = (db: Database, key: string) => transferred(db, key).bought;

export const purseAt = (db: Database, account: Account) =>
  db.get<Purse>('SELECT balance, bought FROM account WHERE name = ?', account) ?? {balance: 0, bought: 0};

export const balanceOf = (db: Database, account: Account) => purseAt(db, account).balance;

export const coinsOf = (db: Database, userId: number) => balanceOf(db, purseOf(userId));
/** The part of somebody's coins that can be paid out. */
export const withdrawableOf = (db: Database, userId: number) => purseAt(db, purseOf(userId)).bought;

type Hold = {
  /** Such as `offer:55`. */
  name: string;
  from: Account;
  /** The account that gets what is left, if that isn't `from`: a payment service takes nothing back. */
  backTo?: Account;
  amount: number;
  /** The rest then goes back. */
  until: number;
  kind?: Kinds;
  about?: Transfer['about'];
};

/** Puts money aside, such as the reward of an open question, until `share` or `giveBack` ends it. */
export function hold(db: Database, {name, from, backTo = from, amount, until, kind = {}, about}: Hold) {
  db.transaction(() => {
    if (!book(db, {key: `hold ${name}`, from, to: `held:${name}`, amount, kind, about})) return;
    db.run('INSERT OR IGNORE INTO account (name) VALUES (?)', backTo);
    db.insert('held', {name, payer: backTo, endsAt: until});
    schedule(db, 'heldMoney', name, until, {name});
  });
}

type Share = Pick<Transfer, 'to' | 'amount' | 'kind' | 'about'>;

/** Gives held money to those who have earned it, and the rest back. Only the first call does; answers whether this was it. */
export function share(db: Database, name: string, shares: Share[], back: Kinds = {}) {
  return db.transaction(() => {
    const held = db.get<{payer: Account}>('SELECT payer FROM held WHERE name = ? AND NOT isEnded', name);
    if (!held) return false;
    db.run('UPDATE held SET isEnded = 1 WHERE name = ?', name);
    unschedule(db, 'heldMoney', name);
    const from: Account = `held:${name}`;
    for (const [index, part] of shares.entries()) book(db, {...part, key: `share ${name} ${index}`, from});
    const rest = balanceOf(db, from);
    if (rest) book(db, {key: `back ${name}`, from, to: held.payer, amount: rest, kind: back, about: {desc: '退回'}});
    return true;
  });
}

/** Gives all held money back. */
export const giveBack = (db: Database, name: string, kind?: Kinds) => share(db, name, [], kind);

/** What its payer has had back of held money: nobody has earned it, or `payBack` has undone that. */
export const cameBackOf = (db: Database, name: string) =>
  db.get<{amount: number}>(
    `SELECT coalesce(sum(amount), 0) AS amount FROM transfer
     WHERE key = 'back ' || ?1 OR (key BETWEEN 'share ' || ?1 || ' ' AND 'share ' || ?1 || ' ~' AND key GLOB '* back')`,
    name,
  )!.amount;

type Owed = {name: string; from: Account; userId: number; amount: number; kind: BillKind; about?: Transfer['about']};

/**
 * Promises somebody their part of a sale, such as the author of a course. The coins stay in the till of its order until `payOwed`:
 * once they were spent, the buyer could only get others back. `cancelOwed` ends the promise with the sale.
 */
export function owe(db: Database, {name, from, userId, amount, kind, about = {}}: Owed) {
  if (!amount) return;
  const to = purseOf(userId);
  db.run('INSERT OR IGNORE INTO account (name) VALUES (?)', to);
  db.insert('owed', {name, fromAccount: from, toAccount: to, amount, kind, about: JSON.stringify(about)});
  db.afterwards(() => tellOwner(db, userId));
}

type OwedRow = {name: string; toAccount: `user:${number}`; amount: number; kind: BillKind; about: string};

/** Takes out what is owed from this account. */
function takeOwed(db: Database, from: Account) {
  const rows = db.all<OwedRow>('SELECT * FROM owed WHERE fromAccount = ?', from);
  db.run('DELETE FROM owed WHERE fromAccount = ?', from);
  return rows;
}

export const payOwed = (db: Database, from: Account) =>
  db.transaction(() => {
    for (const {name: key, toAccount: to, amount, kind, about} of takeOwed(db, from))
      book(db, {key, from, to, amount, kind: {to: kind}, about: JSON.parse(about)});
  });

export function cancelOwed(db: Database, from: Account) {
  for (const {toAccount} of takeOwed(db, from)) db.afterwards(() => tellOwner(db, Number(toAccount.slice(5))));
}

/** What is still to come to somebody. */
export const awaitedBy = (db: Database, userId: number) =>
  db.get<{sum: number}>('SELECT coalesce(sum(amount), 0) AS sum FROM owed WHERE toAccount = ?', purseOf(userId))!.sum;

/** What somebody who leaves was still to get stays with the house, like their coins. */
export const forgetOwed = (db: Database, userId: number) =>
  db.run('DELETE FROM owed WHERE toAccount = ?', purseOf(userId));
