import {ask, type Refused} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {ORDERING, orderEnded, type PayData, type PayEnd, PayManager, payOrder, payRecords} from '../payments/index.ts';

/** The ways to pay of courses and live rooms. A code is read by whichever phone is to pay. */
export const PayType = {
  ALI_PAY: 'AppAlipay',
  WE_CHAT_PAY: 'AppWxpay',
  INTERNAL_PAY: 'AppYBPay',
  QR_CODE_ALI_PAY: 'QrCodeAliPay',
  QR_CODE_WE_CHAT_PAY: 'QrCodeWeChatPay',
  App_IAP_Pay: 'AppIAPPay',
} as const;

export const PayResultCode = {
  SUCCESS: '1000',
  IN_PROCESS: '2000',
  OPERATION_FAILED: '3000',
  QUERY_FAILED: '4000',
  CANCEL: '6001',
  NOT_LOGIN: '100',
  ORDER_CREATE_ERROR: '102',
} as const;
type Code = (typeof PayResultCode)[keyof typeof PayResultCode];

const CheckResultCode = {
  SUCCESS: '1000',
  NOT_CHECK_ORDER: '1001',
  NOT_PAY: '1002',
  CHECK_ERROR: '1003',
} as const;
const OrderReturnStatus = {WAIT_RETURN: 0, RETURN_ERROR: 1, RETURN_SUCCESS: 2} as const;

export type PayInfo = PayData & {
  payType: string;
  /** The service that really makes a payment of another kind. */
  deputyPayType?: string;
  busType: string;
  productType?: string;
};
export type Order = Reply<'publicPay', 'getOrderApp'>;
type PayResult = {
  code: Code;
  message: string;
  data?: unknown;
  order?: Order;
  /** The order to wait for while nobody knows: also an earlier one that the buyer wants to hear of before paying again. */
  openOrder?: number;
};

const byCode: Record<string, string> = {
  [PayType.QR_CODE_ALI_PAY]: PayType.ALI_PAY,
  [PayType.QR_CODE_WE_CHAT_PAY]: PayType.WE_CHAT_PAY,
};

/**
 * Orders and pays for courses and live rooms, and always answers how that ended, with codes of its own:
 * `const {code, order} = await pay({busType: 'CourseBus', payType: PayType.ALI_PAY, …})`. With a `QrCode…` type the order is only
 * placed: draw `order.qrCodeUrl`, and ask `queryOrder` until somebody has paid.
 */
export async function pay(payInfo: PayInfo): Promise<PayResult> {
  if (!currentLogin.isLogged()) return {code: PayResultCode.NOT_LOGIN, message: '请登录后再试'};
  const {gotoPageName, gotoPageData, payType: wished, deputyPayType: deputy = '', ...wanted} = payInfo;
  const isQrCodePay = [wished, deputy].some(type => Object.hasOwn(byCode, type));
  const payType = byCode[wished] ?? wished;
  const deputyPayType = byCode[deputy] ?? deputy;
  const record = {...wanted, gotoPageName, gotoPageData, payType: deputyPayType || payType};
  let order: Order | undefined;
  const place = async () =>
    (order = await ask('publicPay', 'getOrderApp', {...wanted, payType, deputyPayType, isQrCodePay}, ORDERING));
  if (!isQrCodePay) return {...resultOf(await payOrder(place, record)), order};
  try {
    const placed = await place();
    payRecords.keep({...record, orderId: placed.orderId});
    // Another phone knows no address of ours.
    const qrCodeUrl = placed.qrCodeUrl && DomainUtil.getUrl(placed.qrCodeUrl);
    return {code: PayResultCode.SUCCESS, message: '二维码生成成功', order: {...placed, qrCodeUrl}};
  } catch (failure) {
    return {code: PayResultCode.ORDER_CREATE_ERROR, message: (failure as Refused).message || '下单失败'};
  }
}

function resultOf(end: PayEnd): PayResult {
  switch (end.end) {
    case 'paid':
      return {code: PayResultCode.SUCCESS, message: end.answer.payMsg, data: end.answer.rewardData};
    case 'cancelled':
      return {code: PayResultCode.CANCEL, message: '已取消支付'};
    case 'open':
      return {code: PayResultCode.IN_PROCESS, message: '支付结果确认中', openOrder: end.orderId};
    default: {
      const code = end.orderId ? PayResultCode.OPERATION_FAILED : PayResultCode.ORDER_CREATE_ERROR;
      return {code, message: end.word || (end.orderId ? '支付失败' : '下单失败')};
    }
  }
}

/** The state of an order. Shows nothing, so that a page can ask again and again. */
export async function queryOrder(orderId: number): Promise<PayResult> {
  const answer = await ask('publicPay', 'appSelectBusiness', {orderId}).catch(() => undefined);
  if (!answer) return {code: PayResultCode.QUERY_FAILED, message: '订单查询失败'};
  const code = answer.payState as Code;
  if (code !== PayResultCode.IN_PROCESS) await orderEnded(orderId, code === PayResultCode.SUCCESS);
  return {code, message: answer.payMsg, data: answer.payData};
}

/** Looks after the latest payment that has not been heard of. */
export async function checkOrder() {
  const latest = (await PayManager.getPayOrders()).toSorted((a, b) => b.orderId - a.orderId)[0];
  if (!latest) return {code: CheckResultCode.NOT_CHECK_ORDER, message: '没有可验证订单'};
  const {code} = await queryOrder(latest.orderId);
  if (code === PayResultCode.QUERY_FAILED)
    return {code: CheckResultCode.CHECK_ERROR, message: '验单失败，请联系客服处理'};
  const isPaid = code === PayResultCode.SUCCESS;
  return {code: isPaid ? CheckResultCode.SUCCESS : CheckResultCode.NOT_PAY, message: '验单完成'};
}

/** Asks for the money of a paid order. The operator decides; until then the status is `WAIT_RETURN`. */
export async function refund(wish: {orderId: number; reason: string}) {
  const answer = await ask('publicPay', 'applyRefund', wish, {busy: true, reason: '登录后申请退款'});
  if (answer.status === OrderReturnStatus.RETURN_ERROR) throw new Error('创建退款订单失败');
  return answer;
}
