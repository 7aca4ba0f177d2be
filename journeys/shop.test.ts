/*
 * Buys from the shop as a user would, and checks on the screen and in the database what becomes of
 * the order. The longest test takes one order from the cart through payment, dispatch and refund,
 * with the buyer's phone and the operator's commands taking turns: each command works on the state
 * that the step before has left. The others cover search, a payment that is broken off, and a link
 * to a product.
 */
import {expect, test} from 'vitest';
import {operator} from '../service/testing/operator.ts';
import {startApp} from './phone.ts';

const app = await startApp();
const {db} = app.service;

test('what was put into the cart is ordered to a new address, paid with coins, and on its way', async () => {
  const buyer = await app.phoneOf('沈知微');
  await buyer.go('ShopHomePage');
  await buyer.getByText('三枚仿古铜钱').first().click();
  await buyer.tap('加入购物车');
  // The same words, such as 加入购物车, stand on the page and in the dialog, so the choices are looked
  // for inside the dialog only.
  const choice = buyer.getByRole('dialog');
  await choice.getByText('素面', {exact: true}).click();
  await choice.getByText('24 毫米', {exact: true}).click();
  await choice.getByText('加入购物车').click();
  await buyer.tap('去看看');
  await buyer.tap('数量加一');
  await buyer.tap('去结算');
  await buyer.tap('填写收货地址');
  await buyer.getByLabel('收货人').waitFor();
  // Phones load the page anew when its reader comes back from another app.
  await buyer.restart();
  await buyer.getByLabel('收货人').fill('沈知微');
  await buyer.getByLabel('联系电话').fill('13800138000');
  await buyer.getByLabel('详细地址').fill('中山路 1 号');
  // The region comes from a picker, which is confirmed as it opens, without choosing anything.
  await buyer.getByRole('button', {name: '收货地址'}).click();
  await buyer.getByText('确定').click();
  await buyer.tap('保存并使用');
  await buyer.getByText(/^余额 /).click();
  await buyer.tap('支付 44 易币');
  await buyer.getByText('等待发货').waitFor();
  // Locators match hidden elements too, and waitFor fails when it finds more than one. The filter
  // leaves the one that the buyer sees.
  await buyer.getByText('×2', {exact: true}).filter({visible: true}).waitFor();
  // The order is written as paid and the cart is emptied by the time the buyer reads that it waits
  // for dispatch.
  expect(db.all('SELECT state FROM parcel')).toEqual([{state: 'paid'}]);
  expect(db.all('SELECT * FROM cartItem')).toEqual([]);

  const {orderId} = db.get<{orderId: number}>('SELECT orderId FROM parcel')!;
  const desk = operator(app.service);
  // The operator acts while the buyer's page stays open. The new state has to appear there without
  // a reload or a press.
  desk(`parcels-${orderId} sent SF123`);
  await buyer.getByText('已发货').filter({visible: true}).first().waitFor();

  // It goes back, and each of them sees how far it is.
  await buyer.tap('申请退款');
  await buyer.getByPlaceholder('退款原因').fill('颜色不对');
  await buyer.tap('提交');
  await buyer.getByText('退款申请处理中').filter({visible: true}).waitFor();
  // What follows the word return is shown to the buyer as the address to send the goods to.
  desk(`refunds-${orderId} return 杭州市中山路 8 号 沈先生`);
  await buyer.getByText('请寄回：杭州市中山路 8 号 沈先生').filter({visible: true}).waitFor();
  await buyer.tap('填写单号');
  await buyer.getByPlaceholder('快递公司和单号').fill('圆通 YT99');
  await buyer.tap('提交');
  await buyer.getByText('退回途中').filter({visible: true}).waitFor();
  desk(`refunds-${orderId} paid`);
  await buyer.getByText('44 易币已退回您的余额').filter({visible: true}).waitFor();
});

test('whoever looks for something finds it, and buys just that', async () => {
  const buyer = await app.phoneOf('林小满');
  await buyer.go('ShopHomePage');
  await buyer.getByRole('button', {name: /^搜索商品/}).click();
  // Neither word is in the name 铜钱收纳木盒, so the search has to look beyond names.
  await buyer.getByRole('searchbox').fill('樟木 绒布');
  await buyer.keyboard.press('Enter');
  await buyer.getByText('铜钱收纳木盒').filter({visible: true}).click();
  await buyer.tap('立即购买');
  const choice = buyer.getByRole('dialog');
  await choice.getByText('大号', {exact: true}).click();
  await choice.getByText('立即购买').click();
  await buyer.getByText('香樟木，大号', {exact: true}).waitFor();
  await buyer.getByText('¥78.00').waitFor();
});

test('an order whose payment was broken off waits for its buyer', async () => {
  const buyer = await app.phoneOf('沈知微');
  const {id: goodsId} = db.get<{id: number}>('SELECT id FROM goods WHERE stock > 9')!;
  await buyer.go('ConfirmOrderPage', {lines: [{goodsId, count: 1}]});
  // Pays up to the last question, which is answered inside an iframe: the pattern decides whether
  // the payment is cancelled or made.
  const pay = async (answer: RegExp) => {
    await buyer.getByText('支付宝').click();
    await buyer.getByRole('button', {name: /^支付 ¥/}).click();
    await buyer.frameLocator('iframe').getByText(answer).click();
  };
  await pay(/^取消支付/);
  await buyer.tap('去支付');
  await pay(/^支付 ¥/);
  await buyer.getByText('等待发货').filter({visible: true}).first().waitFor();
  // Two attempts at paying leave one parcel, since the second settles the order that was already
  // there.
  expect(db.all('SELECT state FROM parcel')).toHaveLength(1);
});

test('whoever is new gets by a link to the product that it names, and to its video', async () => {
  const guest = await app.phone();
  const {id} = db.get<{id: number}>("SELECT id FROM product WHERE video <> ''")!;
  await guest.follow(`/?type=4&id=${id}`);
  await guest.getByText('立即购买').waitFor();
  expect(await guest.locator('video').count()).toBe(1);
});
