import * as accounts from './ground/account/actions.ts';
import {topicActivity} from './community/campaigns/actions.ts';
import {askedByOthers} from './charts/asking/index.ts';
import * as charts from './charts/paipan/actions.ts';
import {paipanFeaturesAction} from './charts/cases/actions.ts';
import {ofCharts, ofFavourites, PaiPanGroupAction, userAbstract} from './charts/mine/actions.ts';
import {consulting} from './community/consultations/actions.ts';
import {appConfig, appointing, feedback, releaseData} from './community/offers/actions.ts';
import {articleLists, contribution} from './learning/articles/index.ts';
import {contributing, videoAlbum} from './learning/contributions/index.ts';
import {course, searchTopic} from './learning/courses/index.ts';
import {accusationApp, liveBan, liveBarrage, liveRecord, liveRoom} from './learning/live/index.ts';
import {emq} from './ground/push/emq.ts';
import {errorLog} from './ground/errorLog/index.ts';
import {identityAction} from './people/identity/index.ts';
import {shanCeStatistic} from './charts/quickTest/index.ts';

import {inviteMaster, masterAppointments, offerLists, paiPanGrab} from './community/hall/actions.ts';
import {addAssertion} from './community/question/judgedAnswer.ts';
import {chartNews, fateChangeAdvice, getBbsSubExpr, publicReply, questionPage} from './community/question/actions.ts';
import {advertise, advertStatistic} from './entrance/adverts/index.ts';
import {usualQuestionAction} from './entrance/pages/help.ts';
import {publicDown} from './entrance/apps/index.ts';
import {siteNotice2} from './community/notices/index.ts';
import {
  bzExprBbsAction,
  exprInformationFlow,
  favourites,
  easyBbsAction,
  easyForumAction,
  easyGoldAction,
  easyPostAction,
  forumTopics,
  newApplyUser,
} from './community/forum/index.ts';
import {userTask} from './community/tasks/index.ts';
import {circleNews, news} from './community/messages/index.ts';
import {weChatNotice} from './ground/messages/index.ts';
import {fileUpload} from './ground/files/index.ts';
import {activity} from './money/awards/index.ts';
import {userCoupon} from './money/coupons/index.ts';
import {order, payManager, publicPay} from './money/orders/actions.ts';
import {deviceGuests} from './money/orders/deviceGuests.ts';
import {giftReward, reward} from './money/rewards/index.ts';
import {fortuneReports} from './money/fortunes/index.ts';
import {exclusiveReport, ExclusiveReportAction} from './money/reports/index.ts';
import {entering, examAction, levelList, userExamPapers} from './learning/exams/index.ts';
import {masterApplication, researcher} from './people/applications/index.ts';
import {userLevel} from './people/levels/index.ts';
import {realNameController} from './people/realName/index.ts';
import {
  categoryPage,
  homePage,
  insertVisitRecord,
  masterRecommendGoods,
  paymentRecord,
  productAction,
  productComment,
  shopCoupons,
  v2address,
  v2cart,
  v2orders,
  v2shopuser,
} from './money/shop/index.ts';
import {vipAction} from './money/vip/index.ts';
import {bill, perCenter} from './money/wallet/index.ts';

import {channelStatistic} from './entrance/installs/index.ts';
import {honestPoint, recoverPoint} from './people/honesty/index.ts';
import {
  accusationDovaroZevAction,
  easyAttention,
  getOpenUserListWithWeek,
  getUserData,
  isUserDefaultName,
  masterProfile,
  payToUpdateNickname,
  personalData,
  updateWorkYear,
  userData,
} from './people/profiles/index.ts';
import {getProfileRank, rank, typeAccRateAction} from './people/rankings/index.ts';
import {addBlack, attention} from './people/relations/index.ts';
import {userFeedback} from './people/feedback/index.ts';
import {invitation} from './people/invitations/index.ts';
import {userSetting} from './ground/account/index.ts';
import {signAction} from './people/signIn/index.ts';

/** Every action that the service answers, by the module and action names of the wire. The app takes its types from here. */
export const actions = {
  activity,
  advertise,
  bill,
  giftReward,
  perCenter,
  videoAlbum,
  vipAction: {...vipAction, ...fortuneReports},
  examAction,
  userExamPapers,
  researcher,
  realNameController,
  userLevel: {...userLevel, ...levelList},
  categoryPage,
  homePage,
  paymentRecord,
  productAction,
  productComment,
  v2address,
  v2cart,
  v2orders,
  v2shopuser,
  masterRecommendGoods,
  reward,
  advertStatistic,
  appConfig,
  contribution,
  course: {...course, ...contributing},
  dovAroZevoint: {...appointing, ...masterAppointments, ...consulting, getOpenUserListWithWeek},
  bzExprBbsAction: {...bzExprBbsAction, getBbsSubExpr},
  easyBbsAction,
  easyForumAction,
  easyGoldAction,
  easyPostAction,
  easyTopicAction: {...circleNews, ...forumTopics, ...articleLists, searchTopic},
  emq,
  exclusiveReport,
  exprInformationFlow,
  ExclusiveReportAction,
  errorLog,
  fateChangeAdvice,
  fileUpload,
  identityAction,
  inviteMaster,
  accusationApp,
  liveBan,
  liveBarrage,
  liveRecord,
  liveRoom,
  news: {...news, ...chartNews},
  order,
  payManager,
  publicPay,
  shanCeStatistic,
  siteNotice2,
  topicActivity,
  userCoupon: {...userCoupon, ...shopCoupons},
  accusationDovaroZevAction,
  addBlack,
  attention,
  channelStatistic,
  publicDown,
  usualQuestionAction,
  easyAttention,
  honestPoint,
  recoverPoint,
  masterProfile,
  personalData,
  rank,
  signAction,
  typeAccRateAction,
  userData,
  userTask,
  UserProfileAction: {getProfileRank, insertVisitRecord, updateWorkYear},
  userSetting,
  weChatNotice,
  userFeedback,
  invitation,
  userAbstract,
  publicReply: {...publicReply, ...addAssertion},
  ...accounts,
  ...charts,
  loginAction: {...accounts.loginAction, ...deviceGuests},
  quiCe: {...charts.quiCe, ...askedByOthers},
  applyForEnterAppAction: {...charts.applyForEnterAppAction, ...entering, ...masterApplication},
  paiPanGrab,
  releasePaiPan: {...charts.releasePaiPan, ...releaseData},
  privateUser: {...accounts.privateUser, getUserData, payToUpdateNickname},
  user: {...accounts.user, isUserDefaultName, newApplyUser},
  publicPaiPan: {...charts.publicPaiPan, ...questionPage, ...feedback, ...ofCharts, ...favourites, ...offerLists},
  attentionPaiPan: {...charts.attentionPaiPan, ...ofFavourites},
  PaiPanGroupAction,
  paipanFeaturesAction,
};
