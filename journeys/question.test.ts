import {expect, test} from 'vitest';
import {startApp} from './phone.ts';

const app = await startApp();
const QUESTION = '面试完一周了，还会有消息吗？';
const chartId = app.service.db.get<{id: number}>('SELECT id FROM chart WHERE desc = ?', QUESTION)!.id;
app.service.db.run('UPDATE offer SET leastWords = 1 WHERE chartId = ?', chartId);
const link = `${app.address}/?type=1&id=${chartId}`;

test('an answer reaches the asker while they look at their question, and their judgement the master', async () => {
  const asker = await app.phoneOf('苏晚晴');
  const master = await app.phoneOf('沈知微');
  await asker.goto(link);
  await asker.getByText('大师们正在看这一卦').waitFor({state: 'attached'});
  await master.goto(link);
  await master.tap('写下您的断语');
  const text = '会有消息。官鬼动而化出，周三出空之前先别催。';
  await master.getByLabel('写断语').last().fill(text);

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

  await asker.getByText(text).waitFor({state: 'attached', timeout: 1000});
  // The readings below it can be judged as well.
  await asker.getByText('评价', {exact: true}).first().click();
  await asker.tap('准');
  await asker.getByPlaceholder('事情后来怎样了？').fill('当天下午就接到电话');
  await asker.tap('提交');
  await asker.getByLabel('求测人评价：准').waitFor();
  await master.getByText('当天下午就接到电话').waitFor({state: 'attached', timeout: 1000});
  const answers = app.service.db.all('SELECT id FROM answer WHERE chartId = ?', chartId);
  expect(answers).toHaveLength(1);
});
