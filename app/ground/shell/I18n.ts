import {Config} from './Config.ts';
import {ConverterBean} from './languages/ConverterBean.ts';
import {preferredLanguages} from '../platform/preferredLanguages.ts';
import {LOCALES, localeOf, type LocaleName, setCurrentLocale} from './languages/locale.ts';
import {prepareOpening, readable} from './languages/phrases.ts';
import {getLocaleFromLocal} from './languages/storedLocale.ts';
import {initI18n, t, type Tables, type Tree} from './languages/translation.ts';
import {mergeJSON} from './mergeJSON.ts';
import {foreignTimes} from './texts/foreignTimes.ts';
import {publicTexts} from './texts/publicTexts.ts';

export {ConverterBean} from './languages/ConverterBean.ts';
export {prepareLocale, readable} from './languages/phrases.ts';
export {currentLocale, type LocaleName, spellsSigns} from './languages/locale.ts';
export {getLocaleFromLocal, saveLocaleToLocal} from './languages/storedLocale.ts';
export {I18n, i, initI18n, t, type Tables, toCurrency} from './languages/translation.ts';

type ShellTables = Record<LocaleName, Tree>;
const everyLocale = (make: () => Tree) => Object.fromEntries(LOCALES.map(name => [name, make()])) as ShellTables;

/** Traditional Chinese is made of the simplified texts wherever it has none of its own. */
const texts: ShellTables = {zh_CN: {public: publicTexts}, zh_TW: {}, en_US: {}, ja_JP: {}};
const images = everyLocale(() => ({public: {}}));
const data = everyLocale(() => ({public: {}}));

/** What the start hands to `init`. English and Japanese readers see what the phrase books make of the simplified texts. */
export const languages: ShellTables = {
  zh_CN: texts.zh_CN,
  zh_TW: texts.zh_TW,
  ja_JP: texts.zh_CN,
  en_US: texts.zh_CN,
};

/** Registers the shell's tables, then takes the language that the user chose, else one that their phone speaks, before anything is drawn. */
export async function init(moreTexts?: Tables, moreImages?: Tables) {
  mergeJSON(moreTexts, texts);
  mergeJSON(moreImages, images);
  const {fallback, defaultLanguage, twEnable, defaultToTwLanguage} = Config.i18n;
  initI18n(texts, null, {fallbacks: fallback, defaultLocale: defaultLanguage as LocaleName}, images, data);
  initI18n(foreignTimes);
  ConverterBean.setEnable(twEnable);
  ConverterBean.setOption(defaultToTwLanguage);
  const chosen = (await getLocaleFromLocal()) ?? localeOf(preferredLanguages(), defaultLanguage as LocaleName);
  await prepareOpening(chosen);
  // The books follow with the pages.
  setCurrentLocale(chosen);
}

/** Puts a feature's tables under "bus". A group that an earlier table gave under the same name is replaced whole. */
export function addBusLanguages(busTexts?: Tables | null, busImages?: Tables | null, busData?: Tables | null) {
  attach(texts, busTexts);
  attach(images, busImages);
  attach(data, busData);
}

function attach(shell: ShellTables, tables?: Tables | null) {
  for (const name of LOCALES) {
    const table = tables?.[name];
    if (table) shell[name].bus = Object.assign(shell[name].bus ?? {}, table);
  }
}

const tabLabels: Record<string, string> = {
  排盘: 'public.tabPageName.pan',
  消息: 'public.tabPageName.news',
  易圈: 'public.tabPageName.yCircle',
  悬赏: 'public.tabPageName.offer',
  我的: 'public.tabPageName.my',
};

export const TabLabelTranslate = {
  translate: (label: string) => (Object.hasOwn(tabLabels, label) ? readable(t(tabLabels[label])) : label),
};
