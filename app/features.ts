// Listens from the beginning: to the browser's back button, which closes an overlay before the navigator hears of it.
import './ground/platform/backKey';
// Before anything moves.
import './ground/kit/lists/whileScrolling';
import {getLoginConfig, initLogin, LoginContext, loginManager} from './ground/account/index.ts';
import {initAccountPages} from './ground/account/pages/index.ts';
import {initCampaigns} from './community/campaigns/index.ts';
import {grabPlace, OfferHallPage, showInviteSheet} from './community/hall/index.ts';
import {initHall} from './community/hall/initHall.ts';
import {initConsultations, OneToOne} from './community/consultations/index.ts';
import {initAsking} from './charts/asking/index.ts';
import {CastingTab, initCasting} from './charts/casting/index.ts';
import {inputPlaces} from './charts/inputs/places.ts';
import {initBirths} from './charts/births/index.ts';
import {initQimen} from './charts/qimen/index.ts';
import {initCalendar, showCalendarModal} from './charts/calendar/index.ts';
import {initGuided} from './charts/casting/guided/index.ts';
import {initPictures} from './charts/pictures/index.ts';
import {initCases} from './charts/cases/index.ts';
import {initMine} from './charts/mine/index.ts';
import {GuideMeasureController, initCharts, PaiPanService} from './charts/paipan/index.ts';
import {initApps} from './entrance/apps/index.ts';
import {initErrorPage} from './entrance/errorPage/index.ts';
import {initGuide} from './entrance/guide/index.ts';
import {addInstallNum} from './entrance/installs/index.ts';
import {initCentre, MinePage} from './people/centre/index.ts';
import {initSettings} from './people/settings/index.ts';
import {initProfiles} from './people/profiles/index.ts';
import {initRankings} from './people/rankings/index.ts';
import {initRelations} from './people/relations/index.ts';
import {initSignIn} from './people/signIn/index.ts';
import {initPerson} from './community/person/index.ts';
import {initNotices, popUpNotice} from './community/notices/index.ts';
import {initMessages} from './community/messages/index.ts';
import {initWeChat} from './people/weChat/index.ts';
import {initPayments, PayManager} from './money/payments/index.ts';
import {CirclePage, initForum, openForum} from './community/forum/index.ts';
import {initTasks} from './community/tasks/index.ts';
import {initFortunes} from './money/fortunes/index.ts';
import {initReports} from './money/reports/index.ts';
import {initShop, openShop} from './money/shop/index.ts';
import {initContributions} from './learning/contributions/index.ts';
import {initArticles} from './learning/articles/index.ts';
import {initCourse} from './learning/courses/index.ts';
import {initLive} from './learning/live/index.ts';
import {initExams} from './learning/exams/index.ts';
import {initApplications} from './people/applications/index.ts';
import {initLevels} from './people/levels/index.ts';
import {initRealName} from './people/realName/index.ts';
import {initVip} from './money/vip/index.ts';
import {initWallet} from './money/wallet/index.ts';
import {initOrders} from './money/orders/index.ts';
import {initCoupons} from './money/coupons/index.ts';
import {questionPlaces, resultPlaces} from './community/question/places.ts';
import {fetchTabs, initHome} from './entrance/home/index.ts';
import {initKit} from './ground/kit/initKit.ts';
import {AdvertiseController, initAdverts} from './entrance/adverts/index.ts';
import {askForStorage} from './entrance/launch/askForStorage.ts';
import {StartUpWindowManager, whileHome} from './entrance/launch/StartUpWindowManager.ts';
import {appStartRequestReview} from './entrance/updates/storeScore.ts';
import {UpdateManager} from './entrance/updates/UpdateManager.ts';
import {UserPolicyTips} from './entrance/launch/UserPolicyTips.tsx';
import {inlinkPage, LinkingListener, linkTargets} from './entrance/links/index.ts';
import {keepAnswers} from './ground/network/cache/keepAnswers.ts';
import {ErrorLogUtil} from './ground/network/cache/ErrorLogUtil.ts';
import {initRichEditor} from './ground/editor/index.ts';
import {initPublish} from './community/publish/index.ts';
import {Feedback, feedbackOf} from './community/publish/Feedback.tsx';
import {initFateAdvice} from './community/fateAdvice/index.ts';
import {initJudgements} from './community/judgements/index.ts';
import {initQuestion} from './community/question/initQuestion.ts';
import {initResult} from './charts/result/initResult.ts';
import {shareManger as chartSharing} from './charts/result/shareRecord.ts';
import {keepApp} from './ground/platform/keptApp';
import {currentLocale} from './ground/shell/I18n.ts';
import {lazyPage} from './ground/shell/pages.ts';
import {PermissionUtil} from './ground/shell/PermissionUtil.ts';
import {leadTo} from './ground/shell/powers.ts';
import {navigationReady} from './ground/shell/router.ts';
import {initSharedTexts} from './ground/shell/texts/index.ts';
import {addBusSkinAll, themeInUse} from './ground/skins/index.ts';
import {step} from './step.ts';
import {initMedia, isPublicPicture, type ShareData, shareManger} from './ground/media/index.ts';
import {initWeb, PageUtil, sharing} from './entrance/web/index.ts';

export {MainNavigator as Pages} from './entrance/home/MainNavigator.tsx';

/** Features start in this order, before the navigator takes the page tables. Each registers its pages, texts and listeners. */
const features: Record<string, () => void | Promise<void>> = {
  kit: initKit,
  answers: keepAnswers,
  media: initMedia,
  editor: initRichEditor,
  texts: initSharedTexts,
  // The promise of `begin` is handed back so that `step` can wait for it; the features below rely
  // on this order.
  skins() {
    addBusSkinAll();
    return themeInUse.begin();
  },
  // Wrapped, so that the settings are read when this step runs and not when the table is built.
  login: () => initLogin(getLoginConfig()),
  // The four tabs come from features that start further down. That works because only their
  // components are handed over here, and nothing is drawn yet by this line.
  home: () => initHome({排盘: CastingTab, 悬赏: OfferHallPage, 易圈: CirclePage, 我的: MinePage}),
  account: initAccountPages,
  // `linkTargets` is filled in three parts, each by the feature that owns the target: charts here,
  // pages at the shop and templates at the forum.
  charts() {
    initCharts();
    // The id of a link is turned into a number: '12' becomes 12, and a text that is no number
    // becomes NaN.
    linkTargets.fill({goPaiPanPage: (id, key) => PaiPanService.goPaiPanPage(Number(id), key)});
  },
  result() {
    // The page belongs to the questions, yet is shown by the results. Handing it over here keeps
    // the two apart, and its module is imported only when the lazy page asks for it. The second
    // argument names the export to take.
    initResult(lazyPage(() => import('./community/question/PublicResultPage.tsx'), 'PublicResultPage'));
    // Charts share through the media feature without importing it; this line is where the two
    // meet.
    chartSharing.fill({showShareModal: shareManger.showShareModal});
  },
  question: initQuestion,
  judgements: initJudgements,
  fateAdvice: initFateAdvice,
  // Places are gaps that one feature leaves for another to fill. `resultPlaces` gets its feedback
  // parts here and `oneToOne` from the consultations further down, so each call brings only its
  // own share.
  publish() {
    initPublish();
    resultPlaces.fill({unifyFeedbackPage: Feedback, feedback: feedbackOf});
    // Both functions belong to the hall, which starts later. They are only stored here, to be
    // called when a question page needs them.
    questionPlaces.fill({takePlace: grabPlace, invite: showInviteSheet});
  },
  casting: initCasting,
  asking: initAsking,
  births: initBirths,
  qimen: initQimen,
  calendar() {
    initCalendar();
    // The input fields reach the calendar's month view through this place and need no import of
    // the calendar.
    inputPlaces.fill({showMonth: showCalendarModal});
  },
  guided: initGuided,
  pictures: initPictures,
  mine: initMine,
  cases: initCases,
  // Connects web pages with the rest of the app. The messages that `onMessage` accepts end either
  // in `PageUtil`, which opens pages, or in `sharing`, whose defaults do nothing until they are
  // filled here.
  web() {
    initWeb();
    // Told apart by position alone: charts, forum, shop. Forum and shop start after this step, but
    // their openers are only kept here for later use.
    PageUtil.init(PaiPanService.goPaiPanPage, openForum, openShop);
    sharing.fill({
      // The target comes from a page's JSON and may be a number, so 1 becomes '1'. The cast to
      // `ShareData` is for the compiler only and checks nothing when the app runs.
      shaer: async (target, data) => shareManger.shaer(String(target), data as ShareData),
      // Pages write `webPageUrl`, the media feature `webpageUrl`. The old name is taken out of the
      // data, and a missing address becomes an empty text rather than the word 'undefined'. The
      // remaining fields are passed on as they came.
      shareWebPage: async ({webPageUrl, ...data}) =>
        shareManger.showShareModal({webpageUrl: String(webPageUrl ?? ''), ...data}),
      // The field may hold anything, hence the `String`. A picture that `isPublicPicture` turns
      // down is dropped without a word, and the promise still resolves, so the caller cannot tell
      // the difference.
      shareImage: async ({thumbnailUrl}) => {
        if (isPublicPicture(String(thumbnailUrl))) shareManger.shareImage(String(thumbnailUrl));
      },
      // The orders for a friend and for the timeline both end here. The scene they pass is not
      // taken up, and the picture goes through the same test as in `shareImage`.
      wechatImgShare: async picture => {
        if (isPublicPicture(picture)) shareManger.shareImage(picture);
      },
    });
  },
  guide: initGuide,
  errorPage: initErrorPage,
  apps: initApps,
  campaigns: initCampaigns,
  hall: initHall,
  // Adds to the `resultPlaces` that the publish step has begun to fill.
  consultations() {
    initConsultations();
    resultPlaces.fill({oneToOne: OneToOne});
  },
  relations: initRelations,
  profiles: initProfiles,
  person: initPerson,
  settings: initSettings,
  centre: initCentre,
  rankings: initRankings,
  signIn: initSignIn,
  // Nothing waits for the answer.
  installs: () => void addInstallNum(),
  adverts: initAdverts,
  notices: initNotices,
  messages: initMessages,
  weChat: initWeChat,
  payments: initPayments,
  wallet: initWallet,
  vip: initVip,
  levels: initLevels,
  fortunes: initFortunes,
  reports: initReports,
  exams: initExams,
  realName: initRealName,
  applications: initApplications,
  // Gives links the general way to a page, `leadTo`, once the shop has set itself up.
  shop() {
    initShop();
    linkTargets.fill({goPage: leadTo});
  },
  forum() {
    initForum();
    linkTargets.fill({gotoTemplate: openForum});
  },
  tasks: initTasks,
  courses: initCourse,
  contributions: initContributions,
  live: initLive,
  articles: initArticles,
  orders: initOrders,
  coupons: initCoupons,
};

/**
 * Holds the promise and not a mere flag: whoever calls `initFeatures` while the start is still
 * under way gets the same promise and waits for the same end.
 */
let started: Promise<void> | undefined;

/** Runs once, though the tabs are drawn anew, and ask for their pages again, after an advert that came late. */
export const initFeatures = () => (started ??= startAll());

async function startAll() {
  // One after the other, since later features build on earlier ones; starting them together would
  // lose that. `Object.entries` keeps the order in which the table is written, but a name made of
  // digits alone would jump to the front.
  for (const [name, start] of Object.entries(features)) await step(name, start);
}

/** The groups and the identity of the user whose login the phone keeps. */
export const storedGroups = LoginContext.storedGroups;
export const storedIdentity = loginManager.identity;

/**
 * Handed to `StartUpWindowManager` in this order. `afterLaunch` reads the consent at the moment it
 * is called, so a user who agrees only later in that run does not get these windows until another
 * launch.
 */
const startUpWindows = [
  whileHome(askForStorage),
  async () => !(await PayManager.checkPayInfos()),
  whileHome(popUpNotice),
];

/**
 * Lives as long as the module does, so a screen that is drawn anew and calls `afterLaunch` again
 * sets nothing off.
 */
let launched = false;
/** Milliseconds for which the line belongs to what the user does first. */
const REST = 5000;

/** Does what has to wait until the launch advert is over. Runs once. */
export function afterLaunch() {
  if (launched) return;
  // Set before the work begins: even if one of the calls below throws, a later call does not
  // repeat those that had already run.
  launched = true;
  // Comes before links, tabs and windows. Those hang on `navigationReady`, and even if it is
  // fulfilled already, their callbacks run only after this function has reached its end.
  loginManager.initAutoLogin();
  PermissionUtil.addPermissionListener();
  // A page that opens while the question of consent stands would lay its loading sign over the buttons.
  void navigationReady.then(() => UserPolicyTips.whenAgreed(followLinks));
  // Registered after the links, so its callback also runs after theirs has been called. The `void`
  // says that nobody waits for the tabs here.
  void navigationReady.then(fetchTabs);
  ErrorLogUtil.init();
  // A user who has just read the terms has seen enough windows.
  if (UserPolicyTips.isHaveAgree) void navigationReady.then(() => StartUpWindowManager.init(startUpWindows));
  // This call and the three after it are not awaited: a slow answer to one holds up none of the
  // others.
  void AdvertiseController.init();
  void GuideMeasureController.initGuideDataStorage();
  void appStartRequestReview();
  void UpdateManager.begin();
  // The language is asked for when the five seconds are over, so a change that the user makes in
  // the meantime still counts.
  setTimeout(() => keepApp(currentLocale()), REST);
}

/**
 * Reached only when the navigator is ready and the user has agreed to the terms. `inlinkPage` is
 * called first, and the listener starts after it.
 */
function followLinks() {
  inlinkPage();
  LinkingListener.start();
}
