/*
 * Follows one purchase from a gift of coins in the ledger to the buyer's own list of reports,
 * pressing through the app as its user and checking the balance in the database behind it.
 */
import {expect, test} from 'vitest';
import {BillKind, book, coinsOf, purseOf} from '../service/ground/ledger/index.ts';
import {memberId} from '../service/ground/account/index.ts';
import {startApp} from './phone.ts';

const app = await startApp();
const {db} = app.service;

test('who has asked a question buys its report, reads it, and finds it among their own', async () => {
  const asker = memberId(db, '许清川');
  book(db, {key: 'gift', from: 'house', to: purseOf(asker), amount: 500, kind: {to: BillKind.AWARD}});
  const before = coinsOf(db, asker);
  const {id} = db.get<{id: number}>(`SELECT id FROM chart WHERE desc LIKE '%膝盖%' AND paipantype = 0`)!;

  const phone = await app.phoneOf('许清川');
  await phone.go('publicResultPage', {paipan: {id}});
  await phone.tap('专属报告');
  await phone.tap('购买报告 · 18 易币');
  await phone.tap('支付 18 易币');
  await phone.getByText(/3 位大师里有 2 位落在/).waitFor();
  // coinsOf counts in tenths: the 18 易币 on the button take 180 from the balance.
  expect(coinsOf(db, asker)).toBe(before - 180);

  await phone.go('userExclusiveReport');
  await phone.getByText('母亲的膝盖要不要做手术？').waitFor();
});
