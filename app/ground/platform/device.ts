import * as Application from 'expo-application';
import * as Device from 'expo-device';
import * as SecureStore from 'expo-secure-store';
import {Platform} from 'react-native';
import {randomId} from './randomId';

/** What the phone says of itself and of the installed package. */
export const phone = {
  brand: Device.brand ?? '',
  model: Device.modelName ?? '',
  apiLevel: Device.platformApiLevel ?? 0,
};

export const installed = {
  versionName: Application.nativeApplicationVersion ?? '1.0.0',
  versionCode: Number(Application.nativeBuildVersion) || 1,
  bundleId: Application.applicationId ?? '',
  displayName: Application.applicationName ?? '',
};

const KEY = 'deviceId';

/** Stays the same over a new installation. */
export function deviceId() {
  if (Platform.OS === 'android') return Application.getAndroidId();
  const fresh = randomId();
  try {
    const known = SecureStore.getItem(KEY);
    if (!known) SecureStore.setItem(KEY, fresh);
    return known ?? fresh;
  } catch {
    // A locked keychain must not keep the app from asking its service.
    return fresh;
  }
}
