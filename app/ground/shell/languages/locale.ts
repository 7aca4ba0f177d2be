import {createAtom} from 'mobx';

export type LocaleName = 'zh_CN' | 'zh_TW' | 'en_US' | 'ja_JP';
/** The two ways of writing Chinese. */
export const Languages = {zh_CN: 'zh_CN', zh_TW: 'zh_TW'} as const;
export const LOCALES: readonly LocaleName[] = ['zh_CN', 'zh_TW', 'en_US', 'ja_JP'];

let current: LocaleName = 'zh_CN';
const shown = createAtom('locale');

/** Whoever draws a text as an observer is drawn again when the language changes. */
export function currentLocale() {
  shown.reportObserved();
  return current;
}

export function setCurrentLocale(name: LocaleName) {
  if (name === current) return;
  current = name;
  textsChanged();
}

/** English spells the signs of charts out, and needs more room for them. Japanese and Chinese share them. */
export const spellsSigns = () => currentLocale() === 'en_US';

/** Tells the observers after the running drawing: the locale's provider switches while it draws. */
export const textsChanged = () => queueMicrotask(() => shown.reportChanged());

export const isTraditionalChinese = (name: string) => name === 'zh_TW';
