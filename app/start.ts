import {getLoginConfig, initLogin, LoginManager, userZyDataStore} from './account/index.ts';
import {initAccountPages} from './account/pages/index.ts';
import {initCasting} from './casting/index.ts';
import {initCampaigns} from './campaigns/index.ts';
import {initCharts, PaiPanService} from './charts/index.ts';
import {initErrorPage} from './errorPage/index.ts';
import {initGuide} from './guide/index.ts';
import {initHome} from './home/index.ts';
import {initKit} from './kit/initKit.ts';
import {PrivateComponent} from './kit/PrivateComponent.ts';
import {inlinkPage, linkTargets} from './links/index.ts';
import {UserPolicyTips} from './launch/UserPolicyTips.tsx';
import {ErrorLogUtil} from './network/cache/ErrorLogUtil.ts';
import {initResult} from './result/index.ts';
import {configNetwork, configSocket} from './network/configNetwork.ts';
import {initAppNetWork} from './network/initNetWork.ts';
import {getServerConfig, storageConfig} from './network/serverConfig.ts';
import {markBundleStarted} from './platform/bundles.ts';
import {Config} from './shell/Config.ts';
import {getChannel, getUniqueID, initScreenHeight} from './shell/device.ts';
import {FontSizeStore} from './shell/FontSizeStore.ts';
import {init as initLanguages, languages} from './shell/I18n.ts';
import {LinearGradientColor} from './shell/LinearGradientColor.ts';
import {PermissionUtil} from './shell/PermissionUtil.tsx';
import {getPrivateGroupPowerConfig, initGroupPowers} from './shell/groupPowers.ts';
import {navigationReady, watchBackKey} from './shell/router.ts';
import {Statistics} from './shell/statistics.ts';
import {addBusSkinAll, getSkin, setSkin} from './skins/index.ts';
import {initWeb, PageUtil} from './web/index.ts';

/**
 * Everything between the launch and the first screen, in its order. Answers whether the consent dialog is up. Each feature
 * registers its pages, texts and listeners in its own step; a step that fails is logged and leaves the others alone.
 */
export async function init() {
  markBundleStarted(Config.appName).catch(() => {});
  initKit();
  await initAppNetWork(configNetwork, configSocket, getUniqueID(), Config.appName, Config.appId);
  await initLanguages(languages);
  await step('font size', () => FontSizeStore.initSystemFontSize());
  await step('screen height', initScreenHeight);
  watchBackKey();
  UserPolicyTips.addAgreeCallback(startBaiDuMjt);
  const policyShown = await UserPolicyTips.openTips();

  addBusSkinAll();
  setSkin({name: 'blue', theme: {theme_color: '#2F86FF', theme_linear_color: '#2F86FF', theme_b_color: '#2F86FF'}});
  const {themeColor} = getSkin().currentTheme;
  LinearGradientColor.init([themeColor, themeColor, '#FFFFFF', '#FFFFFF']);
  // The service's settings differ between groups of users.
  initLogin(getLoginConfig());
  await storageConfig();
  await getServerConfig();
  initGroupPowers(getPrivateGroupPowerConfig());
  for (const [name, start] of Object.entries(features)) await step(name, start);
  return policyShown;
}

/** Features start in this order, before the navigator takes the page tables. */
const features: Record<string, () => void | Promise<void>> = {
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

/** Counts visits, which nobody does before the user has agreed. */
async function startBaiDuMjt() {
  const {isOpen, indexPageName, ...settings} = Config.baiduMJT;
  if (!isOpen) return;
  Statistics.start({...settings, channel: await getChannel()});
  Statistics.pageStart(indexPageName);
}

let launched = false;

/** What waits until the launch advert is over. Runs once. */
export function afterLaunch(_launch: {policyShown: boolean; advertOpened: boolean}) {
  if (launched) return;
  launched = true;
  LoginManager.initAutoLogin();
  PermissionUtil.addPermissionListener();
  void navigationReady.then(inlinkPage);
  ErrorLogUtil.init();
}

async function step(name: string, run: () => void | Promise<void>) {
  try {
    await run();
  } catch (error) {
    console.error(`start of ${name}`, error);
  }
}
