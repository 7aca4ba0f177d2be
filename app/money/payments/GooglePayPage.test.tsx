/*
 * Buys on the developers' page while an unfinished sale of order 7 waits in the simulated store,
 * and expects that sale to outlast it.
 */
import {expect, test, vi} from 'vitest';
import {appStore} from '../../ground/platform/appStore';
import {startApp} from '../../testing/app.ts';
import {openPage, press, see} from '../../testing/screen.tsx';
import {initPayments} from './index.ts';

const {logIn} = await startApp();
initPayments();

test('trying the store leaves a purchase alone that the service has not heard of', async () => {
  logIn();
  const unheard = {orderId: 7, receipt: 'paid'};
  localStorage.setItem('unfinishedSales', JSON.stringify([{...unheard, soldAt: 0}]));
  vi.stubGlobal('prompt', () => '1');
  await openPage('googlePayPage');
  await see('productId：com.vandrel.ly.30');
  await press('购买');
  await see('购买（1）');
  // The sale just made, of order 0, is gone; the other comes without its `soldAt`.
  expect(await appStore.unfinished()).toEqual([unheard]);
});
