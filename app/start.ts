import {fetchFeatures, fetchForm} from './behind.ts';
import {followConfig, initTabs} from './entrance/home/tabs.ts';
import {UserPolicyTips} from './entrance/launch/UserPolicyTips.tsx';
import {configNetwork, configSocket} from './ground/network/configNetwork.ts';
import {checkDomains} from './ground/network/domainGroups.ts';
import {HttpConfigStore} from './ground/network/HttpConfigStore.ts';
import {initServerConfig} from './ground/network/serverConfig.ts';
import {markBundleStarted} from './ground/platform/bundles.ts';
import {Config} from './ground/shell/Config.ts';
import {getChannel, initScreenHeight} from './ground/shell/device.ts';
import {FontSizeStore} from './ground/shell/FontSizeStore.ts';
import {init as initLanguages, languages} from './ground/shell/I18n.ts';
import {provideLogin} from './ground/shell/login.ts';
import {watchBackKey} from './ground/shell/router.ts';
import {Statistics} from './ground/shell/statistics.ts';
import {colourStart} from './ground/skins/keptTheme.ts';
import {step} from './step.ts';

/**
 * Prepares the first screen, in its order; everything else begins in features.ts. The app goes by the settings of an earlier run
 * until the service's present ones have come; at a first start `configured` settles with those.
 */
export async function init() {
  markBundleStarted(Config.appName).catch(() => {});
  HttpConfigStore.init(configNetwork, configSocket);
  void checkDomains(Config.network.domainKey);
  await initLanguages(languages);
  // It travels while the first screen is drawn.
  fetchForm?.().catch(() => {});
  await step('theme', colourStart);
  await step('font size', () => FontSizeStore.initSystemFontSize());
  await step('screen height', initScreenHeight);
  watchBackKey();
  UserPolicyTips.addAgreeCallback(startBaiDuMjt);
  const policyShown = await UserPolicyTips.openTips();

  // The accounts' code comes after the first screen. Few of its requests depend on who the user is, and they wait.
  provideLogin({
    groups: async () => (await fetchFeatures()).storedGroups(),
    identity: async () => (await fetchFeatures()).storedIdentity(),
  });
  const {configured} = await initServerConfig(followConfig);
  initTabs();
  return {policyShown, configured};
}

/** Counts visits, which nobody does before the user has agreed. */
async function startBaiDuMjt() {
  const {isOpen, indexPageName, ...settings} = Config.baiduMJT;
  if (!isOpen) return;
  Statistics.start({...settings, channel: await getChannel()});
  Statistics.pageStart(indexPageName);
}
