import {afterAll, expect, test} from 'vitest';
import {openSession} from '../../ground/sessions.ts';
import {memberId} from '../../people/account/index.ts';
import {startService} from '../../server.ts';
import {coinsOf} from '../ledger/index.ts';

const service = await startService({port: 0, seed: true});
afterAll(() => service.stop());
const {db} = service;
const userId = memberId(db, '沈知微');
const {hash} = openSession(db, userId, '');

async function ask(address: string, params: object = {}) {
  const body = new URLSearchParams({...params, cookie: `bbsUserHash=${hash}`});
  return (await (await fetch(`http://localhost:${service.port}/${address}`, {method: 'POST', body})).json()) as any;
}
async function buy(vipType: number, buyType: number) {
  const order = await ask('payManager/createOrder', {
    busType: 'VipBus',
    payType: 'AppYBPay',
    vipType,
    buyType,
    money: 1,
  });
  return order.orderId ? ask('payManager/queryOrder', {orderId: order.orderId, payState: 1000}) : order;
}
const days = ({endTime}: {endTime: {time: number}}) => Math.round((endTime.time - Date.now()) / 86_400_000);

test('memberships cost their own price, wait for each other, and bring their coupons', async () => {
  const before = coinsOf(db, userId);
  expect((await buy(0, 1)).isSucc).toBe(-1);
  await buy(0, 0);
  expect(coinsOf(db, userId)).toBe(before - 300);
  await buy(1, 0);
  await buy(1, 1);
  const {userVip, vipListData} = await ask('vipAction/getUserVip');
  expect(userVip).toMatchObject({type: 1, vrCouponSurplus: 5});
  expect(vipListData.map(days)).toEqual([90, 60]);
  expect(coinsOf(db, userId)).toBe(before - 300 - 680 - 560);
});
