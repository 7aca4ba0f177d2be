/*
 * Checks an author's view of the campaigns, from the list through the figures for each
 * contribution to the rules of the next one, and the choice between two documents of the same
 * name. The first test writes its contributions straight into the database before the phone opens
 * the page.
 */
import {expect, test} from 'vitest';
import {takePart} from '../service/community/campaigns/index.ts';
import {memberId} from '../service/ground/account/index.ts';
import {startApp} from './phone.ts';

const app = await startApp();

test('an author finds what runs, how each contribution does, and the rules lead on to the next campaign', async () => {
  const {db} = app.service;
  const userId = memberId(db, '沈知微');
  // Each topic is a minute older than the one before, so number 1 is the newest and number 11 the
  // oldest, which has to be there once more has been loaded.
  for (let place = 1; place <= 11; place++) {
    const at = Date.now() - place * 60_000;
    const topicId = db.insert('forumPost', {topicId: 0, userId, text: '写得很长。'.repeat(30), at});
    // A topic takes the id of its opening post, so the post has to be inserted first.
    db.insert('forumTopic', {id: topicId, gid: 106, forumId: 1061, subject: `第 ${place} 条反馈`, at});
    takePart(db, 'TOPIC', topicId);
  }
  const phone = await app.phoneOf('沈知微');
  await phone.go('topicActivityPage');
  await phone.getByText('累计收益').waitFor();
  await phone.tap('往期活动');
  await phone.getByText('已结束').waitFor();
  await phone.tap('正在进行');
  await phone.tap('断卦征文');
  await phone.getByText('数据详情').waitFor();
  await phone.rest();
  await phone.tap('数据详情');
  await phone.getByText('第 1 条反馈', {exact: true}).waitFor();
  await phone.tap('加载更多');
  await phone.getByText('已全部加载').scrollIntoViewIfNeeded();
  await phone.getByText('第 11 条反馈').waitFor();

  await phone.tap('返回');
  await phone.tap('三分钟讲一个卦例');
  await phone.getByText('时长不超过十分钟').waitFor();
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
  // The 2560 bytes make 2.5 KB at 1024 each. Name and size are the same for both, so only the
  // position tells them apart.
  await phone.getByText('2.5 KB').last().click();
  await phone.getByText('选择课件').waitFor({state: 'detached'});
});
