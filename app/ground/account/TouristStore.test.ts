/*
 * Follows one purse, bought without an account, over several launches of the app until a new
 * account receives its coins. The launches share one service, and the second iOS launch finds the
 * uid that the first one kept on the phone.
 */
import {expect, test, vi} from 'vitest';
import {book, coinsOf, purseOf} from '../../../service/ground/ledger/index.ts';
import {launch, ownService, register} from '../../testing/launch.ts';

const service = ownService();

async function launchOn(OS: 'ios' | 'android') {
  const app = await launch(service);
  Object.assign((await import('react-native')).Platform, {OS});
  return app;
}

test('a phone keeps what was bought without an account until somebody logs in', async () => {
  const {touristStore: android} = await launchOn('android');
  await android.updateUser();
  // Off iOS `updateUser` returns before it asks the service, so the guest's uid 1 stays.
  expect(android.getUserIdentity().loginData.uid).toBe(1);

  const {touristStore: first} = await launchOn('ios');
  await first.updateUser();
  const {uid} = first.getUserIdentity().loginData;
  book(service.db, {key: 'sold', from: 'house', to: purseOf(uid), amount: 200, kind: {}});

  const app = await launchOn('ios');
  const {touristStore, LoginContext} = app;
  await touristStore.loadUser();
  await touristStore.updateUser();
  // The stored copy is older than the booking, so the 200 can only come with the second
  // `updateUser`.
  expect([touristStore.getUserIdentity().loginData.uid, touristStore.getUserBalance()]).toEqual([uid, 200]);

  const {userId} = await register(app, service);
  await vi.waitFor(() => expect(LoginContext.getLoginUser().point4).toBe(200));
  expect([coinsOf(service.db, userId), touristStore.getUserBalance()]).toEqual([200, 0]);
});
