/*
 * Checks the bill against the ledger. For each kind of movement except OTHER it books coins into a
 * new user's purse and some out again, then asks the service for the bill. The signed sum of the
 * entries must equal the balance, and getTypeDesc must find words for each entry.
 */
import {expect, test} from 'vitest';
import {BillKind, book, coinsOf, purseOf} from '../../../service/ground/ledger/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {startApp} from '../../testing/app.ts';
import {getTypeDesc} from './billTexts.ts';

const {service, logIn} = await startApp();
const {db} = service;

test('whatever moves coins has words of its own in the bill, and together it is the balance', async () => {
  const userId = logIn();
  const [purse, kinds] = [purseOf(userId), Object.values(BillKind).filter(kind => kind !== BillKind.OTHER)];
  for (const kind of kinds) {
    // The amounts differ by kind: kind 7 brings 107 in and takes 7 out. The inflow is booked
    // first, so the purse can cover the outflow.
    const move = {from: 'house', to: purse, amount: 100 + kind, kind: {from: kind, to: kind}} as const;
    book(db, {...move, key: `in ${kind}`});
    book(db, {...move, key: `out ${kind}`, from: purse, to: 'house', amount: kind});
  }
  const {bills} = await ask('bill', 'getMyBill', {limit: 100});
  expect(bills.reduce((sum, {money, isIncome}) => sum + (isIncome ? money : -money), 0)).toBe(coinsOf(db, userId));
  expect(bills).toHaveLength(2 * kinds.length);
  const {giftArray} = await ask('giftReward', 'loadList');
  const words = bills.map(entry => getTypeDesc(entry, giftArray));
  expect(words.filter(text => !text || text === '其他')).toEqual([]);
});
