import {coinsOf} from '../../ground/kit/money.ts';
import {appStore} from '../../ground/platform/appStore';
import {Log} from '../../ground/shell/Log.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoNamed} from '../../ground/shell/powers.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {topPage} from '../../ground/shell/stack.ts';
import {purse} from '../../ground/account/index.ts';
import {type PayRecord, payRecords} from './payRecords.ts';
import {queryPayOrder} from './purchase.ts';
import {tellLater} from './tellLater.ts';

type Begun = Pick<PayRecord, 'orderId'> & Partial<PayRecord>;

/** Looks after payments beyond the one that is being made. */
export const PayManager = {
  getPayOrders: payRecords.all,

  /** Asks about a payment of an earlier run. Tells only what is news to the user. */
  async submitCheck(begun: Begun) {
    const {orderId, orderName, gotoPageName, gotoPageData} = begun;
    const end = await queryPayOrder(orderId).catch(() => undefined);
    if (end?.end !== 'paid') return false;
    // A user who has gone on to a page already isn't taken away from it.
    if ((topPage()?.name ?? HOME) !== HOME) tellLater(begun, end);
    else if (gotoPageName) {
      await gotoNamed(gotoPageName, {...gotoPageData, orderId});
      Toast.show(`支付成功：${orderName || '订单'}`);
    } else {
      Log.warn('验单成功，前往个人中心查看');
      void gotoNamed('我的');
    }
    return true;
  },

  /** At the start of the app. Answers whether a payment has arrived that the user had not heard of. */
  async checkPayInfos() {
    // The payments' owner is known when the login that the phone keeps has an answer.
    await currentLogin.settled();
    const records = await payRecords.all();
    // A store may sell long after it was asked, such as when a parent agrees.
    const sales = (await appStore.unfinished()).filter(sale => !records.some(({orderId}) => orderId === sale.orderId));
    let isNews = false;
    for (const record of [...records, ...sales]) isNews = (await PayManager.submitCheck(record)) || isNews;
    return isNews;
  },

  getBalance: () => coinsOf(purse.coins),
};

const HOME = 'Home';
