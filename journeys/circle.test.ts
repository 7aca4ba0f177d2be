import {expect, test} from 'vitest';
import {startApp} from './phone.ts';

const app = await startApp();
const {db} = app.service;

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

test('something from the shop is paid with coins and on its way', async () => {
  const buyer = await app.phoneOf('沈知微');
  await buyer.goto(`${app.address}/?name=ShopHomePage&pageParams={}`);
  await buyer.getByText('三枚仿古铜钱').first().click();
  await buyer.tap('立即购买');
  const choice = buyer.getByRole('dialog');
  await choice.getByText('素面', {exact: true}).click();
  await choice.getByText('24 毫米', {exact: true}).click();
  await choice.getByText('立即购买').click();
  await buyer.tap('填写收货地址');
  await buyer.getByLabel('收货人').fill('沈知微');
  await buyer.getByLabel('联系电话').fill('13800138000');
  await buyer.getByLabel('详细地址').fill('中山路 1 号');
  await buyer.getByLabel('收货地址').first().click();
  await buyer.getByText('确定').click();
  await buyer.tap('保存并使用');
  await buyer.tap('提交订单 ¥26');
  await buyer.getByText('余额 1268').click();
  await buyer.tap('支付 26 易币');
  await buyer.getByText('等待发货').waitFor();
  expect(db.all('SELECT state FROM parcel')).toEqual([{state: 'paid'}]);
});

test('an order whose payment was broken off waits for its buyer', async () => {
  const buyer = await app.phoneOf('沈知微');
  const {id: goodsId} = db.get<{id: number}>('SELECT id FROM goods WHERE stock > 9')!;
  await buyer.go('ConfirmOrderPage', {lines: [{goodsId, count: 1}]});
  await buyer.getByText('提交订单').click();
  const pay = async (answer: RegExp) => {
    await buyer.getByText('支付宝').click();
    await buyer.getByRole('button', {name: /^支付 ¥/}).click();
    await buyer.frameLocator('iframe').getByText(answer).click();
  };
  await pay(/^取消支付/);
  await buyer.locator('[aria-busy=false]', {hasText: '支付 ¥'}).waitFor();
  await buyer.getByLabel('返回').last().click();
  await buyer.tap('去支付');
  await pay(/^支付 ¥/);
  await buyer.getByText('没有等待付款的订单').waitFor();
  expect(db.all('SELECT state FROM parcel')).toHaveLength(2);
});

test('whoever is new gets by a link to the product that it names, and to its video', async () => {
  const guest = await app.phone();
  const {id} = db.get<{id: number}>("SELECT id FROM product WHERE video <> ''")!;
  await guest.goto(`${app.address}/?type=4&id=${id}`);
  await guest.tap('同意');
  await guest.getByText('立即购买').waitFor();
  expect(await guest.locator('video').count()).toBe(1);
});
