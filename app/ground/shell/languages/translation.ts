import {currentLocale, isTraditionalChinese, type LocaleName, setCurrentLocale} from './locale.ts';
import {prepareLocale} from './phrases.ts';

/** Texts, pictures or plain values; a key is the dotted path to one of them. */
export type Tree = {[key: string]: any};
export type Tables = Partial<Record<LocaleName, Tree>>;
type Options = {fallbacks: boolean; defaultLocale: LocaleName};
type Registration = {scope: string; texts: Tables; images: Tables; data: Tables};
export type Values = Record<string, unknown> & {scope?: string; scopeValue?: string};

/** The tables themselves, not copies: features add to theirs later. The newest is asked first. */
const registered: Registration[] = [];
let settings: Options = {fallbacks: true, defaultLocale: 'zh_CN'};

export const I18n = {
  /** With a scope the tables are read under it as the first part of the key. */
  init(texts: Tables, scope?: string | null, options?: Options | null, images?: Tables | null, data?: Tables | null) {
    const known = registered.findIndex(entry => entry.texts === texts && entry.scope === (scope ?? ''));
    if (known >= 0) registered.splice(known, 1);
    registered.unshift({scope: scope ?? '', texts, images: images ?? {}, data: data ?? {}});
    if (options) settings = options;
  },

  switch(name: LocaleName) {
    void prepareLocale(name);
    setCurrentLocale(name);
  },

  getLanguage: currentLocale,
  isTraditionalChinese,
  t,
};

export const initI18n = I18n.init;

/**
 * The text at a key, its %{placeholders} filled; if the tables have a list of texts, the list. If those of the current language
 * have none it is the simplified Chinese one, which is translated when it is drawn, so that it follows another choice of
 * language.
 *
 * A `scopeValue` fills one placeholder with another text of the tables: "#key(male)" puts the text beside this one that is called
 * "male" in place of %{#key}.
 */
export function t<Text extends string | string[] = string>(key: string, values?: Values): Text;
export function t(key: string, values?: Values) {
  if (!values?.scopeValue) return translate(key, values);
  const scope = values.scope === undefined ? key.slice(0, Math.max(key.lastIndexOf('.'), 0)) : String(values.scope);
  const placeholder = values.scopeValue.replace(SCOPE_KEY, '#key');
  const name = values.scopeValue.replace(SCOPE_KEY, '$1');
  return translate(key, {...values, [placeholder]: translate(`${scope}.${name}`)});
}

const SCOPE_KEY = /#key\(([^()]+)\)/gi;

/** The picture at a key; a language without its own shows the simplified Chinese one. */
export const i = (key: string) => find('images', currentLocale(), key) ?? find('images', 'zh_CN', key);

/** An amount of money as the shop lists print it: ￥1,234.50. */
export function toCurrency(amount: number, {unit = '$'} = {}) {
  const digits = Math.abs(amount).toLocaleString('en-US', {minimumFractionDigits: 2, maximumFractionDigits: 2});
  return `${amount < 0 ? '-' : ''}${unit}${digits}`;
}

function translate(key: string, values: Values = {}) {
  const inDefault = settings.fallbacks ? find('texts', settings.defaultLocale, key) : undefined;
  const text = find('texts', currentLocale(), key) ?? inDefault;
  if (Array.isArray(text)) return text;
  if (typeof text !== 'string') return key;
  return text.replace(/%\{([^}]+)\}/g, (_, name) => String(values[name] ?? ''));
}

function find(kind: 'texts' | 'images', locale: LocaleName, key: string) {
  const path = key.split('.');
  for (const entry of registered) {
    if (entry.scope && entry.scope !== path[0]) continue;
    let found: any = entry[kind][locale];
    for (const part of entry.scope ? path.slice(1) : path) found = found?.[part];
    if (found !== undefined) return found;
  }
}
