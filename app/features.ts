// Listens from the beginning: to the browser's back button, which closes an overlay before the navigator hears of it.
import './platform/backKey';
import {getLoginConfig, initLogin, LoginManager, userZyDataStore} from './account/index.ts';
import {initAccountPages} from './account/pages/index.ts';
import {initCampaigns} from './campaigns/index.ts';
import {initCasting} from './casting/index.ts';
import {initCharts, PaiPanService} from './charts/index.ts';
import {initErrorPage} from './errorPage/index.ts';
import {initGuide} from './guide/index.ts';
import {initHome} from './home/index.ts';
import {initKit} from './kit/initKit.ts';
import {PrivateComponent} from './kit/PrivateComponent.ts';
import {UserPolicyTips} from './launch/UserPolicyTips.tsx';
import {inlinkPage, linkTargets} from './links/index.ts';
import {ErrorLogUtil} from './network/cache/ErrorLogUtil.ts';
import {initResult} from './result/index.ts';
import {getPrivateGroupPowerConfig, initGroupPowers} from './shell/groupPowers.ts';
import {PermissionUtil} from './shell/PermissionUtil.tsx';
import {navigationReady} from './shell/router.ts';
import {initSharedTexts} from './shell/texts/index.ts';
import {addBusSkinAll} from './skins/index.ts';
import {step} from './start.ts';
import {initWeb, PageUtil} from './web/index.ts';

export {Pages} from './Pages.tsx';

/** Features start in this order, before the navigator takes the page tables. Each registers its pages, texts and listeners. */
const features: Record<string, () => void | Promise<void>> = {
  kit: initKit,
  texts: initSharedTexts,
  skins: addBusSkinAll,
  login: () => initLogin(getLoginConfig()),
  powers: () => initGroupPowers(getPrivateGroupPowerConfig()),
  home: initHome,
  account() {
    initAccountPages();
    PrivateComponent.initMasterLevel(() => userZyDataStore.getMasterLevel()?.level ?? -1);
  },
  charts() {
    initCharts();
    linkTargets.fill({goPaiPanPage: id => PaiPanService.goPaiPanPage(Number(id))});
    PageUtil.init(PaiPanService.goPaiPanPage);
  },
  result: initResult,
  casting: initCasting,
  web: initWeb,
  guide: initGuide,
  errorPage: initErrorPage,
  campaigns: initCampaigns,
};

let started: Promise<void> | undefined;

/** Runs once, though the tabs are drawn anew, and ask for their pages again, after an advert that came late. */
export const initFeatures = () => (started ??= startAll());

async function startAll() {
  for (const [name, start] of Object.entries(features)) await step(name, start);
}

/** The groups of the user whose login the phone keeps. */
export const storedGroups = LoginManager.getGroups;

let launched = false;

/** What waits until the launch advert is over. Runs once. */
export function afterLaunch() {
  if (launched) return;
  launched = true;
  LoginManager.initAutoLogin();
  PermissionUtil.addPermissionListener();
  // A page that opens while the question of consent stands would lay its loading sign over the buttons.
  void navigationReady.then(() => UserPolicyTips.whenAgreed(inlinkPage));
  ErrorLogUtil.init();
}
