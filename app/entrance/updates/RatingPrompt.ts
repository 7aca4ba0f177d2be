import {openLink} from '../../ground/platform/links';
import {Config} from './Config.ts';
import {getBundleId, isIOS} from '../../ground/shell/device.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import {get, put} from '../../ground/shell/storage.ts';

const KEY = 'feedback';
const ID = 'feedbackPopupStorage';
const MONTH = 30 * 86_400_000;

/** Whoever has rated the app or written to us isn't asked for a rating for a month. */
export const noteAnswered = () => put(KEY, ID, {isShowFeedbackPopup: false}, MONTH);

export const hasAnswered = () =>
  get(KEY, ID).then(
    () => true,
    () => false,
  );

/** Opens the app's page in the store. */
export async function goPraise() {
  noteAnswered();
  const store = isIOS() ? Config.page.feedbackPage.linkAppStoreUrl : `market://details?id=${getBundleId()}`;
  await openLink(store).catch(() => Log.warn(t('public.feedback.noMarketErr')));
}
