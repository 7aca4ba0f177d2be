import {refuse} from '../refusal.ts';

/** Where a notice or an advert can lead, by the names that the app gives its pages. Tabs are called what they are. */
export const APP_PAGES: Readonly<Record<string, string>> = {
  排盘: '',
  消息: '',
  易圈: '',
  悬赏: '',
  我的: '',
  taskIndex: '任务中心',
  signPage: '每日签到',
  invitationPage: '邀请朋友',
  feedbackPage: '意见反馈',
  ShopHomePage: '商城',
  couponCardPag: '优惠券',
  vipPage: '会员中心',
  walletPage: '钱包',
  recharge: '充值',
  vipReportPage: '运势报告',
  userExclusiveReport: '专属报告',
  liveList: '直播',
  myCourse: '我的课程',
  topicActivityPage: '征文活动',
  videoActivityListPage: '视频活动',
  ArticleContributionFirstPage: '投稿文章',
  contribution: '投稿课程',
  MyContribution: '我的投稿',
  rankPage: '大师榜',
  startExamPage: '大师入驻',
  calendarPage: '日历',
};

export const listed = (pages: typeof APP_PAGES) =>
  Object.entries(pages)
    .map(([name, title]) => (title ? `${name}（${title}）` : name))
    .join('、');

/** Refuses a page that the app doesn't have: a press would lead nowhere. */
export function checkPage(name: string, pages = APP_PAGES) {
  if (name && !Object.hasOwn(pages, name)) refuse(`App 里没有“${name}”这一页。可以写：${listed(pages)}`);
}
