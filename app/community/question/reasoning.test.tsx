/*
 * Follows one purchase on the screen: a reader short of coins goes to recharge, cancels, pays at
 * the second try and then buys the reasoning of an answer. The balance comes from the ledger
 * throughout.
 */
import {expect, test, vi} from 'vitest';
import {book, coinsOf, purseOf} from '../../../service/ground/ledger/index.ts';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {initWeb} from '../../entrance/web/index.ts';
import {LoginContext} from '../../ground/account/index.ts';
import {initWallet} from '../../money/wallet/index.ts';
import {startApp} from '../../testing/app.ts';
import {leavePayment} from '../../testing/payment.ts';
import {draw, pass, press, see, shown} from '../../testing/screen.tsx';
import {initQuestion} from './initQuestion.ts';
import {Reasoning} from './Reasoning.tsx';
import {Thread} from './Thread.ts';

const {service, logIn, opened} = await startApp({seed: true});
initQuestion();
initWeb();
initWallet();
const {db} = service;

test('whoever lacks coins comes back from recharging to the same purchase, and reads what they have paid for', async () => {
  const {chartId, infer} = db.get<{chartId: number; infer: string}>("SELECT * FROM answer WHERE infer <> ''")!;
  const reader = logIn('林小满');
  // Reads the ledger at each call, so that the page sees the new balance after recharging.
  vi.spyOn(LoginContext, 'getLoginUser').mockImplementation(() => ({point4: coinsOf(db, reader)}) as never);
  // Leaves 10 tenths, which is 1 易币: at a price of 5, 4 are lacking.
  book(db, {key: 'spent', from: purseOf(reader), to: 'house', amount: coinsOf(db, reader) - 10, kind: {}});
  const {paipan} = (await PaiPanService.getPaiPanData(chartId))!;
  const thread = new Thread({paipan});
  await thread.answers.refresh();
  await draw(<Reasoning thread={thread} answer={thread.answers.rows.find(answer => answer.infer)!} />);

  await press('5 易币查看');
  await see('还差 4 易币');
  await press('支付 ¥20');
  const until = (check: () => void) => vi.waitFor(() => pass(20).then(check));
  await until(() => leavePayment(db, opened, 'cancelled'));
  // The sheet is there again for a buyer who tries another way.
  await see('易币不足，请充值');
  await pass(500);
  await press('支付 ¥20');
  await until(() => leavePayment(db, opened, 'paid'));
  await see('用 5 易币查看推理过程？');
  // Recharging alone must not open the reasoning; it takes the second payment, in coins.
  expect(shown()).not.toContain(infer);
  await press('支付 5 易币');
  await see(infer);
  // In tenths: 10 left, 200 recharged, 50 spent. The cancelled payment has added nothing.
  expect(coinsOf(db, reader)).toBe(160);
});
