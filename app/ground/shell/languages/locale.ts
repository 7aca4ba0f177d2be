import {createAtom} from 'mobx';
import type {LocaleName} from '../../../../markup/phrasebook/locales.ts';
import {setPageLanguage} from '../../platform/pageLanguage';

export {LOCALES, type LocaleName, localeOf} from '../../../../markup/phrasebook/locales.ts';

let current: LocaleName = 'zh_CN';
const shown = createAtom('locale');

/** An observer that draws a text is drawn again when the language changes. */
export function currentLocale() {
  shown.reportObserved();
  return current;
}

export function setCurrentLocale(name: LocaleName) {
  if (name === current) return;
  current = name;
  setPageLanguage(name.replace('_', '-'));
  textsChanged();
}

/** English spells the signs of charts out, and needs more room for them. Japanese and Chinese share them. */
export const spellsSigns = () => currentLocale() === 'en_US';

export const textsChanged = () => shown.reportChanged();

export const isTraditionalChinese = (name: string) => name === 'zh_TW';
