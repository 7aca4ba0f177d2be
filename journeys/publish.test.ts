/*
 * Follows paid questions from the choice of a master to the payout, with askers and masters on
 * phones of their own that share one service. The tests find their charts by how the question
 * begins, act through the pages, and then compare balances and orders in the database. Balances
 * are read just before the step under test, so that earlier payments don't count.
 */
import {expect, test} from 'vitest';
import {startApp} from './phone.ts';

const app = await startApp();
const {db, jobs} = app.service;
const userOf = (name: string) => db.get<{id: number}>('SELECT id FROM user WHERE nickName = ?', name)!.id;
/**
 * An account is named after the user's id, such as `user:7`, and somebody without one counts as 0.
 * Balances are in tenths of a coin: the ¥100 paid below stands there as 1000.
 */
const coinsOf = (name: string) =>
  db.get<{balance: number}>('SELECT balance FROM account WHERE name = ?', `user:${userOf(name)}`)?.balance ?? 0;

test('a question is published and paid, its appointed master answers, and earns their part when it ends', async () => {
  const chartId = db.get<{id: number}>("SELECT id FROM chart WHERE desc LIKE '供货商拖着%'")!.id;
  const link = `/?type=1&id=${chartId}`;
  const asker = await app.phoneOf('许清川');
  await asker.follow(link);
  await asker.tap('找大师解读');
  await asker.getByRole('radio', {name: /3 位大师/}).click();
  await asker.shot('publish1');
  await asker.tap('去支付 ¥100');
  await asker.getByText('支付方式').waitFor();
  await asker.tap('支付 ¥100');
  await asker.frameLocator('iframe').getByText('支付 ¥100.00').click();
  await asker.getByRole('radio', {name: '公开悬赏'}).waitFor();
  await asker.shot('publish2');

  // An asker who leaves here is led back when they open the question again, and left in peace then.
  await asker.follow(link);
  await asker.getByRole('radio', {name: '公开悬赏'}).waitFor();
  await asker.tap('返回');
  await asker.tap('选择由谁解读');
  await asker.getByRole('radio', {name: '指定大师'}).waitFor();
  // What lies below comes back as well, or the way on would end elsewhere.
  await asker.restart();
  await asker.getByRole('radio', {name: '指定大师'}).click();
  await asker.tap('沈知微');
  await asker.shot('publish3');
  await asker.tap('指定这 1 位大师');
  await asker.tap('先请这 1 位');
  await asker.getByText('占问已发布').waitFor();
  await asker.shot('publish4');
  await asker.tap('完成');
  await asker.getByText('等待解读').waitFor();
  await asker.shot('publish5');

  const master = await app.phoneOf('沈知微');
  await master.follow(link);
  await master.tap('写下您的断语');
  const text = '官鬼暗动生世，官司有理，但对方拖延，宜先发函再起诉。';
  await master.getByLabel('写断语').last().fill(text.repeat(10));
  await master.tap('发布');
  await master.getByText('我的回答').waitFor();

  const before = [coinsOf('沈知微'), coinsOf('许清川')];
  // A due time of 0 has long passed, so the next run of the jobs ends this reward without waiting
  // for its term.
  db.run("UPDATE job SET dueAt = 0 WHERE kind = 'offerEnds' AND name = ?", String(chartId));
  await jobs.run();
  // The reward of 1000 was meant for three masters and one has answered: they get a third, 333
  // without the fraction, and the asker gets the other 667, so that nothing is lost in rounding.
  expect([coinsOf('沈知微') - before[0], coinsOf('许清川') - before[1]]).toEqual([333, 667]);
});

test('an asker whose reward has ended tells how it turned out, and whether it has shown', async () => {
  const {id} = db.get<{id: number}>("SELECT id FROM chart WHERE desc LIKE '母亲的膝盖%'")!;
  const asker = await app.phoneOf('许清川');
  await asker.follow(`/?type=1&id=${id}`);
  await asker.tap('反馈结果');
  await asker.getByRole('textbox', {name: '反馈'}).fill('保守治疗三周，能上下楼了');
  // Submitting without a chosen outcome only brings the request to choose one. The words typed
  // stay for the second press, which sends them.
  await asker.tap('提交');
  await asker.getByText('请选择有没有结果').waitFor();
  await asker.tap('已有结果');
  await asker.shot('publish6');
  await asker.tap('提交');
  await asker.getByText('求测人反馈').waitFor();
  await asker.getByText('保守治疗三周，能上下楼了').last().scrollIntoViewIfNeeded();
  await asker.shot('publish7');
});

test('a refused payment and a failed one leave the question as it was, and the next one publishes it once', async () => {
  const {id} = db.get<{id: number}>("SELECT id FROM chart WHERE desc LIKE '下个月带爸妈%'")!;
  const asker = await app.phoneOf('何以宁');
  // A coupon takes three off; paying with coins would be cheaper still.
  const answerPayment = async (word: string) => {
    await asker.tap('支付 ¥17');
    await asker.frameLocator('iframe').getByText(word).click();
  };
  const choose = async () => {
    await asker.tap('找大师解读');
    await asker.getByRole('radio', {name: /1 位大师/}).click();
    await asker.tap('去支付 16 易币');
    await asker.tap('支付宝');
  };
  await asker.follow(`/?type=1&id=${id}`);
  await choose();
  await answerPayment('取消支付');
  // The next payment opens a frame again: while the cancelled one is still there, the locator
  // could find the old frame.
  await asker.locator('iframe').waitFor({state: 'detached'});
  await answerPayment('模拟支付失败');
  await asker.getByText('支付失败', {exact: true}).waitFor();
  expect(db.get('SELECT paipantype FROM chart WHERE id = ?', id)).toEqual({paipantype: 1});

  await asker.follow(`/?type=1&id=${id}`);
  await choose();
  await answerPayment('支付 ¥17.00');
  await asker.getByText('占问已发布').waitFor();
  // This counts all paid orders of the user, so neither the cancelled attempt nor the failed one
  // may have been booked as paid.
  const paid = db.all("SELECT 1 FROM payOrder WHERE userId = ? AND state = 'paid'", userOf('何以宁'));
  expect(paid).toHaveLength(1);
});

test('who asks one master pays, chooses a chart, and gets all of it back when the master declines', async () => {
  const asker = await app.phoneOf('苏晚晴');
  await asker.go('UserDataPage', {userId: userOf('沈知微')});
  await asker.tap('请 TA 解读');
  await asker.getByRole('radio').nth(1).click();
  await asker.tap('去支付 ¥60');
  await asker.tap('支付 ¥60');
  await asker.frameLocator('iframe').getByText('支付 ¥60.00').click();
  await asker.tap('从我的排盘里选');
  await asker.getByRole('checkbox').nth(1).click();
  await asker.tap('请 沈知微 解读');
  await asker.tap('交给 TA');
  await asker.getByText('已交给 沈知微').waitFor();

  // Read after the payment, so that the 600 below is the refund alone: ¥60 in tenths of a coin.
  const before = coinsOf('苏晚晴');
  const master = await app.phoneOf('沈知微');
  await master.go('panAptSwitchPage');
  await master.tap('婉拒');
  // The dialog's button has the same name as the one that opens it, so the dialog has to be there
  // before the second press.
  await master.getByText('婉拒这个占问？').waitFor();
  await master.tap('婉拒');
  await master.getByText('没有占问在等您回答').waitFor();
  expect(coinsOf('苏晚晴') - before).toBe(600);
  await asker.getByText('沈知微 没有解读').waitFor();
});
