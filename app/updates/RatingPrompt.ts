import {openLink} from '../platform/links';
import {Config} from '../shell/Config.ts';
import {getBundleId, isIOS} from '../shell/device.ts';
import {t} from '../shell/I18n.ts';
import {Log} from '../shell/Log.ts';
import {gotoCheck} from '../shell/powers.ts';
import {put} from '../shell/storage.ts';

const MONTH = 30 * 86_400_000;

/** What is known of the prompt that asks for a rating. */
const record: {isShowFeedbackPopup: boolean | ''; clickCount: number | ''; maxClickCount: number | ''} = {
  isShowFeedbackPopup: '',
  clickCount: '',
  maxClickCount: '',
};

/** Remembers for a month that the user has answered. */
export function attachedFun() {
  record.isShowFeedbackPopup = false;
  put('feedback', 'feedbackPopupStorage', record, MONTH);
}

/** Opens the app's page in the store. */
export async function goPraise() {
  attachedFun();
  const store = isIOS() ? Config.page.feedbackPage.linkAppStoreUrl : `market://details?id=${getBundleId()}`;
  if (store) await openLink(store).catch(() => Log.warn(t('public.feedback.noMarketErr')));
}

export function goFeedback() {
  attachedFun();
  gotoCheck('feedback', undefined, {isDudevi: true}).catch(() => {});
}

/** Called after somebody has judged a reply. We leave them in peace then. */
export function feedbackPopupControl(_window?: unknown) {}
