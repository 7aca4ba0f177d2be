import {accounts, settings, whenSomebodyIsStopped, whenSomebodyLeaves} from './ground/account/index.ts';
import {campaigns, provideContributions} from './community/campaigns/index.ts';
import {adverts} from './entrance/adverts/index.ts';
import {apps} from './entrance/apps/index.ts';
import {notices} from './community/notices/index.ts';
import {messages, tellOfCharts, weChat} from './ground/messages/index.ts';
import {judgements} from './community/judgements/index.ts';
import {
  answerRemoval,
  outcomeRemoval,
  questions,
  readingsForSale,
  remarkRemoval,
  reportedReading,
  rewardedAnswers,
  subRemarkRemoval,
} from './community/question/index.ts';
import {consultations, oneToOne} from './community/consultations/index.ts';
import {cases} from './charts/cases/index.ts';
import {mine} from './charts/mine/index.ts';
import {asking} from './charts/asking/index.ts';
import {charts, toldOfChart} from './charts/paipan/index.ts';
import {hall} from './community/hall/index.ts';
import {askedRemoval, offers, releasePaipan} from './community/offers/index.ts';
import {desk} from './ground/desk/index.ts';
import type {Feature} from './ground/feature.ts';
import {provideShown} from './ground/shown.ts';
import {errorLogFeature} from './ground/errorLog/index.ts';
import {files} from './ground/files/index.ts';
import {installs} from './entrance/installs/index.ts';
import {honesty} from './people/honesty/index.ts';
import {identity} from './people/identity/index.ts';
import {profiles, provideReportable} from './people/profiles/index.ts';
import {feedback} from './people/feedback/index.ts';
import {lookup} from './people/lookup/index.ts';
import {invitations} from './people/invitations/index.ts';
import {rankings} from './people/rankings/index.ts';
import {signIn} from './people/signIn/index.ts';
import {quickTest} from './charts/quickTest/index.ts';
import {awards} from './money/awards/index.ts';
import {coupons} from './money/coupons/index.ts';
import {ledger} from './ground/ledger/index.ts';
import {orders, provideGoods, recharge} from './money/orders/index.ts';
import {
  askWhatIsAudited,
  forum,
  keepAsideWith,
  keepRemovedWith,
  postRemoval,
  rewardedPost,
  topicsInCampaigns,
} from './community/forum/index.ts';
import {circleTasks} from './community/tasks/index.ts';
import {giftForMoney, provideRewards, rewardedMaster, rewards, thanksRemoval} from './money/rewards/index.ts';
import {askWhatMembersUse, membership} from './money/vip/index.ts';
import {vip} from './people/vip/index.ts';
import {fortuneForSale, fortunes, hasReadFree} from './money/fortunes/index.ts';
import {reportForSale, reports} from './money/reports/index.ts';
import {commentRemoval, shop, shopGoods} from './money/shop/index.ts';
import {exams, levelExam} from './learning/exams/index.ts';
import {applications} from './people/applications/index.ts';
import {
  askWhatAlbumsCost,
  courseForSale,
  courses,
  isLessonShown,
  mayWatchLesson,
  rewardedCourse,
} from './learning/courses/index.ts';
import {articles, isAudited, keeper, layAside} from './learning/articles/index.ts';
import {contributions, costOfAlbum, courseRemoval, coursesInCampaigns} from './learning/contributions/index.ts';
import {askWhoWatches, films} from './learning/films/index.ts';
import {live, liveForSale, rewardedLive} from './learning/live/index.ts';
import {levels} from './people/levels/index.ts';
import {realName} from './people/realName/index.ts';
import {wallet} from './money/wallet/index.ts';

/** Later features may rely on the tables and seeds of earlier ones. */
export const features: Record<string, Feature> = {
  ledger,
  accounts,
  desk,
  files,
  notices,
  adverts,
  messages,
  weChat,
  coupons,
  orders,
  awards,
  rewards,
  wallet,
  vip,
  levels,
  exams,
  realName,
  applications,
  shop,
  identity,
  errorLog: errorLogFeature,
  charts,
  offers,
  hall,
  consultations,
  questions,
  reports,
  fortunes,
  judgements,
  asking,
  cases,
  mine,
  quickTest,
  honesty,
  rankings,
  profiles,
  settings,
  feedback,
  lookup,
  invitations,
  signIn,
  installs,
  forum,
  circleTasks,
  films,
  courses,
  contributions,
  live,
  articles,
  campaigns,
  apps,
};

/** What can be bought, by its business type. */
provideGoods({
  ReleasePaipanBus: releasePaipan,
  OneToOneBus: oneToOne,
  ReplyPayBus: readingsForSale,
  RechargeBus: recharge,
  RewardPayBus: giftForMoney,
  VipBus: membership,
  LevelExamPayBus: levelExam,
  ShopBus: shopGoods,
  ReportBus: reportForSale,
  FortuneBus: fortuneForSale,
  CourseBus: courseForSale,
  LiveBus: liveForSale,
});

/** What people can give thanks for, by its reward type. */
provideRewards({
  ...rewardedAnswers,
  // Broadcasts share the number of answers, and stand below no chart.
  2: (db, wish, userId) => (wish.paiPanId ? rewardedAnswers[2] : rewardedLive)(db, wish, userId),
  10: rewardedPost,
  11: rewardedMaster,
  12: rewardedCourse,
});

tellOfCharts(toldOfChart);
askWhatIsAudited(isAudited);
keepAsideWith(layAside);
keepRemovedWith(keeper);
provideReportable({
  0: askedRemoval,
  1: reportedReading,
  2: remarkRemoval,
  3: subRemarkRemoval,
  4: answerRemoval,
  5: remarkRemoval,
  6: subRemarkRemoval,
  10: postRemoval,
  11: postRemoval,
  12: courseRemoval,
  // The app has no report for these, but their writers can ask us to delete them.
  13: outcomeRemoval,
  14: commentRemoval,
  15: thanksRemoval,
});
provideContributions({TOPIC: topicsInCampaigns, VIDEO: coursesInCampaigns});
askWhoWatches({course: {preview: isLessonShown, whole: mayWatchLesson}});
askWhatMembersUse(hasReadFree);
askWhatAlbumsCost(costOfAlbum);

provideShown(Object.values(features));
whenSomebodyIsStopped(Object.values(features));
whenSomebodyLeaves(Object.values(features));
