import {ConverterBean, loadDictionaries} from './ConverterBean.ts';
import {currentLocale, isTraditionalChinese, textsChanged} from './locale.ts';
import type {Phrasebook, Phrases} from './Phrasebook.ts';

const tables: Record<string, () => Promise<{default: Phrases}[]>> = {
  en_US: () =>
    Promise.all([import('./phrases/en_US.json'), import('./signs/en_US.json'), import('./readings/en_US.json')]),
  ja_JP: () =>
    Promise.all([import('./phrases/ja_JP.json'), import('./signs/ja_JP.json'), import('./readings/ja_JP.json')]),
};

const books = new Map<string, Phrasebook>();

async function loadPhrases(name: string) {
  if (books.has(name)) return;
  const [{Phrasebook}, [phrases, signs, readings]] = await Promise.all([import('./Phrasebook.ts'), tables[name]()]);
  books.set(name, new Phrasebook(phrases.default, signs.default, readings.default));
  textsChanged();
}

/** What must be there before a language can be shown. Without it its readers get simplified texts. */
export async function prepareLocale(name: string) {
  const load = isTraditionalChinese(name) ? loadDictionaries() : Object.hasOwn(tables, name) && loadPhrases(name);
  await Promise.resolve(load).catch(() => {});
}

/** What the app says, as the user reads it. `byApp` where nothing that people have written can stand. */
export const readable = <Text extends string | undefined>(text: Text, byApp = false): Text =>
  text && ConverterBean.to((books.get(currentLocale())?.say(text, byApp) ?? text) as Text);
