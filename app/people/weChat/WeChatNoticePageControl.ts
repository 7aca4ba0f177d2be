import {confirm} from '../../ground/kit/Confirm.tsx';
import {ask, wordsOf} from '../../ground/network/ask.ts';
import {copyText} from '../../ground/platform/clipboard';
import {weChat} from '../../ground/platform/weChat';
import {t} from '../../ground/shell/I18n.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {LoginContext, loginManager, weChatAccount} from '../../ground/account/index.ts';
import {Config} from './Config.ts';
import {WeChatNoticeCommon} from './WeChatNoticeCommon.ts';

const put = (name: string) => t(`bus.weChatNotice.${name}`);

export const isBoundToWeChat = () => Boolean(LoginContext.getLoginUser().bindWX);

/** The ways to notices on WeChat: binding it, following our official account there, and turning them on. */
export const WeChatNoticePageControl = {
  async openNotice() {
    const {isSucc} = await ask('weChatNotice', 'openNotice', {}, {busy: true});
    WeChatNoticeCommon.setOpenNotice(isSucc === 1);
    // It also knows by now that they follow us, and need no invitation any more.
    if (isSucc === 1) await WeChatNoticeCommon.load();
    // The service has said what is missing.
    if (isSucc === 2) await WeChatNoticePageControl.openWeChat(true);
  },

  async cancelNotice() {
    const question = {title: put('closeConfirmTitle'), content: put('closeConfirmContent'), action: put('close')};
    if (!(await confirm(question))) return;
    const {succText} = await ask('weChatNotice', 'cancelNotice', {}, {busy: true});
    WeChatNoticeCommon.setOpenNotice(false);
    Toast.show(succText);
  },

  async bindWx() {
    if (isBoundToWeChat()) return;
    try {
      await weChatAccount.bind();
      await loginManager.manualUpdateUser();
      await WeChatNoticeCommon.load();
    } catch (failure) {
      // Without a word they have been told already, or have thought better of it.
      if (failure) Toast.show(wordsOf(failure) ?? t('public.personalDataPage.wxFail'));
    }
  },

  /** Leads on to what is missing: binding first, then following. */
  async openWeChat(asks = false) {
    const isBound = isBoundToWeChat();
    if (isBound && WeChatNoticeCommon.isFollow) return Toast.show(put('followed'));
    if ((asks || !isBound) && !(await WeChatNoticePageControl.showConfirm())) return;
    if (!isBound) return WeChatNoticePageControl.bindWx();
    await copyText(Config.weChatNotice.officialAccount).catch(() => {});
    weChat.open();
  },

  showConfirm: () =>
    confirm({
      title: put('openNoticeConfirmTitle'),
      content: put('openNoticeConfirmContent'),
      action: put('bindWxConfirm'),
    }),
};
