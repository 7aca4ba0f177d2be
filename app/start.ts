import {followConfig, initTabs} from './entrance/home/tabs.ts';
import {UserPolicyTips} from './entrance/launch/UserPolicyTips.tsx';
import {configNetwork, configSocket} from './ground/network/configNetwork.ts';
import {initAppNetWork} from './ground/network/initNetWork.ts';
import {getServerConfig, storageConfig} from './ground/network/serverConfig.ts';
import {markBundleStarted} from './ground/platform/bundles.ts';
import {Config} from './ground/shell/Config.ts';
import {getChannel, getUniqueID, initScreenHeight} from './ground/shell/device.ts';
import {FontSizeStore} from './ground/shell/FontSizeStore.ts';
import {init as initLanguages, languages} from './ground/shell/I18n.ts';
import {LinearGradientColor} from './ground/shell/LinearGradientColor.ts';
import {provideLogin} from './ground/shell/login.ts';
import {watchBackKey} from './ground/shell/router.ts';
import {Statistics} from './ground/shell/statistics.ts';
import {getSkin, setSkin} from './ground/skins/registry.ts';

/**
 * What the first screen needs, in its order; everything else begins in features.ts. The first screen goes by the settings of an
 * earlier run; `configured` settles when the service's present ones hold.
 */
export async function init() {
  markBundleStarted(Config.appName).catch(() => {});
  await initAppNetWork(configNetwork, configSocket, getUniqueID(), Config.appName, Config.appId);
  await initLanguages(languages);
  await step('font size', () => FontSizeStore.initSystemFontSize());
  await step('screen height', initScreenHeight);
  watchBackKey();
  UserPolicyTips.addAgreeCallback(startBaiDuMjt);
  const policyShown = await UserPolicyTips.openTips();

  setSkin({name: 'blue', theme: {theme_color: '#2F86FF', theme_linear_color: '#2F86FF', theme_b_color: '#2F86FF'}});
  const {themeColor} = getSkin().currentTheme;
  LinearGradientColor.init([themeColor, themeColor, '#FFFFFF', '#FFFFFF']);
  // Asked only when the service's settings differ between groups of users: the accounts' code comes after the first screen.
  provideLogin({groups: async () => (await import('./features.ts')).storedGroups()});
  await storageConfig();
  initTabs();
  return {policyShown, configured: getServerConfig().then(followConfig)};
}

/** Counts visits, which nobody does before the user has agreed. */
async function startBaiDuMjt() {
  const {isOpen, indexPageName, ...settings} = Config.baiduMJT;
  if (!isOpen) return;
  Statistics.start({...settings, channel: await getChannel()});
  Statistics.pageStart(indexPageName);
}

/** A step that fails is logged and leaves the others alone. */
export async function step(name: string, run: () => void | Promise<void>) {
  try {
    await run();
  } catch (error) {
    console.error(`start of ${name}`, error);
  }
}
