/*
 * Checks, against a seeded service, that Refund shows the state in the service's answer and not
 * simply that the request was sent.
 */
import {expect, test, vi} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {draw, press, see, write} from '../../testing/screen.tsx';
import {ask} from '../../ground/network/ask.ts';
import {Refund} from './Refund.tsx';

const {service, logIn} = await startApp({seed: true});

test('who asks for their money again after a refusal reads that it was refused', async () => {
  logIn('林小满');
  const wanted = {busType: 'VipBus', payType: 'AppYBPay', vipType: 0, buyType: 0};
  const {orderId} = await ask('publicPay', 'getOrderApp', wanted as never);
  // Settles the order first, so that there is a payment to refund.
  await ask('publicPay', 'appSelectBusiness', {orderId, payState: '1000'} as never);
  const onAsked = vi.fn();
  await draw(<Refund orderId={orderId} state="open" onAsked={onAsked} />);
  // Added after drawing, so the component still holds 'open' and offers the button, as when the
  // refusal came by another phone.
  service.db.insert('refund', {orderId, reason: '买错了', state: 'refused', at: Date.now()});
  await press('申请退款');
  await write('退款原因', '买错了');
  await press('提交');
  await see('退款申请未通过');
  expect(onAsked).toHaveBeenCalledOnce();
});
