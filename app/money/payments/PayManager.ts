import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {ErrorLogUtil, ErrorType} from '../../ground/network/cache/ErrorLogUtil.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {loginManager} from '../../people/account/index.ts';
import {PAY_RECORD, type PayRecord, payRecords} from './payRecords.ts';
import {isPay, type PayAnswer, type PayData, purchase, queryPayOrder} from './purchase.ts';

type OnSuccess = (answer: PayAnswer | {orderId: number}) => void;

let isTelling = false;

/** Payments as features began to call them; `purchase` is the shorter way. */
export const PayManager = {
  PAY_RECORD,
  isPay,
  queryPayOrder,
  getPayOrders: payRecords.all,

  async pay(
    payType: string,
    busType: string,
    payData: PayData,
    onSuccess?: OnSuccess,
    onError?: (answer?: unknown) => void,
    productType?: string,
    onCancel?: () => void,
  ) {
    // There is nothing to pay, and nothing may be had for it that the service doesn't give by itself.
    if (payData && !payData.isZeroOrder && Number(payData.money) <= 0) return onSuccess?.({orderId: 1});
    const end = await purchase(payType, busType, payData, productType);
    if (end.end === 'paid') return onSuccess?.(end.answer);
    if (end.end === 'cancelled') return onCancel?.();
    if (end.word) Log.warn(end.word);
    if (end.end === 'failed') {
      const parameterJson = JSON.stringify({orderId: end.orderId, payType, busType});
      ErrorLogUtil.save({type: ErrorType.pay, title: '支付异常', desc: end.word, parameterJson});
    }
    onError?.(end);
  },

  /** Asks about a payment of an earlier run. Tells only what is news to the user. */
  async submitCheck({orderId, gotoPageName, gotoPageData}: PayRecord) {
    const end = await queryPayOrder(orderId).catch(() => undefined);
    if (end?.end !== 'paid') return end;
    if (gotoPageName) void gotoNamed(gotoPageName, {...gotoPageData, orderId});
    else Log.warn('验单成功，前往个人中心查看');
    return end;
  },

  /** At the start of the app. `onClose` runs when it is done, whatever came of it. */
  async checkPayInfos(onClose?: () => void) {
    try {
      for (const record of await payRecords.all()) await PayManager.submitCheck(record);
    } finally {
      onClose?.();
    }
  },

  showPayInfo(number: number, first?: () => void, second?: () => void, count?: number) {
    if (isTelling) return;
    isTelling = true;
    const text = (name: string) => t(`public.payManager.payInfoWindow${number}.${name}`);
    const title = count === undefined ? text('title') : text('title').replace('?', String(count));
    const button = (name: string) => ({text: text(name), fun: first});
    const btnSource = first && second ? [button('text1'), button('text2')] : [button('text1')];
    showCustomConfirm({title, content: text('info'), btnSource, onClose: () => void (isTelling = false)});
  },

  /** Coins of the logged user. */
  getBalance: () => (loginManager.getCurrentUser().point4 ?? 0) / 10,

  /** Leads to the recharge where the price is more than there is. */
  checkBalance(price: number) {
    if (PayManager.getBalance() >= price) return true;
    Log.warn(t('public.payPage.balanceNotEnoughErr'));
    void gotoNamed('recharge', {money: PayManager.getBalance()});
    return false;
  },
};
