import {expect, test} from 'vitest';
import {startApp} from './phone.ts';

const app = await startApp();

test('an author finds how each contribution does, and the rules lead on to the next campaign', async () => {
  const activity = app.service.db.get<{id: number; content: string}>(
    "SELECT id, content, type, state FROM campaign WHERE type = 'TOPIC' AND state = 3",
  );
  const phone = await app.phoneOf('沈知微');
  await phone.go('activityDetail', {activity, totalTopics: 12, totalIncome: 3.4});
  await phone.getByText('3.40 易币').waitFor();
  await phone.shot('campaign');
  await phone.tap('数据详情');
  await phone.getByText('应期到底怎么取？从二十个反馈说起').waitFor();
  await phone.tap('加载更多');
  await phone.getByText('已全部加载').scrollIntoViewIfNeeded();
  await phone.getByText('我的第一百条反馈').waitFor();

  await phone.tap('返回');
  await phone.tap('三分钟讲一个卦例');
  await phone.getByText('时长一到十分钟').waitFor();
  expect(await phone.getByText('活动数据').filter({visible: true}).count()).toBe(0);
});

test('of two documents with one name each can be chosen, which leaves the page', async () => {
  const phone = await app.phoneOf('沈知微');
  await phone.go('pdfSelectPage');
  const asked = phone.waitForEvent('filechooser');
  await phone.tap('选择文件');
  const document = {name: '课件.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(2560)};
  await (await asked).setFiles([document, document]);
  await expect.poll(() => phone.getByText('课件.pdf').count()).toBe(2);
  await phone.getByText('2.5 KB').last().click();
  await phone.getByText('选择课件').waitFor({state: 'detached'});
});
