/*
 * Builds the links that lead from the user's own tab to the pages behind it: a fixed list beside
 * the balance, and groups that are put together anew on each call of groups(). The links are plain
 * data, so drawing them, opening the page and counting the press are left to the caller. The group
 * builders are functions, which lets them read the Config switch, isFpApp() and the user's
 * standing when called and not once at import.
 */
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import CloudUpload from 'lucide-react-native/icons/cloud-upload';
import FileText from 'lucide-react-native/icons/file-text';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import Package from 'lucide-react-native/icons/package';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import Sparkles from 'lucide-react-native/icons/sparkles';
import TicketPercent from 'lucide-react-native/icons/ticket-percent';
import UsersRound from 'lucide-react-native/icons/users-round';
import type {ComponentType} from 'react';
import {isFpApp} from '../../ground/shell/device.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {Config} from './Config.ts';

export type Entry = {
  text: string;
  /** Only what is the user's own has one. */
  icon?: ComponentType<any>;
  /**
   * A plain string, not a key of Pages, so the compiler lets a misspelt page name through.
   */
  page: string;
  /** The name under which a press is counted. */
  event?: [id: string, label: string];
};

type Group = {title?: string; entries: Entry[]};

/** Beside the balance. */
export const purseEntries: Entry[] = [
  {text: '钱包', page: 'walletPage'},
  {text: '每日签到', page: 'signPage'},
  {text: '任务中心', page: 'taskIndex'},
];

/**
 * No title here. The report is spread in as a list of one or none, which keeps its place after the
 * coupons and leaves no hole when the switch is off.
 */
const own = (): Group => ({
  entries: [
    {text: '订单', icon: ReceiptText, page: 'userOrder'},
    {text: '包裹', icon: Package, page: 'AllOrderPage'},
    {text: '优惠券', icon: TicketPercent, page: 'couponCardPag'},
    ...(Config.personal.showUserExclusiveReport
      ? [{text: '专属报告', icon: FileText, page: 'userExclusiveReport'}]
      : []),
    {text: '运势报告', icon: Sparkles, page: 'vipReportPage'},
    {text: '我的课程', icon: Clapperboard, page: 'myCourse'},
    {text: '我的主题', icon: MessagesSquare, page: 'myTopic'},
    {text: '我的投稿', icon: CloudUpload, page: 'MyContribution'},
    {text: '关注的人', icon: UsersRound, page: 'AttentionPage'},
  ],
});

/**
 * Only the first entry depends on isMaster: a master goes to their orders, anybody else to the
 * entrance exam. The rest is shown to both.
 */
const ofMasters = (isMaster: boolean): Group => ({
  title: '大师',
  entries: [
    isMaster ? {text: '我的接单', page: 'panAptSwitchPage'} : {text: '大师入驻', page: 'startExamPage'},
    {text: '大师等级', page: 'levelProloguePage'},
    {text: '准确率', page: 'typeAccRatePage'},
    {text: '提现', page: 'getAccountData'},
    {text: '实名认证', page: 'identityVerifyImagePage'},
    {text: '研究员', page: 'researcherPage'},
  ],
});

const others = (): Group => ({
  title: '更多',
  entries: [
    {
      text: '案例库',
      page: isFpApp() ? 'bzChooseFeatures' : 'chooseFeatures',
      event: ['caseBaseClick', '个人中心_Ruvazu案例库'],
    },
    {text: '大师榜', page: 'rankPage'},
    {text: '商城', page: 'ShopHomePage'},
    {text: '邀请朋友', page: 'invitationPage'},
    {text: '意见反馈', page: 'feedbackPage'},
  ],
});

/** The entries for the user's purpose: masters come for their work, others for what they own. */
export function groups(): Group[] {
  // Read once and used for both the content and the order, so the two can't disagree within one
  // call.
  const isMaster = userZyDataStore.isPassExam();
  const work = ofMasters(isMaster);
  return isMaster ? [work, own(), others()] : [own(), work, others()];
}
