import {confirm} from '../../ground/kit/Confirm.tsx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask, wordsOf} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {type Order, type PayData, payFor, payMethods, queryPayOrder, UserOrderStore} from '../payments/index.ts';
import {VipVm} from '../../people/vip/index.ts';

type PayRecord = Reply<'order', 'checkOrder'>['payJson'];

/** What kind of thing an order is for. */
export const GoodsType = {
  release: 1,
  recharge: 2,
  examination: 3,
  vip: 5,
  offerUp: 6,
  releaseVip: 7,
  releaseSVip: 8,
  releaseYearVip: 9,
  releaseYearSVip: 10,
  oneToOne: 11,
} as const;

/** Why an order can't be paid any more. */
const CanUseCode: Record<number, string> = {
  1: '这个问题已经发布过悬赏',
  2: '价格已经变动，请重新下单',
  3: '上一次考核还在评卷',
  4: '这项考核已经通过',
  5: '悬赏已经结束，不能再追加',
};

const done: Record<number, string> = {
  [GoodsType.recharge]: '充值成功，易币已到账',
  [GoodsType.examination]: '支付成功，可以开始考核了',
  [GoodsType.vip]: '会员已开通',
  [GoodsType.offerUp]: '悬赏已追加',
};

/** Online payments take each other's place; coins, in which its price was named, don't. */
const ONLINE = ['AppAlipay', 'AppWxpay'];
const getCanUserMethod = (payMethod: string) => {
  if (!payMethod) return undefined;
  if (ONLINE.includes(payMethod)) return ONLINE;
  // Begun on a phone with another store: it can be paid in any way that there is here.
  const isOffered = payMethods({appointPayMethodKeys: [payMethod]}).length > 0;
  return isOffered ? [payMethod] : undefined;
};

/** What has become of its payment. Tells the user why, if that can't be known. */
export const askPayment = (id: number) =>
  queryPayOrder(id).catch((failure: unknown) => void Toast.show(wordsOf(failure) ?? '没有连上网络，请稍后再试'));

/** Looks first whether an order has been paid after all, and pays it if not. Answers whether it is paid now. */
export async function payCheck({id}: Pick<Order, 'id'>) {
  const reply = await ask('order', 'checkOrder', {id}, {busy: true}).catch(() => undefined);
  if (!reply) return false;
  const {canUseCode, message, payJson} = reply;
  if (canUseCode !== 0) {
    const reason = CanUseCode[canUseCode] ?? (message || '订单已失效');
    await deleteOrder(id, {title: '这个订单不能支付了', content: reason, action: '删除订单'});
    return false;
  }
  const known = await askPayment(id);
  const isPaid = known !== undefined && (known.end === 'paid' || (await payNow(payJson)));
  if (isPaid) paySuccess(payJson);
  return isPaid;
}

async function payNow(order: PayRecord) {
  const {id, orderName, orderPrice, busType, payMethod, goesTo} = order;
  const {end} = await payFor({
    busType,
    payData: {orderId: id, orderName, orderPrice, ...shownBy(order)},
    goesTo,
    appointPayMethodKeys: getCanUserMethod(payMethod),
  });
  return end === 'paid';
}

const DELETION = {title: '删除这个订单？', content: '删除后不能在这里找回，账单仍然保留', action: '删除'};

export async function deleteOrder(id: number, question = DELETION) {
  if (!(await confirm({...question, danger: true}))) return;
  if (!(await ask('order', 'deleteOrder', {id}, {busy: true}).catch(() => undefined))) return;
  UserOrderStore.deleteUserOrder(id);
  Toast.show('已删除');
}

/** The page that shows what an order was for, where it has one. */
function shownBy({goodsType, paiPanId}: PayRecord): Pick<PayData, 'gotoPageName' | 'gotoPageData'> {
  if (goodsType === GoodsType.oneToOne) return {gotoPageName: 'oneToOneSuccessPage'};
  if (goodsType === GoodsType.release && paiPanId > 0)
    return {gotoPageName: 'releaseResultPage', gotoPageData: {paiPanId}};
  return {};
}

/** An order that has been paid leaves the lists, and leads to what it was for. */
function paySuccess(order: PayRecord) {
  const {id, goodsType} = order;
  UserOrderStore.deleteUserOrder(id);
  Toast.show(done[goodsType] ?? '支付成功');
  if (goodsType === GoodsType.vip) void VipVm.init();
  const {gotoPageName, gotoPageData} = shownBy(order);
  if (gotoPageName) leadTo(gotoPageName, {...gotoPageData, orderId: id});
}
