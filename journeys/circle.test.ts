import {expect, test} from 'vitest';
import {startApp} from './phone.ts';

const app = await startApp();

test('a topic is written, answered on another phone, and its writer hears of it', async () => {
  const writer = await app.phoneOf('林小满');
  await writer.open();
  await writer.getByRole('tab', {name: '易圈'}).click();
  await writer.tap('发主题');
  await writer.getByPlaceholder('标题').fill('考完之后该不该换城市？');
  await writer.getByPlaceholder(/写下您想说的/).fill('成绩出来了，心却更乱了。');
  await writer.tap('附上我的盘');
  await writer.getByRole('checkbox').first().click();
  await writer.tap('放进帖子（1）');
  await writer.tap('发布');
  await writer.getByText('全部回复').waitFor();

  const reader = await app.phoneOf('何以宁');
  await reader.open();
  await reader.getByRole('tab', {name: '易圈'}).click();
  await reader.getByText('考完之后该不该换城市？').click();
  await reader.tap('写回复');
  await reader.getByPlaceholder('说说您的看法').fill('先睡个好觉，再起一卦。');
  await reader.tap('发送');
  await reader.getByText('先睡个好觉，再起一卦。').waitFor();

  await writer.goto(`${app.address}/?name=zyCirclenewsList&pageParams={}`);
  await writer.getByText(/先睡个好觉/).click();
  await writer.getByText('1 楼').waitFor();
});

test('a section that is sold opens for whoever pays, and for nobody else', async () => {
  const writer = await app.phoneOf('顾南乔');
  await writer.go('postingPage', {gid: 108});
  await writer.getByPlaceholder('标题').fill('三种假官星');
  await writer.getByLabel('内容').fill('先说第一种。');
  await writer.tap('3 易币');
  await writer.getByLabel('付费内容').fill('第二种是被合住的官。');
  await writer.tap('发布，读全文 3 易币');
  await writer.getByText('第二种是被合住的官。').waitFor();

  const reader = await app.phoneOf('何以宁');
  await reader.open();
  await reader.getByRole('tab', {name: '易圈'}).click();
  await reader.tap('专业交流');
  await reader.getByText('三种假官星').click();
  await reader.getByText('3 易币 阅读全文').waitFor();
  expect(await reader.content()).not.toContain('被合住');
  await reader.tap('3 易币 阅读全文');
  await reader.tap('支付 3 易币');
  await reader.getByText('第二种是被合住的官。').waitFor();
});
