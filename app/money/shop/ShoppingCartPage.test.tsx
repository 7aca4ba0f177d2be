/*
 * Runs the cart page against a started app with a seeded database. Rows are put straight into
 * cartItem before the page opens, and the results are read from the screen, the cart store, the
 * opened pages and the database. Both tests share one app, so each logs in a user of its own.
 */
import {expect, test, vi} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {openPage, press, see} from '../../testing/screen.tsx';
import {cart} from './cart.ts';
import {initShop} from './index.ts';

const {service, logIn, opened} = await startApp({seed: true});
const {db} = service;
initShop();

test('a cart counts what is ticked and can be had, and belongs to its user alone', async () => {
  const userId = logIn('林小满');
  const [dear, gone] = db.all<{id: number}>("SELECT id FROM goods WHERE desc IN ('绛红', '墨绿') ORDER BY id");
  for (const {id} of [dear, gone]) db.insert('cartItem', {userId, goodsId: id, count: 2});
  await openPage('ShoppingCartPage');
  await see('缺货');
  await see('另加运费 ¥8');
  // The sold-out line is on the page but not among the chosen, so only the other one reaches the
  // order.
  expect(cart.chosen.map(({goodsId}) => goodsId)).toEqual([dear.id]);
  await press('去结算');
  const lines = [{goodsId: dear.id, count: 2}];
  await vi.waitFor(() => expect(opened.at(-1)).toMatchObject(['ConfirmOrderPage', {lines}]));
  logIn('沈知微');
  expect(cart.lines).toEqual([]);
});

test('what others have bought meanwhile is one press away from what can be had', async () => {
  const userId = logIn('何以宁');
  const {id: goodsId} = db.get<{id: number}>('SELECT id FROM goods WHERE stock = 3')!;
  db.insert('cartItem', {userId, goodsId, count: 6});
  await openPage('ShoppingCartPage');
  await see('仅剩 3 件');
  // The line asks for 6 where 3 are left: one less would be 5, which the page lowers to the stock
  // of 3.
  await press('数量减一');
  await vi.waitFor(() => expect(db.get('SELECT count FROM cartItem WHERE goodsId = ?', goodsId)).toEqual({count: 3}));
});
