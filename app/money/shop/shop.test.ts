/*
 * Tests the shop against a service with seed data that runs along with the app: choosing goods,
 * cutting descriptions, a shop host of its own, the first page, the cart, and the ways in from
 * links and adverts. All tests share one app, so `opened`, `told`, the login and the settings
 * carry over from one to the next.
 */
import {expect, test, vi} from 'vitest';
import {actions} from '../../../service/actions.ts';
import {openAction, whole} from '../../../service/ground/action.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {Config as App} from '../../ground/shell/Config.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {startApp} from '../../testing/app.ts';
import {askShop, findShop, shopAddress} from './askShop.ts';
import {cart} from './cart.ts';
import {Choice} from './Choice.ts';
import {Config} from './Config.ts';
import {front} from './front.ts';
import {initShop, openShop} from './index.ts';
import {productPieces} from './productPieces.ts';

const {service, logIn, opened, told} = await startApp({seed: true});
const {db} = service;
initShop();

/**
 * The price doubles as `goodsId`, so two goods of the same price need an id set by hand.
 * `useCount` is how many can be had; 0 means sold out.
 */
const goods = (goodDesc: string, modelName: string, goodsNowPrice: number, useCount = 5) => ({
  goodsId: goodsNowPrice,
  goodDesc,
  modelName,
  goodDescImg: `${goodDesc}.webp`,
  goodsPrice: goodsNowPrice,
  goodsNowPrice,
  useCount,
});

test('nobody buys a kind that they haven’t chosen, or that isn’t there', () => {
  const choice = new Choice([goods('素面', '24', 18), goods('素面', '28', 22), goods('做旧', '28', 26, 0)]);
  // The sold-out kind at 26 is missing from the prices, and nothing is chosen while they differ.
  expect([choice.goods, choice.prices]).toEqual([undefined, [18, 22]]);
  choice.chooseDesc('做旧');
  // No goods are both 做旧 and 24, so `goods` stays undefined. Model 28 isn't offered either,
  // because 做旧 has none left of it.
  choice.chooseModel('24');
  expect([choice.goods, choice.hasModel('28')]).toEqual([undefined, false]);
  choice.setCount(9);
  choice.chooseDesc('素面');
  // 素面 with the 24 chosen before gives the goods at 18, and the count of 9 comes down to the 5
  // that there are.
  expect([choice.goods?.goodsNowPrice, choice.count]).toEqual([18, 5]);
});

test('where all costs the same, what there is of it is chosen already', () => {
  const choice = new Choice([goods('绛红', '', 45, 0), {...goods('墨绿', '', 45), goodsId: 2}]);
  expect(choice.goods?.goodsId).toBe(2);
});

test('a description keeps its order, and words that begin like a mark stay words', () => {
  // Covers a line break, which vanishes, marks in capitals with spaces inside, a video in angle
  // brackets, and an empty [p][/p], which leaves no piece.
  const code = `TCL 出品[title]怎么用[/title]\n[IMG] /a.webp [/IMG]<video src="/b.mp4" poster="/c.webp">x</video>[p][/p]完`;
  expect(productPieces(code)).toEqual([
    {kind: 'paragraph', content: 'TCL 出品'},
    {kind: 'title', content: '怎么用'},
    {kind: 'picture', content: '/a.webp'},
    {kind: 'video', content: '/b.mp4', poster: '/c.webp'},
    {kind: 'paragraph', content: '完'},
  ]);
});

test('a shop on a host of its own is asked there, and says no in its own way', async () => {
  logIn();
  // `list` refuses with a reason, and `group` sends back the gid it was asked with.
  const closed = {
    list: openAction({}, () => ({statusCode: 500, reason: '今天盘点'})),
    group: openAction({gid: whole(0)}, ({gid}) => ({statusCode: 200, data: {_basicType: gid}})),
  };
  Object.assign(actions, {closed});
  Config.shop.hosts = [App.network.domain];
  findShop();
  // The app's own domain now leads nowhere, so an answer can come only from the shop's host.
  App.network.domains = ['nobody.example'];
  DomainUtil.initDomains('easy', App.network.domains);
  expect(await askShop('v2cart', 'list')).toEqual([]);
  expect(shopAddress('/product/1.webp')).toBe(`http://${App.network.domain}/product/1.webp`);
  // The contract doesn't know `closed`, hence the cast to `Function`.
  await expect((askShop as Function)('closed', 'list', {}, {tells: true})).rejects.toThrow('今天盘点');
  // `told` is compared as a whole, so no earlier test may have told the user anything.
  expect(told).toEqual(['今天盘点']);
  // The call passes no gid, so the 11 was added on the way, and `_basicType` has been unwrapped to
  // the bare number.
  expect(await (askShop as Function)('closed', 'group')).toBe(11);
  Config.shop.hosts = [];
  // Later tests use the same app, so the unreachable domain must not stay.
  DomainUtil.initDomains('easy', (App.network.domains = [App.network.domain]));
});

test('starting the shop’s first page over also asks for what stands above the products', async () => {
  await front.products.more();
  // `toBe` compares identity: loading a further page must leave this very object in place, while
  // `refresh` must put a new one there.
  const before = front.home!;
  await front.products.more();
  expect(front.home).toBe(before);
  await front.products.refresh();
  expect(front.home).not.toBe(before);
});

test('a number that the shop can’t supply goes back', async () => {
  logIn('何以宁');
  const {id} = db.get<{id: number}>('SELECT id FROM goods WHERE stock = 3')!;
  await cart.add(id, 3);
  // There are 3 in stock, so 4 is refused: the line returns to 3 and the user is told why.
  await cart.setCount(cart.lines[0], 4);
  expect([cart.count, told.at(-1)]).toEqual([3, '只剩 3 件了']);
});

// In the web page's path the tagId decides, not the list number before it: `targetOf` makes it a
// TAG with the value 4, whose title comes from the shelves.
test.each([
  ['a product', {productId: 7}, 'page_productDetails', ['ProductDetailPage', {productId: 7}]],
  [
    'a web page',
    {urlPath: '/product/productList/11/4.html?tagId=4'},
    'pages_shopWebHome',
    ['ProductListPage', {tagId: 4, title: '静心'}],
  ],
  ['orders', undefined, 'WaitingForPaymentPage', ['AllOrderPage', {tab: 1}]],
])('names that links know lead to %s', async (_, data, name, page) => {
  logIn();
  await gotoNamed(name, data);
  // `openShopName` doesn't wait for what it starts, so the page may open only after `gotoNamed`
  // has resolved.
  await vi.waitFor(() => expect(opened.at(-1)).toEqual(page));
});

// 'constructor' is a name that every plain object inherits; only the `Object.hasOwn` check in
// `listOf` keeps it from passing as a kind.
test.each([
  ['a product', {type: 'PRODUCT_ID', value: '7'}, ['ProductDetailPage', {productId: 7}]],
  ['a tag, by its name', {type: 'TAG', value: 4}, ['ProductListPage', {tagId: 4, title: '静心'}]],
  ['what isn’t there', {type: 'TAG', value: 99}, undefined],
  ['something else altogether', {type: 'PRODUCT_TYPE', value: 'constructor'}, undefined],
])('adverts and web pages lead to %s', async (_, target, page) => {
  const before = opened.length;
  await openShop(target);
  // The entry at the former length is the page just opened, or undefined if none was.
  expect(opened[before]).toEqual(page);
});
