import {showCustomConfirm} from '../../ground/kit/Confirm.tsx';
import {mayShowNotices} from '../../ground/platform/notifications';
import {openAppSettings} from '../../ground/platform/permissions';
import {isIOS} from '../../ground/shell/device.ts';
import {readable} from '../../ground/shell/I18n.ts';
import {get, put} from '../../ground/shell/storage.ts';

const [KEY, ID] = ['push_notice_window_enable', 'PUSH_NOTICE_WINDOW_ENABLE_ID'];

/** Asks whether the app may show notices, once something has been done that leads to some: they come when it is left. */
export const askForNotices = () => mayShowNotices(readable('消息')).catch(() => true);

/** Asks on any phone, and tells iPhone users who get no notices what they miss, until they have said that they know. */
export async function checkPushEnable() {
  if ((await askForNotices()) || !isIOS() || (await get<boolean>(KEY, ID).catch(() => true)) === false) return;
  showCustomConfirm({
    title: '打开通知',
    content: '有人解读您的占问、回复您时，我们用通知告诉您。现在通知是关着的，可以在系统设置中打开。',
    textAlign: 'left',
    btnSource: [
      {text: '我知道了', fun: () => put(KEY, ID, false)},
      {text: '去设置', fun: () => void openAppSettings().catch(() => {})},
    ],
  });
}
