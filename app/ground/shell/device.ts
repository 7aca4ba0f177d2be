import {Dimensions, Linking, Platform} from 'react-native';
import {getUpdateDataLoader as loaderOf, replacesBundles as replaces} from '../platform/bundles.ts';
import {deviceId, installed, phone} from '../platform/device';
import {Config} from './Config.ts';
import {t} from './I18n.ts';
import {Log} from './Log.ts';

export type Version = {versionName: string; versionCode: number};

export const isIOS = () => Platform.OS === 'ios';

export const SX_APP_NAME = 'Sx';
export const isFpApp = () => Config.appName === 'Fp';
/** The professional edition: its question pages hide their reward and offer areas. */
export const isZBApp = () => Config.appName === 'Rerozer';

/** Whether a web page's message is meant for this app. */
export const isTargetApp = (source: unknown) => source === Config.system;

let uniqueId: string | undefined;

/** The device's own id: the same for as long as the app is installed. */
export const getUniqueID = () => (uniqueId ??= deviceId());
export const getBundleId = () => installed.bundleId;
export const getVersion = async (): Promise<Version> => installed;
/** What puts a new script bundle in place of this edition's. */
export const getUpdateDataLoader = () => loaderOf(Config.appName);
export const replacesBundles = () => replaces(Config.appName);
export const getHotVersion = () => getUpdateDataLoader().getBundleVersion();

const channel = () => (Platform.OS === 'android' && process.env.EXPO_PUBLIC_CHANNEL) || '';
/** The shop or site where the installed package was offered. */
export const getChannel = async () => channel();

/** In points, with the system's bars; 0 until the start has measured it. */
export let screenHeight = 0;

export async function initScreenHeight() {
  screenHeight = Dimensions.get(Platform.OS === 'android' ? 'screen' : 'window').height;
}

/** Their store page can't be opened by its address. */
const OWN_STORE = new Set(['HONOR', 'HUAWEI']);

/** Opens an app's page in the store: by its address on iOS, by the app's id on Android. */
export async function goPraise(idOrAddress: string, fallback: string) {
  const store = Platform.select({ios: idOrAddress, android: `market://details?id=${idOrAddress}`, default: fallback});
  try {
    await Linking.openURL(OWN_STORE.has(phone.brand.toUpperCase()) ? fallback : store);
  } catch {
    Log.warn(t('public.feedback.noMarketErr'));
  }
}
