/*
 * Plays the whole way from locked readings to a published question on a seeded app: unlock, pay,
 * answer what is asked about the person, publish. The steps build on each other, as the offer to
 * publish for nothing is expected once the purchase is in the database and the payment has ended.
 */
import {expect, test, vi} from 'vitest';
import {PaiPanService} from '../../charts/paipan/index.ts';
import {initResult} from '../../charts/result/initResult.ts';
import type {PayPageData} from '../../money/payments/PayPageStore.ts';
import {startApp} from '../../testing/app.ts';
import {draw, pass, press, see, shown, write} from '../../testing/screen.tsx';
import {initQuestion} from './initQuestion.ts';
import {LockedReadings} from './LockedReadings.tsx';
import {Thread} from './Thread.ts';

const {service, logIn, opened} = await startApp({seed: true});
initResult(() => null);
initQuestion();
const {db} = service;

test('who has paid for the readings reads them at once, and may publish the question for nothing', async () => {
  const {id: chartId} = db.get<{id: number}>("SELECT id FROM chart WHERE desc = '走失的猫会自己回来吗？'")!;
  const userId = logIn('陆怀舟');
  const {paipan} = (await PaiPanService.getPaiPanData(chartId))!;
  const thread = new Thread({paipan});
  await thread.answers.refresh();
  const {labels} = thread.lock!;
  // Counted before the payment, so that the length afterwards can be checked as this number plus
  // the locked labels.
  const free = thread.readings.length;
  await draw(<LockedReadings thread={thread} />);
  await press(`还有 ${labels.length} 条推演：${labels.join('、')}¥6 解锁`);
  await press('去支付 ¥6');
  await pass(500);
  const [page, order] = opened.at(-1) as [string, PayPageData];
  expect([page, order.payData.paipanId, order.payData.orderPrice]).toEqual(['payPage', chartId, 6]);

  // No money moves here: the test writes the purchase itself and then ends the order as paid. The
  // 5 is what the chart must carry after publishing, apart from the price of 6.
  db.insert('readingsBought', {chartId, userId, offerAmount: 5});
  order.onEnd!({end: 'paid', answer: {} as never});
  await see('推演已全部解锁');
  expect(thread.readings).toHaveLength(free + labels.length);
  await press('免费发布');
  // Masters would like to know about the person.
  await see('大师需要知道');
  await press('女');
  await write('年龄', '30');
  await press('免费发布');
  await vi.waitFor(async () => {
    await pass(20);
    expect(db.get('SELECT offerAmount FROM chart WHERE id = ?', chartId)).toEqual({offerAmount: 5});
  });
  await pass(500);
  expect(shown()).not.toContain('免费发布');
});
