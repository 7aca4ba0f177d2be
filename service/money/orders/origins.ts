import type {Database} from '../../ground/database.ts';
import {type Account, BillKind, boughtPart, mendTransfers} from '../../ground/ledger/index.ts';

type Row = {
  id: number;
  key: string;
  fromAccount: Account;
  toAccount: Account;
  amount: number;
  fromKind: number;
  about: string;
};

/**
 * Works out which coins were bought, from the first transfer on, for books that were kept before that was noted. Income from
 * orders and gifts lay in the house then: now it gets an account of its own.
 */
export function findOrigins(db: Database) {
  const transfers = db.all<Row>('SELECT * FROM transfer ORDER BY id');
  if (!transfers.length) return;
  const purses = new Map<Account, {balance: number; bought: number}>();
  const purseAt = (name: Account) => purses.get(name) ?? purses.set(name, {balance: 0, bought: 0}).get(name)!;
  const parts = new Map<string, number>();
  /** The account that the last transfer went to. The next one may pass the coins on. */
  let last: Account = 'house';
  mendTransfers(db, () => {
    for (const row of transfers) {
      const {id, key, amount} = row;
      const from = row.fromAccount === 'house' ? payerOf(db, row, last) : row.fromAccount;
      const to = row.toAccount === 'house' ? receiverOf(db, row) : row.toAccount;
      const part = boughtPart({from, to, amount}, purseAt(from));
      const isPaidOut = to.startsWith('provider:');
      // Given coins could be paid out then. Those that the operator sends back are still given.
      const bought =
        parts.get(key.replace(/^(withdrawal \d+) back$/, '$1')) ??
        (isPaidOut ? Math.min(part, purseAt(from).bought) : part);
      if (isPaidOut) parts.set(key, bought);
      purses.set(from, {balance: purseAt(from).balance - amount, bought: purseAt(from).bought - bought});
      purses.set(to, {balance: purseAt(to).balance + amount, bought: purseAt(to).bought + bought});
      db.run('UPDATE transfer SET bought = ? WHERE id = ?', bought, id);
      last = row.fromKind === BillKind.REWARD || key.startsWith('share') ? to : 'house';
    }
  });
  keep(db, purses);
}

const numberIn = (key: string) => Number(key.match(/\d+/)?.[0]);

function payerOf(db: Database, {key}: Row, last: Account): Account {
  if (/^(refund|twice|raise|hold consultation) /.test(key)) return `order:${numberIn(key)}`;
  if (key.startsWith('gifts ')) return `gifts:${numberIn(key)}`;
  if (key.startsWith('hold ') && last.startsWith('order:')) return last;
  if (key.startsWith('recommended sale '))
    return `order:${db.get<{orderId: number}>('SELECT orderId FROM sale WHERE id = ?', numberIn(key))?.orderId ?? 0}`;
  return 'house';
}

function receiverOf(db: Database, {key, about}: Row): Account {
  if (key.startsWith('share consultation ')) return `order:${numberIn(key)}`;
  if (key.startsWith('reward ')) {
    const {giftId, userId} = JSON.parse(about);
    return giftId && userId ? `gifts:${userId}` : 'house';
  }
  if (!key.startsWith('order ')) return 'house';
  const gift = `SELECT reward ->> '$.data.toUserId' AS userId FROM payOrder WHERE id = ? AND busType = 'RewardPayBus'`;
  const {userId} = db.get<{userId: number | null}>(gift, numberIn(key)) ?? {userId: 0};
  return userId ? `gifts:${userId}` : `order:${numberIn(key)}`;
}

function keep(db: Database, purses: Map<Account, {balance: number; bought: number}>) {
  for (const [name, {balance, bought}] of purses) {
    if (!/^(order|gifts):/.test(name)) continue;
    const house = purses.get('house') ?? {balance: 0, bought: 0};
    // The part that a coupon had added to an order came from the house, as it does now.
    if (balance <= 0) {
      purses.set('house', {balance: house.balance + balance, bought: house.bought + bought});
      continue;
    }
    db.insert('account', {name, balance, bought});
    db.insert('transfer', {
      key: `origin ${name}`,
      fromAccount: 'house',
      toAccount: name,
      amount: balance,
      bought,
      fromKind: BillKind.OTHER,
      toKind: BillKind.OTHER,
      about: '{}',
      at: Date.now(),
    });
  }
  for (const [name, {balance, bought}] of purses)
    db.run('UPDATE account SET balance = ?, bought = ? WHERE name = ?', balance, bought, name);
}
