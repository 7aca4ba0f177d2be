/*
 * Buys each membership through the service and checks that the price and the benefits match the
 * texts in the settings. The expected numbers are read out of those texts, so changing a text
 * without the service, or the other way round, makes a test fail.
 */
import {expect, test} from 'vitest';
import {BillKind, book, coinsOf, purseOf} from '../../../service/ground/ledger/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {startApp} from '../../testing/app.ts';
import {kinds} from '../fortunes/kinds.ts';
import {Config} from './Config.ts';
import {VIP_TYPE} from '../../ground/kit/person/Avatar.tsx';
import {VIP_BUY_TYPE} from './buyMembership.ts';

const {service, logIn} = await startApp();
const {db} = service;
const numbers = (text: string) => (text.match(/\d+/g) ?? []).map(Number);

test.each([
  ['VIP', VIP_TYPE.vip, Config.vip.vipData],
  ['SVIP', VIP_TYPE.svip, Config.vip.svipData],
])('who buys a %s membership pays what its page says, and gets all that it promises', async (name, vipType, page) => {
  const userId = logIn();
  book(db, {key: `gift ${name}`, from: 'house', to: purseOf(userId), amount: 1000, kind: {to: BillKind.AWARD}});
  const order = {busType: 'VipBus', payType: 'AppYBPay', vipType, buyType: VIP_BUY_TYPE.open};
  const {orderId} = await ask('payManager', 'createOrder', order);
  await ask('payManager', 'queryOrder', {orderId, payState: '1000'});
  // The ledger counts in tenths of a coin: VIP at 30 takes 300 and leaves 700, SVIP at 68 takes
  // 680 and leaves 320.
  expect(coinsOf(db, userId)).toBe(1000 - page.openPrice * 10);

  // Relies on the order of `use`: coupons, reports, then names.
  const [coupons, reports, names] = page.use.map(({textDetail}) => textDetail);
  // "每月 3 张，每张立减 3 易币" gives 3 and 3, so three coupons of 3 are expected.
  const [count, off] = numbers(coupons);
  const {userCoupons} = await ask('userCoupon', 'listUserCoupon', {});
  expect(userCoupons.map(({coupon}) => coupon.amount)).toEqual(Array(count).fill(off));

  const {prices, ...surplus} = await ask('vipAction', 'getReportSurplus');
  // A report counts as promised if the text contains the first two characters of its title; then 1
  // must be left, otherwise 0.
  for (const [kind, left] of Object.entries(surplus).filter(([key]) => key in prices))
    expect([kind, left]).toEqual([kind, Number(reports.includes(kinds[kind as keyof typeof kinds].title.slice(0, 2)))]);

  const {vip} = await ask('personalData', 'getNickNameEditNum');
  expect(vip?.totalNickNameUpdateNum).toBe(numbers(names)[0]);
  const {userVip} = await ask('vipAction', 'getUserVip');
  expect(userVip?.type).toBe(vipType);
});
