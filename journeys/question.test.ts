import {expect, test} from 'vitest';
import {startApp} from './phone.ts';

const app = await startApp();
/** A question that nobody has answered yet. */
const {chartId, userId} = app.service.db.get<{chartId: number; userId: number}>(
  `SELECT id AS chartId, userId FROM chart WHERE offerStopTime > ? AND id NOT IN (SELECT chartId FROM answer)`,
  Date.now(),
)!;
app.service.db.run('UPDATE offer SET leastWords = 1 WHERE chartId = ?', chartId);
const link = `${app.address}/?type=1&id=${chartId}`;

test('an answer reaches the asker while they look at their question, and their judgement the master', async () => {
  const asker = await app.phoneOf(userId);
  const master = await app.phoneOf('沈知微');
  await asker.goto(link);
  await asker.getByText('有了回答会马上告诉您').waitFor({state: 'attached'});
  await master.goto(link);
  await master.tap('抢席作答');
  const text = '会有消息。官鬼动而化出，周三出空之前先别催。';
  await master.getByLabel('写断语').last().fill(text);
  // A draft is written down when its writer pauses.
  await master.waitForTimeout(600);

  // The service is away for a moment: the text stays, also when the page is left.
  await master.context().setOffline(true);
  await master.tap('发布');
  await master.getByText('网络异常').waitFor();
  await master.context().setOffline(false);
  await master.reload();
  await master.tap('写下您的断语');
  await master.getByText(text).waitFor();
  await master.tap('发布');
  await master.getByText('我的回答').waitFor();

  await asker.getByText(text).waitFor({state: 'attached'});
  // The readings below it can be judged as well.
  await asker.getByText('评价', {exact: true}).first().click();
  await asker.tap('准');
  await asker.getByPlaceholder('事情后来怎样了？').fill('当天下午就接到电话');
  await asker.tap('提交');
  await asker.getByLabel('求测人评价：准').waitFor();
  await master.getByText('当天下午就接到电话').waitFor({state: 'attached'});
  const answers = app.service.db.all('SELECT id FROM answer WHERE chartId = ?', chartId);
  expect(answers).toHaveLength(1);

  // Nobody is told afterwards of what they have read as it came.
  const unread = 'SELECT count(*) AS n FROM message WHERE paipanId = ? AND toUserId = ? AND NOT isRead';
  expect(app.service.db.get(unread, chartId, userId)).toEqual({n: 1});
  await asker.tap('返回');
  await expect.poll(() => app.service.db.get(unread, chartId, userId)).toEqual({n: 0});
});

test('a visitor reads 25 answers to their end, looks at one writer, and gets back to the top', async () => {
  const {db} = app.service;
  const busiest = 'SELECT chartId AS id FROM answer GROUP BY chartId ORDER BY count(*) DESC';
  const {id} = db.get<{id: number}>(busiest)!;
  const phone = await app.phoneOf('赵一鸣');
  await phone.goto(`${app.address}/?type=1&id=${id}`);
  await phone.getByRole('heading', {name: '25 个回答'}).waitFor({state: 'attached'});
  await phone.mouse.move(200, 400);
  const end = phone.getByText('到底了');
  while (!(await end.isVisible())) {
    await phone.mouse.wheel(0, 1500);
    await phone.waitForTimeout(50);
  }
  await phone.getByLabel('更多').last().click();
  await phone.getByText(/^只看 /).click();
  await phone.tap('看全部回答');
  await phone.getByRole('heading', {name: '25 个回答'}).waitFor();
  const top = phone.getByText('点这里回到顶部');
  while (!(await top.isVisible())) {
    await phone.mouse.wheel(0, 1500);
    await phone.waitForTimeout(50);
  }
  await top.click();
  await phone.getByRole('heading', {name: '占问'}).waitFor();
});

test('thanks for which there are too few coins wait until some have been bought, and reach the master', async () => {
  const {db} = app.service;
  const answer = db.get<{id: number; chartId: number; userId: number}>(
    `SELECT answer.id, chartId, answer.userId FROM answer JOIN chart ON chart.id = chartId WHERE chart.desc LIKE '和前任复合%'`,
  )!;
  const asker = await app.phoneOf('林小满');
  await asker.goto(`${app.address}/?type=1&id=${answer.chartId}`);
  await asker.getByText('打赏', {exact: true}).first().click();
  await asker.tap('易币');
  await asker.tap('50 易币');
  await asker.tap('打赏 50 易币');
  await asker.tap('支付 ¥20');
  await asker.frameLocator('iframe').getByText('支付 ¥20.00').click();
  await asker.tap('打赏 50 易币');
  await asker.getByText('林小满 打赏了这个回答').waitFor();
  const given = db.all('SELECT toId, money FROM reward WHERE target = ?', `answer ${answer.id}`);
  expect(given).toEqual([{toId: answer.userId, money: 500}]);
});
