import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';

/** Half of an emoji can't be sent, and would fail the whole request. */
export function isEncodable(text: string) {
  try {
    encodeURIComponent(text);
    return true;
  } catch {
    return false;
  }
}

/** For those who have no place of their own to say so. */
export function isSendable(text: string) {
  const isFine = isEncodable(text);
  if (!isFine) Log.warn(t('bus.qigua.qiguaInput.inputError'));
  return isFine;
}
