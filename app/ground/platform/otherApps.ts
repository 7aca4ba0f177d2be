import {File} from 'expo-file-system';
import * as IntentLauncher from 'expo-intent-launcher';
import {Linking, Platform} from 'react-native';

const isAndroid = Platform.OS === 'android';
const PACKAGE = 'application/vnd.android.package-archive';
const MAY_READ = 1;

/** Only Android tells one app of another, and since version 11 only of those that its manifest names. */
export async function isAppInstalled(packageName: string) {
  if (!isAndroid) return false;
  // It fails for an app that isn't there; one without a usable icon gives an empty text.
  return IntentLauncher.getApplicationIconAsync(packageName).then(
    () => true,
    () => false,
  );
}

export function openApk(packageName: string) {
  if (isAndroid) IntentLauncher.openApplication(packageName);
}

/** Hands a downloaded package to the system, which asks the user. */
export async function installPackage(path: string) {
  if (!isAndroid) return;
  await IntentLauncher.startActivityAsync('android.intent.action.VIEW', {
    data: new File(path).contentUri,
    type: PACKAGE,
    flags: MAY_READ,
  });
}

export const openWeChatClient = () => void Linking.openURL('weixin://').catch(() => {});

/** A talk with somebody who is known by their QQ number. Browsers can't open one. */
export const openQQChat: ((number: string) => void) | undefined = number =>
  void Linking.openURL(`mqqwpa://im/chat?chat_type=wpa&uin=${number}`).catch(() => {});
