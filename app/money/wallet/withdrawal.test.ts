/*
 * Checks the stored bank account and the form's rules. The first test needs initWallet, whose
 * login listener removes the account at logout; the second changes one valid account case by case
 * and compares the names of the faulty fields.
 */
import {expect, test, vi} from 'vitest';
import {vault} from '../../ground/platform/vault';
import {LoginContext} from '../../ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {initWallet} from './index.ts';
import {emptyAccount, faultsOf, storedAccount} from './withdrawal.ts';

const {logIn, logOut} = await startApp();
initWallet();
const mine = {
  bankName: '招商银行',
  bankAccountName: '沈知微',
  province: '江苏',
  city: '南京',
  regBank: '鼓楼支行',
  bankAccountId: '6225881234567890',
  phone: '13800000000',
};

test('the bank card of a user is nobody else’s to see, and leaves the phone with them', async () => {
  // Each logIn() gives another user, and the mock decides whose id storedAccount sees.
  const who = vi.spyOn(LoginContext, 'getLoginUid').mockReturnValue(logIn());
  await storedAccount.keep(mine);
  expect(await storedAccount.read()).toEqual(mine);
  who.mockReturnValue(logIn());
  expect(await storedAccount.read()).toEqual(emptyAccount);
  logOut();
  // The listener imports its code before it removes the entry, so the vault is empty only some
  // time after logOut().
  await vi.waitFor(async () => expect(await vault.read('applyMoney')).toBeUndefined());
});

// `bank` is what the card number's lookup gave; an empty one fits whichever bank was chosen. The
// short number has 11 digits where 12 are needed. Without a chosen bank no abbreviation matches
// CMB, so the card number is faulty too.
test.each([
  ['all of it right', {}, 'CMB', []],
  ['a number in groups', {bankAccountId: '6225 8812 3456 7890'}, 'CMB', []],
  ['a card that no table knows', {}, '', []],
  ['a card of another bank', {}, 'ICBC', ['bankAccountId']],
  ['too few digits', {bankAccountId: '62258812345'}, 'CMB', ['bankAccountId']],
  ['a name with a picture in it', {bankAccountName: '沈😀'}, 'CMB', ['bankAccountName']],
  ['nothing chosen', {bankName: '', city: ''}, 'CMB', ['bankName', 'bankAccountId', 'city']],
])('an account for withdrawals with %s', (_, changed, bank, wrong) => {
  expect(Object.keys(faultsOf({...mine, ...changed}, bank)).toSorted()).toEqual(wrong.toSorted());
});
