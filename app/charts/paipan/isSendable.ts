import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';

/** Half of an emoji can't be sent, and would fail the whole request. Says so. */
export function isSendable(text: string) {
  try {
    encodeURIComponent(text);
    return true;
  } catch {
    Log.warn(t('bus.qigua.qiguaInput.inputError'));
    return false;
  }
}
