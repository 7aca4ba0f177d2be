/*
 * Draws up the other kinds of chart, eight signs, qimen and a palm, and picks a day in the
 * calendar. The phones go through the forms as a user would, and the database is asked only for
 * what the pages don't tell, such as the id of a new chart or the size of a stored picture. The
 * newest row is taken for the journey's own, which holds because the journeys of a file run one
 * after another.
 */
import {writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import sharp from 'sharp';
import {expect, test} from 'vitest';
import type {FileRow} from '../service/ground/files/index.ts';
import {startApp} from './phone.ts';

const app = await startApp();

test('somebody draws up their eight signs, keeps them, and finds them again', async () => {
  const phone = await app.phoneOf('林小满');
  await phone.go('birthPage');
  await phone.getByLabel('姓名').fill('王小明');
  // The birth time is still missing: the press must bring a hint and leave the form open, to be
  // finished below.
  await phone.tap('开始排盘');
  await phone.getByText('请选择出生时间').waitFor();
  await phone.tap('男');
  await phone.getByRole('button', {name: /^出生时间/}).click();
  await phone.getByText('确定', {exact: true}).click();
  await phone.tap('开始排盘');
  await phone.getByText('元男').waitFor();
  await phone.tap('保存，看推演');
  await phone.getByText('补充说明').waitFor();
  // A reload drops what the page held in memory, so the name must come back from what was kept.
  await phone.restart();
  await phone.getByText('王小明 男').waitFor();
  await phone.go('myPaipanPage');
  await phone.getByText('王小明').first().click();
  await phone.getByText('元男').waitFor();
});

test('a qimen question is cast, survives a reload, is kept and published, and a master answers it', async () => {
  const asker = await app.phoneOf('许清川');
  await asker.go('qmQiuCePage');
  // The casting tab, which comes first, has such a field, too.
  await asker.getByText('怎样确定起局时间？').waitFor();
  await asker.getByPlaceholder('想问什么事？可以不写').last().fill('后天的考试能通过吗？');
  await asker.tap('奇门起局');
  await asker.getByText('值使', {exact: true}).waitFor();
  // The chart isn't saved yet at this point, and the reload must still bring it back.
  await asker.restart();
  await asker.getByLabel(/^坤，/).click();
  await asker.getByText('坤宫 · 西南').waitFor();
  await asker.tap('关闭');
  await asker.tap('保存');
  await asker.getByText('补充说明').waitFor();
  await asker.tap('找大师解读');
  await asker.getByRole('radio', {name: /2 位大师/}).click();
  await asker.tap('去支付 ¥50');
  // Sex and age are asked for between the choice of the reward and the checkout, so the payment
  // takes a second press to go on.
  await asker.tap('男');
  await asker.getByLabel('年龄').fill('24');
  await asker.tap('继续支付');
  await asker.getByText('支付方式').waitFor();
  await asker.tap('支付 ¥50');
  await asker.frameLocator('iframe').getByText('支付 ¥50.00').click();
  await asker.getByRole('radio', {name: '公开悬赏'}).waitFor();
  // The page has only just opened, and a press right away might not count.
  await asker.rest();
  await asker.getByRole('button', {name: '公开悬赏', exact: true}).click();
  await asker.getByText('占问已发布').waitFor();

  const {id} = app.service.db.get<{id: number}>('SELECT max(id) AS id FROM chart')!;
  const master = await app.phoneOf('沈知微');
  await master.go('publicResultPage', {paipan: {id}});
  await master.getByLabel(/，值符，/).waitFor();
  await master.tap('抢席作答');
  // The 17 characters twelve times over make an answer of 204.
  await master.getByLabel('写断语').last().fill('景门主试卷，得地。能过，分数不高。'.repeat(12));
  await master.tap('发布');
  await master.getByText('我的回答').waitFor();

  // For others the chart is folded above the answers.
  app.service.db.update('chart', id, {myDescribe: '专业课有把握，就怕英语。'});
  const reader = await app.phoneOf('林小满');
  await reader.go('publicResultPage', {paipan: {id}});
  // The press unfolds the chart, and only then can its added words be seen.
  await reader.getByText('后天的考试能通过吗？').first().click();
  await reader.getByText('补充说明').waitFor();
});

test('a palm is asked about with its picture, which travels lighter than it was taken', async () => {
  // The process id keeps test files that run side by side from writing to the same picture.
  const palm = join(tmpdir(), `${process.pid}-palm.jpg`);
  // An even colour would shrink to almost nothing as a JPEG. The noise gives the file a weight
  // like that of a photo.
  const noise = {type: 'gaussian', mean: 160, sigma: 20} as const;
  const picture = sharp({create: {width: 3024, height: 4032, channels: 3, background: '#d9a98c', noise}});
  writeFileSync(palm, await picture.jpeg().toBuffer());
  const phone = await app.phoneOf('林小满');
  await phone.go('page_XSQiGua', {type2Id: 20001});
  await phone.getByLabel('添加照片').click();
  // The waiting begins before the press and isn't awaited here, since the chooser could otherwise
  // open before anybody listens.
  const chooser = phone.waitForEvent('filechooser');
  await phone.getByText('相册', {exact: false}).last().click();
  await (await chooser).setFiles(palm);
  await phone.tap('女');
  await phone.getByLabel('年龄').fill('32');
  await phone.tap('提交照片');
  await phone.getByText('请几位大师解读？').waitFor();
  const file = app.service.db.get<FileRow>('SELECT * FROM file ORDER BY id DESC LIMIT 1')!;
  // Both sides shrink alike: 3024 to 1200 is the same step as 4032 to 1600, so the picture keeps
  // its 3 to 4.
  expect([file.width, file.height]).toEqual([1200, 1600]);
  await phone.tap('返回');
  await phone.getByText('排盘结果').waitFor();
  await phone
    .getByText(/女士手相/)
    .last()
    .waitFor();
});

test('the calendar leads from the wheels to any day, and back', async () => {
  const phone = await app.phone();
  await phone.open();
  await phone.getByLabel(/^起卦时间/).click();
  await phone.tap('看月历');
  await phone.tap('上一年');
  // With 月 right before the 1, the pattern takes the first day of whatever month is shown, and
  // neither the 11th nor the 21st.
  await phone
    .getByLabel(/^\d+月1日 /)
    .first()
    .click();
  await phone.tap('选这一天');
  await phone.getByText('确定', {exact: true}).click();
  // Only the day is fixed, so the journey holds on whatever date it runs.
  await phone.getByLabel(/^起卦时间：\d{4}-\d\d-01/).waitFor();
});
