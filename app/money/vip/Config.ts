import {addSettings} from '../../ground/shell/Config.ts';

/** The texts about the memberships. The service sets the price of a month. */
export const Config = addSettings({
  page: {usualPage: {openVipTopicId: 7}},
  vip: {
    enable: true,
    vipData: {
      openPrice: 30,
      renew: [
        {price: 24, buyType: 1, text: '续期，不含优惠券'},
        {price: 30, buyType: 2, text: '续期，并领取新的优惠券'},
      ],
      use: [
        {iconName: 'coupon', text: '悬赏优惠券', textDetail: '每月 3 张，每张立减 3 易币', toPageName: 'couponCardPag'},
        {
          iconName: 'report',
          text: '免费测算',
          textDetail: '姓名、手机号，每月各 1 次',
          toPageName: 'vipReportPage',
        },
        {iconName: 'name', text: '免费改名', textDetail: '每年 5 次', toPageName: 'changeEmailOrNickNamePage'},
        {iconName: 'mark', text: '会员标识', textDetail: '昵称旁显示 VIP', toPageName: ''},
      ],
    },
    svipData: {
      openPrice: 68,
      renew: [
        {price: 56, buyType: 1, text: '续期，不含优惠券'},
        {price: 68, buyType: 2, text: '续期，并领取新的优惠券'},
      ],
      use: [
        {iconName: 'coupon', text: '悬赏优惠券', textDetail: '每月 5 张，每张立减 6 易币', toPageName: 'couponCardPag'},
        {
          iconName: 'report',
          text: '免费测算',
          textDetail: '生辰、流年、姓名、手机号，每月各 1 次',
          toPageName: 'vipReportPage',
        },
        {iconName: 'name', text: '免费改名', textDetail: '每年 10 次', toPageName: 'changeEmailOrNickNamePage'},
        {iconName: 'mark', text: '会员标识', textDetail: '昵称旁显示 SVIP', toPageName: ''},
      ],
    },
  },
});
