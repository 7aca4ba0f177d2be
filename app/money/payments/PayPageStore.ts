import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {Platform} from 'react-native';
import {coinText, tenthsOf, yuanText} from '../../ground/kit/money.ts';
import {
  calcCouponAmount,
  CouponConfig,
  couponHolder,
  CurrencyType,
  getMaxCouponAmount,
  isOpen,
  requestOfferCouponList,
  requestShopCouponList,
  type UserCoupon,
} from '../coupons/index.ts';
import {isStore, payMethods, usualMethod} from './payMethods.ts';
import {PayManager} from './PayManager.ts';
import {COINS, type PayEnd, purchase, queryPayOrder} from './purchase.ts';
import type {PayData} from './PayData.ts';

export type PayPageData = {
  payData: PayData;
  busType: string;
  productType?: string;
  /** The address of an order that is to be sent. */
  goesTo?: string;
  /** Only these ways to pay, or all but these. */
  appointPayMethodKeys?: readonly string[];
  closePayMethodKeys?: readonly string[];
  onSuccess?(answer: unknown, payType: string): void;
  onError?(answer?: unknown): void;
  /** How it ended, once, when the page has gone. */
  onEnd?(end: PayEnd): void;
};

const LEAST = 0.01;

type Coupons = {usableUserCoupons: UserCoupon[]; userCoupons: UserCoupon[]};

/** The currency of the coupons that serve; phones' stores have fixed prices. */
const currencyOf = (method: string) =>
  isStore(method) ? undefined : method === COINS ? CurrencyType.YP : CurrencyType.RMB;

/** One payment: what is bought, the ways to pay it, the coupon that takes the most off. */
export class PayPageStore {
  readonly data: PayPageData;
  readonly methods: {key: string; name: string}[];
  method: string;
  coupons: UserCoupon[] = [];
  /** Those that the user holds and that don't serve here. */
  others: UserCoupon[] = [];
  coupon: UserCoupon | undefined = undefined;
  end: PayEnd | undefined = undefined;
  /** The price in 易币 with the best coupon, if that is less than in yuan. */
  cheaperInCoins: number | undefined = undefined;
  isReckoning = false;
  /** The order that stands already: it is paid again, and never a second one made. */
  private orderId: number | undefined;

  constructor(data: PayPageData) {
    this.data = data;
    this.methods = payMethods(data);
    this.orderId = Number(data.payData.orderId) || undefined;
    this.method = this.methodOfHeldCoupon() ?? usualMethod(this.methods);
    makeAutoObservable<this, 'orderId' | 'methodOfHeldCoupon'>(this, {
      data: false,
      methods: false,
      coupons: observableRef,
      others: observableRef,
      coupon: observableRef,
      end: observableRef,
      orderId: false,
      methodOfHeldCoupon: false,
    });
  }

  /** A user who has taken a coupon for coins into use wants to pay with them. */
  private methodOfHeldCoupon() {
    const isInCoins = couponHolder.get()?.coupon.currencyType === CurrencyType.YP;
    return this.takesCoupons && isInCoins ? this.methods.find(({key}) => key === COINS)?.key : undefined;
  }

  get orderPrice() {
    return Number(this.data.payData.orderPrice || 0);
  }

  get isCoins() {
    return this.method === COINS;
  }

  /** Phones' stores have prices of their own. */
  get lowersPrice() {
    return currencyOf(this.method) !== undefined;
  }

  /** The sum that coupons are to lower. Those of the shop serve in either currency. */
  get payment() {
    const currencyType = this.data.payData.orderProducts ? undefined : currencyOf(this.method);
    return {price: this.orderPrice, currencyType};
  }

  get amountOff() {
    return this.coupon ? calcCouponAmount(this.coupon.coupon, this.orderPrice) : 0;
  }

  /** The rest to pay, in yuan or 易币. */
  get price() {
    if (!this.coupon) return this.orderPrice;
    const price = Math.max(LEAST, Math.round((this.orderPrice - this.amountOff) * 100) / 100);
    return this.isCoins ? Math.ceil(price * 10) / 10 : price;
  }

  /** An amount in what is paid with. */
  textOf(amount = this.price) {
    return this.isCoins ? coinText(tenthsOf(amount)) : yuanText(amount);
  }

  /** 易币 that are missing for paying with them. */
  get missingCoins() {
    return Math.max(0, Math.round((this.price - PayManager.getBalance()) * 10) / 10);
  }

  get takesCoupons() {
    const {enable, iosPayEnable} = CouponConfig.coupon;
    // An order that is paid later has its price.
    const isFor = ['ReleasePaipanBus', 'ShopBus'].includes(this.data.busType) && !this.data.payData.orderId;
    return isFor && enable && (iosPayEnable || Platform.OS !== 'ios');
  }

  async choose(method: string) {
    const isOther = currencyOf(method) !== currencyOf(this.method);
    this.method = method;
    // An order can't be paid in another currency than its coupon's. It makes way for a new one, unless it has been paid after all.
    if (this.orderId && this.coupon && isOther) {
      const earlier = await queryPayOrder(this.orderId, {payState: '6001'}).catch(() => undefined);
      if (earlier?.end === 'cancelled' || earlier?.end === 'failed') this.orderId = undefined;
    }
    await this.loadCoupons();
  }

  /**
   * Begins with the cheapest way that the user can pay, coupons included. One that they lack coins for is named beside it. Nobody pays
   * before that is known: the button would say something else under their finger.
   */
  async start() {
    this.isReckoning = true;
    const [inYuan, inCoins] = await Promise.all([
      this.couponsFor(this.method),
      this.mayCostLess ? this.couponsFor(COINS) : undefined,
    ]);
    runInAction(() => {
      this.take(inYuan);
      const {price} = this;
      const best = inCoins && getMaxCouponAmount(this.orderPrice, inCoins.usableUserCoupons);
      const cheaper = best && Math.ceil((this.orderPrice - calcCouponAmount(best.coupon, this.orderPrice)) * 10) / 10;
      if (cheaper && cheaper < price) {
        this.cheaperInCoins = cheaper;
        if (PayManager.getBalance() >= cheaper) {
          this.method = COINS;
          this.take(inCoins);
        }
      }
      this.isReckoning = false;
    });
  }

  /** Whether another currency, with coupons of its own, may be cheaper than the usual way to pay. */
  private get mayCostLess() {
    const isChosen = this.isCoins || couponHolder.get() !== undefined || this.data.payData.orderProducts;
    return this.takesCoupons && this.lowersPrice && !isChosen && this.methods.some(({key}) => key === COINS);
  }

  /** Coupons in coins and in yuan are different ones. */
  async loadCoupons() {
    const {method} = this;
    this.take(undefined);
    const found = await this.couponsFor(method);
    if (this.method === method) runInAction(() => this.take(found));
  }

  private async couponsFor(method: string) {
    const currency = currencyOf(method);
    // An order that stands has its price.
    if (this.orderId || !this.takesCoupons || currency === undefined) return undefined;
    const {type1id, orderProducts} = this.data.payData;
    const asked = orderProducts
      ? requestShopCouponList(String(orderProducts))
      : requestOfferCouponList(this.orderPrice, currency, Number(type1id ?? 0));
    return asked.catch(() => undefined);
  }

  private take(found: Coupons | undefined) {
    if (this.orderId) return;
    const {usableUserCoupons: usable = [], userCoupons: held = []} = found ?? {};
    this.coupons = usable;
    this.others = held.filter(each => isOpen(each) && !usable.some(({id}) => id === each.id));
    const chosen = usable.find(({id}) => id === couponHolder.get()?.id);
    this.coupon = chosen ?? getMaxCouponAmount(this.orderPrice, usable);
  }

  setCoupon(coupon: UserCoupon | undefined) {
    this.coupon = coupon;
  }

  /** `more` is what is known only now, such as where it goes. */
  async pay(more?: PayData) {
    couponHolder.cleanUseCoupon();
    const {payData, busType, productType} = this.data;
    const wanted = {
      ...payData,
      ...more,
      orderId: this.orderId,
      userCouponId: this.orderId ? 0 : (this.coupon?.id ?? 0),
    };
    return this.finish(await purchase(this.method, busType, wanted, productType));
  }

  /** Takes the end of the payment, even if it is known only later. */
  finish(end: PayEnd) {
    // Another part of the page may have heard of the same payment already.
    if (this.end?.end !== 'paid') this.end = end;
    if (end.end !== 'paid') this.orderId = end.orderId ?? this.orderId;
    return end;
  }
}
