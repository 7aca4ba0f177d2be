import {serviceAddress} from '../platform/address.ts';
import {mergeJSON} from './mergeJSON.ts';

const {host, hosts, secure} = serviceAddress;
const agreement = secure ? 'https://' : 'http://';

/**
 * The build's settings. Read them at the moment of use, since the service's configuration can change all of them at the start. A
 * feature adds its own with `addSettings`, in a `Config.ts` beside its code.
 *
 * Some settings are given to the build of an edition:
 *
 * - `EXPO_PUBLIC_SERVICE`: address of the service, or several with commas between them (`platform/address.ts`)
 * - `EXPO_PUBLIC_SHOP`: hosts of the shop, where it doesn't run with the rest
 * - `EXPO_PUBLIC_OWN_WEB_HOSTS`: more hosts whose web pages are ours
 * - `EXPO_PUBLIC_UPDATE_HOSTS`: mirrors of the releases
 * - `EXPO_PUBLIC_RELEASE_KEY`: the key whose releases the app installs
 * - `EXPO_PUBLIC_CHANNEL`: the shop or site where the edition is offered
 */
export const Config = {
  /** "Sx" six lines, "Fp" four pillars, "ovCalendar" calendar, "Rerozer" professional. */
  appName: 'Sx',
  appNameId: 'sx',
  appId: 10,
  chatRoomId: 0,
  system: 'ruvazu',
  startAnimation: {animationType: 'fade', duration: 200, delay: 0},
  baiduMJT: {
    isOpen: false,
    enableExceptionLog: false,
    logSendWifiOnly: true,
    enableGps: false,
    enableDebug: false,
    appKey: '',
    indexPageName: '排盘',
  },
  bindingUserInfo: {url: `${agreement}${host}/account/bind?accountType=%{accountType}`},
  network: {
    agreement,
    agreementIOS: agreement,
    domain: host,
    domainKey: 'easy',
    domains: hosts,
    /** Text behind the host. The host names its port itself where it is not the scheme's own. */
    port: '',
    gid: 6,
    rqType: 'ajax',
    retryNum: 2,
    /** After a failure within milliseconds, which comes from a service that is starting again. */
    retryPause: 1000,
    /** So long a starting service is waited for. */
    startTime: 8000,
    contentType: 'application/x-www-form-urlencoded;charset=UTF-8;',
    acceptLanguage: 'zh-CN',
    timeout: 20_000,
    /** Longer, because on a slow line a part of a file is still on its way when the phone takes it for sent. */
    uploadSilence: 60_000,
    webDomain: host,
  },
  serverConfig: {
    configUrlPrefix: '/config/',
    configUrlSuffix: '/',
    iosConfigName: 'ios.json',
    androidConfigName: 'android.json',
  },
  storage: {important: {key: 'important', size: 5000}, unimportance: {key: 'unimportant'}},
  log: {level: 2},
  i18n: {defaultLanguage: 'zh_CN', defaultToTwLanguage: {from: 'cn', to: 'twp'}, fallback: true, twEnable: true},
  page: {
    usualPage: {userPolicyTopicId: 1, privacyPolicyTopicId: 2},
  },
  homePage: '排盘',
};

/** Adds a feature's settings to the build's. Changes by the service go before them. */
export function addSettings<Settings extends object>(defaults: Settings): typeof Config & Settings {
  const told = Object.entries(Config).filter(([name]) => Object.hasOwn(defaults, name));
  return Object.assign(Config, mergeJSON(Object.fromEntries(told), defaults));
}
