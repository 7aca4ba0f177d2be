import {Platform} from 'react-native';
import {
  check as checkOne,
  openSettings,
  type Permission,
  PERMISSIONS,
  request as requestOne,
  requestMultiple as requestAll,
} from 'react-native-permissions';
import {emitter} from './emitter.ts';

declare module './emitter.ts' {
  interface Events {
    /** What the user has answered, by permission: "-1" is a refusal. */
    requestPermission: Record<string, string>;
  }
}

export type PermissionStatus = 'unavailable' | 'denied' | 'blocked' | 'granted';

const {ANDROID, IOS} = PERMISSIONS;
const isIOS = Platform.OS === 'ios';

export const permissions = {
  camera: isIOS ? IOS.CAMERA : ANDROID.CAMERA,
  album: isIOS ? IOS.PHOTO_LIBRARY : ANDROID.WRITE_EXTERNAL_STORAGE,
  microphone: isIOS ? IOS.MICROPHONE : ANDROID.RECORD_AUDIO,
  phoneState: ANDROID.READ_PHONE_STATE,
  writeStorage: ANDROID.WRITE_EXTERNAL_STORAGE,
  readStorage: ANDROID.READ_EXTERNAL_STORAGE,
  readImages: ANDROID.READ_MEDIA_IMAGES,
  readVideo: ANDROID.READ_MEDIA_VIDEO,
  /** Android 14: only the photos that the user picked. */
  selectedMedia: ANDROID.READ_MEDIA_VISUAL_USER_SELECTED,
} as Record<string, string>;

type Results = Record<string, PermissionStatus>;

/** Android 13 has finer ones in their place. It still knows these, but nobody can grant them any more. */
const replaced =
  Platform.OS === 'android' && Platform.Version >= 33 ? [permissions.writeStorage, permissions.readStorage] : [];

function plain(permission: string, status: string) {
  if (replaced.includes(permission)) return 'unavailable';
  // Photos that the user picked on an iPhone are as good as all of them.
  return (status === 'limited' ? 'granted' : status) as PermissionStatus;
}

export const check = async (permission: string) => plain(permission, await checkOne(permission as Permission));

export async function request(permission: string): Promise<PermissionStatus> {
  return told({[permission]: plain(permission, await requestOne(permission as Permission))})[permission];
}

export async function requestMultiple(asked: readonly string[]) {
  const results = await requestAll(asked as Permission[]);
  return told(Object.fromEntries(Object.entries(results).map(([name, status]) => [name, plain(name, status)])));
}

/** Android tells every listener each answer of the user; "-1" is a refusal. */
function told(results: Results) {
  const isRefusal = (status: PermissionStatus) => status === 'denied' || status === 'blocked';
  const codes = Object.entries(results).map(([name, status]) => [name, isRefusal(status) ? '-1' : '0']);
  if (!isIOS) emitter.emit('requestPermission', Object.fromEntries(codes));
  return results;
}

export const openAppSettings = () => openSettings();
