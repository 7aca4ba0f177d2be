import {Platform} from 'react-native';
import {phone} from '../platform/device';
import {emitter} from '../platform/emitter.ts';
import {
  check,
  openAppSettings,
  permissions as names,
  type PermissionStatus,
  request,
  requestMultiple,
} from '../platform/permissions';
import {prompts} from './prompts.ts';

const PermissionResult = {
  UNAVAILABLE: 'unavailable',
  DENIED: 'denied',
  BLOCKED: 'blocked',
  GRANTED: 'granted',
} as const;
const {UNAVAILABLE, GRANTED} = PermissionResult;

const isAndroid = Platform.OS === 'android';
const isWeb = Platform.OS === 'web';

/** What a feature needs together. */
export const SimplePermission = {
  CAMERA_PERMISSION: [names.camera, names.album],
  ALBUM_PERMISSION: names.album,
  MICRO_PERMISSION: isAndroid ? [names.phoneState, names.microphone] : [names.microphone],
  ANDROID_STORAGE_PERMISSION: [names.writeStorage, names.readStorage],
};
const {CAMERA_PERMISSION, ALBUM_PERMISSION, MICRO_PERMISSION, ANDROID_STORAGE_PERMISSION} = SimplePermission;

type Asked = string | readonly string[];
/** Refusals as the phone tells them: "-1" beside the permission's name. */
type Codes = Record<string, string>;

const reasons = {
  camera: '为保证拍照等功能正常使用，需要授权摄像头使用权限',
  microphone: '为保证语音断卦等语音功能正常使用，需要授权麦克风权限',
  storage: '为保证截图、更换头像等图片访问、保存功能以及更新最新功能正常使用，需要授权存储空间权限',
};
/** A page can't open its browser's settings, so there the words have to lead the user. */
const WHERE = isWeb ? '请在浏览器地址栏的网站设置中允许。' : '您也可前往设置-应用-Ruvazu六爻-权限中手动开启。';
const toSettings = isWeb ? [] : [{text: '去设置', fun: () => void openAppSettings().catch(() => {})}];

/** Since Android 13 an app may write its own pictures without asking. */
const writesFreely = () => isAndroid && phone.apiLevel >= 33;

/** The phone tells the app's own requests too, which have their own prompts. */
let forbidAlert = false;
/** The reasons that stand on the screen: a refusal can be reported by the request and by the phone. */
const shown = new Set<string>();

/** Answers whether it had to be shown. */
function showReason(reason: string, onKnown?: () => void) {
  if (shown.has(reason)) return false;
  shown.add(reason);
  prompts.use.showCustomConfirm({
    title: '权限申请',
    content: `${reason}\n${WHERE}`,
    textAlign: 'left',
    btnSource: [{text: '我知道了', fun: onKnown}, ...toSettings],
    onClose: () => void shown.delete(reason),
  });
  return true;
}

/** Asks for what the phone guards, and says why when the user refuses. */
export const PermissionUtil = {
  /** Whether everything asked for may be used. Rejects with "unavailable" where the phone has no such thing. */
  async checkPermission(asked: Asked): Promise<boolean> {
    if (typeof asked !== 'string') return PermissionUtil.checkMultiplePermission(asked);
    return settle(asked, async () => [await request(asked)]);
  },

  checkMultiplePermission: (asked: readonly string[]) =>
    settle(asked, async () => Object.values(await requestMultiple(asked))),

  checkWriteStoragePermission: async () => writesFreely() || PermissionUtil.checkPermission(ALBUM_PERMISSION),

  checkCameraPermission: () => PermissionUtil.checkPermission(writesFreely() ? names.camera : CAMERA_PERMISSION),

  showStoreAlert: (onKnown?: () => void) => showReason(reasons.storage, onKnown),

  alertToSetting(asked: Asked) {
    if (asked === CAMERA_PERMISSION || asked === names.camera) showReason(reasons.camera);
    else if (asked === MICRO_PERMISSION || asked === names.microphone) showReason(reasons.microphone);
    else showReason(reasons.storage);
  },

  /** Resolves whether the prompt was shown. */
  async checkStoragePermission(onKnown?: () => void) {
    const result = await check(names.writeStorage).catch(() => UNAVAILABLE);
    return result !== UNAVAILABLE && result !== GRANTED && PermissionUtil.showStoreAlert(onKnown);
  },

  storageAlert(codes: Codes) {
    if (ANDROID_STORAGE_PERMISSION.some(name => codes[name] === '-1')) PermissionUtil.showStoreAlert();
  },

  microAlert(codes: Codes) {
    if (MICRO_PERMISSION.some(name => codes[name] === '-1')) showReason(reasons.microphone);
  },

  addPermissionListener: () =>
    emitter.addListener('requestPermission', (codes: Codes) => {
      if (forbidAlert) {
        forbidAlert = false;
        return;
      }
      PermissionUtil.storageAlert(codes);
      PermissionUtil.microAlert(codes);
    }),
};

async function settle(asked: Asked, answers: () => Promise<PermissionStatus[]>) {
  forbidAlert = true;
  const results = await answers().catch(() => undefined);
  const refused = results?.find(result => result !== GRANTED);
  if (refused === UNAVAILABLE) throw UNAVAILABLE;
  if (refused) PermissionUtil.alertToSetting(asked);
  return results !== undefined && !refused;
}
