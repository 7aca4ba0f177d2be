/*
 * Plays a purchase through the sheet that opens when coins are missing: ask for a price, press the
 * button, leave the payment as paid, then read the answer.
 */
import {View} from 'react-native';
import {expect, test, vi} from 'vitest';
import {initWeb} from '../../entrance/web/index.ts';
import {enoughCoins, LoginContext} from '../../ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {leavePayment} from '../../testing/payment.ts';
import {draw, pass, press, see} from '../../testing/screen.tsx';
import {initWallet} from './index.ts';

const {service, logIn, opened} = await startApp({seed: true});
initWeb();
initWallet();

test('who has paid goes on, also when their new balance could not be read', async () => {
  logIn('林小满');
  // Prices and balance are in tenths: 50 less 5 leaves 45, shown as 4.5.
  vi.spyOn(LoginContext, 'getLoginUser').mockReturnValue({point4: 5} as never);
  await draw(<View />);
  // Not awaited yet, because the answer depends on the payment made below.
  const enough = enoughCoins(50);
  await see('还差 4.5 易币');
  await press('支付 ¥20');
  await vi.waitFor(() => pass(20).then(() => leavePayment(service.db, opened, 'paid')));
  await pass(1000);
  expect(await enough).toBe(true);
});
