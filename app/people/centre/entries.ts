import BadgeCheck from 'lucide-react-native/icons/badge-check';
import BookOpen from 'lucide-react-native/icons/book-open';
import CalendarCheck from 'lucide-react-native/icons/calendar-check';
import ChartPie from 'lucide-react-native/icons/chart-pie';
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import ClipboardList from 'lucide-react-native/icons/clipboard-list';
import CloudUpload from 'lucide-react-native/icons/cloud-upload';
import FileText from 'lucide-react-native/icons/file-text';
import Gift from 'lucide-react-native/icons/gift';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import IdCard from 'lucide-react-native/icons/id-card';
import Landmark from 'lucide-react-native/icons/landmark';
import ListChecks from 'lucide-react-native/icons/list-checks';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import MessagesSquare from 'lucide-react-native/icons/messages-square';
import Microscope from 'lucide-react-native/icons/microscope';
import Package from 'lucide-react-native/icons/package';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Store from 'lucide-react-native/icons/store';
import TicketPercent from 'lucide-react-native/icons/ticket-percent';
import Trophy from 'lucide-react-native/icons/trophy';
import type {ComponentType} from 'react';
import {isFpApp} from '../../ground/shell/device.ts';
import {userZyDataStore} from '../../ground/account/index.ts';

type Entry = {
  label: string;
  icon: ComponentType<any>;
  page: string;
  /** Under which a press is counted. */
  event?: [id: string, label: string];
};

/** What belongs to the user, and what they can do here, by what they come for. */
export const groups = (): {title: string; entries: Entry[]}[] => [
  {
    title: '买到的',
    entries: [
      {label: '订单', icon: ReceiptText, page: 'userOrder'},
      {label: '优惠券', icon: TicketPercent, page: 'couponCardPag'},
      {label: '专属报告', icon: FileText, page: 'userExclusiveReport'},
      {label: '运势报告', icon: Sparkles, page: 'vipReportPage'},
      {label: '我的课程', icon: Clapperboard, page: 'myCourse'},
      {label: '商城', icon: Store, page: 'ShopHomePage'},
      {label: '包裹', icon: Package, page: 'AllOrderPage'},
    ],
  },
  {
    title: '学习与解答',
    entries: [
      {
        label: '案例库',
        icon: BookOpen,
        page: isFpApp() ? 'bzChooseFeatures' : 'chooseFeatures',
        event: ['caseBaseClick', '个人中心_Ruvazu案例库'],
      },
      userZyDataStore.isPassExam()
        ? {label: '我的接单', icon: ClipboardList, page: 'panAptSwitchPage'}
        : {label: '大师入驻', icon: GraduationCap, page: 'startExamPage'},
      {label: '大师等级', icon: BadgeCheck, page: 'levelProloguePage'},
      {label: '准确率', icon: ChartPie, page: 'typeAccRatePage'},
      {label: '大师榜', icon: Trophy, page: 'rankPage'},
      {label: '我的投稿', icon: CloudUpload, page: 'MyContribution'},
      {label: '提现', icon: Landmark, page: 'getAccountData'},
      {label: '实名认证', icon: IdCard, page: 'identityVerifyImagePage'},
      {label: '研究员', icon: Microscope, page: 'researcherPage'},
    ],
  },
  {
    title: '每天来看看',
    entries: [
      {label: '每日签到', icon: CalendarCheck, page: 'signPage'},
      {label: '任务中心', icon: ListChecks, page: 'taskIndex'},
      {label: '我的主题', icon: MessagesSquare, page: 'myTopic'},
      {label: '邀请朋友', icon: Gift, page: 'invitationPage'},
      {label: '意见反馈', icon: MessageSquareText, page: 'feedbackPage'},
    ],
  },
];
