import {openLink} from '../../ground/platform/links';
import {Config} from './Config.ts';
import {getBundleId, isIOS} from '../../ground/shell/device.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';

/** Opens the app's page in the store. */
export async function goPraise() {
  const store = isIOS() ? Config.page.feedbackPage.linkAppStoreUrl : `market://details?id=${getBundleId()}`;
  await openLink(store).catch(() => Log.warn(t('public.feedback.noMarketErr')));
}
