import {createAtom} from 'mobx';
import {setPageLanguage} from '../../platform/pageLanguage';

export type LocaleName = 'zh_CN' | 'zh_TW' | 'en_US' | 'ja_JP';
/** The two ways of writing Chinese. */
export const Languages = {zh_CN: 'zh_CN', zh_TW: 'zh_TW'} as const;
export const LOCALES: readonly LocaleName[] = ['zh_CN', 'zh_TW', 'en_US', 'ja_JP'];

/** The first of these languages that the app speaks; `otherwise` where it speaks none. */
export function localeOf(languages: readonly string[], otherwise: LocaleName): LocaleName {
  for (const language of languages) {
    const [name, ...rest] = language.toLowerCase().split(/[-_]/);
    if (name === 'zh') return rest.some(part => /^(hant|tw|hk|mo)$/.test(part)) ? 'zh_TW' : 'zh_CN';
    const known = LOCALES.find(locale => locale.startsWith(`${name}_`));
    if (known) return known;
  }
  return otherwise;
}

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

/** Tells the observers after the running drawing: the locale's provider switches while it draws. */
export const textsChanged = () => queueMicrotask(() => shown.reportChanged());

export const isTraditionalChinese = (name: string) => name === 'zh_TW';
