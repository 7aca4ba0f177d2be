import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {cart} from './cart.ts';
import {Choice} from './Choice.ts';
import {initShop, openShop} from './index.ts';

const {service, logIn, opened, told} = await startApp({seed: true});
const {db} = service;
initShop();

const goods = (goodDesc: string, modelName: string, goodsNowPrice: number, useCount = 5) => ({
  goodsId: goodsNowPrice,
  goodDesc,
  modelName,
  goodsPrice: goodsNowPrice,
  goodsNowPrice,
  useCount,
});

test('nobody buys a kind that they haven’t chosen, or that isn’t there', () => {
  const choice = new Choice([goods('素面', '24', 18), goods('素面', '28', 22), goods('做旧', '28', 26, 0)]);
  expect([choice.goods, choice.prices]).toEqual([undefined, [18, 22]]);
  choice.chooseDesc('做旧');
  choice.chooseModel('24');
  expect([choice.goods, choice.hasModel('28')]).toEqual([undefined, false]);
  choice.setCount(9);
  choice.chooseDesc('素面');
  expect([choice.goods?.goodsNowPrice, choice.count]).toEqual([18, 5]);
});

test('where all costs the same, what there is of it is chosen already', () => {
  const choice = new Choice([goods('绛红', '', 45, 0), {...goods('墨绿', '', 45), goodsId: 2}]);
  expect(choice.goods?.goodsId).toBe(2);
});

test('a number that the shop can’t supply goes back', async () => {
  logIn('何以宁');
  const {id} = db.get<{id: number}>('SELECT id FROM goods WHERE stock = 3')!;
  await cart.add(id, 3);
  await cart.setCount(cart.lines[0], 4);
  expect([cart.count, told.at(-1)]).toEqual([3, '只剩 3 件了']);
});

test.each([
  ['a product', {type: 'PRODUCT_ID', value: '7'}, ['ProductDetailPage', {productId: 7}]],
  ['a tag, by its name', {type: 'TAG', value: 4}, ['ProductListPage', {tagId: 4, title: '静心'}]],
  ['what isn’t there', {type: 'TAG', value: 99}, undefined],
  ['something else altogether', {type: 'PRODUCT_TYPE', value: 'constructor'}, undefined],
])('adverts and web pages lead to %s', async (_, target, page) => {
  const before = opened.length;
  await openShop(target);
  expect(opened[before]).toEqual(page);
});
