import {addSettings} from '../../ground/shell/Config.ts';

/** How people pay. */
export const Config = addSettings({
  payManager: {
    module: 'payManager' as const,
    orderAction: 'createOrder' as const,
    queryAction: 'queryOrder' as const,
    /** Milliseconds. A payment service may take a moment to know of what it has taken. */
    pause: 1200,
  },
  page: {
    payPage: {
      /**
       * The ways to pay, in the order in which they are offered. Phones' own stores are for editions that come from them; in a
       * browser a simulated one sells if `isShown` is turned on.
       */
      payMethods: {
        aliPay: {key: 'AppAlipay', name: '支付宝'},
        wechatPay: {key: 'AppWxpay', name: '微信支付'},
        YBPay: {key: 'AppYBPay', name: '易币'},
        IAPPay: {key: 'AppIAPPay', name: '应用内购买', isShown: false},
        GoogleIAPPay: {key: 'AppGooglePay', name: 'Google Pay', isShown: false},
      } as Record<string, {key: string; name: string; isShown?: boolean}>,
      defaultPayment: 'AppAlipay',
    },
  },
  /** The help for people who can't pay, by its number. */
  reply: {payHelpQid: 8},
});
