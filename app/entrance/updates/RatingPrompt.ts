import {openLink} from '../../ground/platform/links';
import {Config} from './Config.ts';
import {getBundleId, isIOS} from '../../ground/shell/device.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {put} from '../../ground/shell/storage.ts';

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
  await openLink(store).catch(() => Log.warn(t('public.feedback.noMarketErr')));
}

export function goFeedback() {
  attachedFun();
  gotoCheck('feedbackPage', undefined, {isDudevi: true}).catch(() => {});
}

/** Called after somebody has judged a reply. We leave them in peace then. */
export function feedbackPopupControl(_window?: unknown) {}
