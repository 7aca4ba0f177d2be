import {initI18n} from '../I18n.ts';
import {privateTexts} from './privateTexts.ts';

/** The texts that belong to no feature alone. The first screen shows none of them. */
export function initSharedTexts() {
  initI18n(privateTexts);
}
