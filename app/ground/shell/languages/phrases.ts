import {ConverterBean, loadDictionaries} from './ConverterBean.ts';
import {insist} from '../insist.ts';
import {currentLocale, isTraditionalChinese, textsChanged} from './locale.ts';
import type {Phrasebook, Phrases} from '../../../../markup/phrasebook/Phrasebook.ts';

/**
 * How a text gets into the user's language. Write it in simplified Chinese: what `AdaptorText`, `Input` and `Press` say is
 * translated when it is drawn. Traditional Chinese is converted. English and Japanese stand in books whose keys are the Chinese
 * words, with `{}` for what changes, be it a figure or a link within the sentence:
 *
 * - `phrases/` has what the app says. `[用神]` in a phrase stands for a term of the craft and `[has/have]` follows the count before
 *   it. `{1 month}` names a month. A key that begins with a blank is for a unit. Lists with "、" and texts with " · " are translated
 *   part by part.
 * - `signs/` has the terms of the craft, and the few signs that charts and calendars are written with (丙午, 冬月初二). English spells
 *   them out and needs more room (`spellsSigns()`); large signs stay, with a `<Reading />` below them.
 * - `readings/` has the clauses from which the service puts its readings together. `readings.test.ts` names a new one that is
 *   missing here.
 * - `places/` has provinces and cities, and is made by a script.
 * - `opening/` has what the first screen and the casting form say once more, and is made by the build. The books come later.
 * - `goods/`, `exams/` and `classics/` have what these tell in whole texts. It is fetched with them: `loadTexts`.
 *
 * Give names of people `asWritten`, and what people tell `byPeople`: neither is translated. `npm run phrases -- ja_JP` lists what
 * a book lacks, and opens every page to find what is still drawn in Chinese. English needs more room than Chinese, so look at a
 * new page in it, too.
 */
const tables: Record<string, () => Promise<{default: Phrases}[]>> = {
  en_US: () =>
    Promise.all([
      import('./phrases/en_US.json'),
      import('./signs/en_US.json'),
      import('./readings/en_US.json'),
      import('./places/en_US.json'),
    ]),
  ja_JP: () =>
    Promise.all([
      import('./phrases/ja_JP.json'),
      import('./signs/ja_JP.json'),
      import('./readings/ja_JP.json'),
      import('./places/ja_JP.json'),
    ]),
};

type Texts = Record<string, () => Promise<{default: Phrases}>>;

/** Too much for a first start, and few pages show it. */
const texts = {
  exams: {en_US: () => import('./exams/en_US.json'), ja_JP: () => import('./exams/ja_JP.json')} as Texts,
  classics: {
    en_US: () => import('./classics/en_US.json'),
    ja_JP: () => import('./classics/ja_JP.json'),
  } as Texts,
  goods: {en_US: () => import('./goods/en_US.json'), ja_JP: () => import('./goods/ja_JP.json')} as Texts,
};

const openings: Record<string, () => Promise<{default: Record<'phrases' | 'signs' | 'readings', Phrases>}>> = {
  en_US: () => import('./opening/en_US.json'),
  ja_JP: () => import('./opening/ja_JP.json'),
  zh_TW: () => import('./opening/zh_TW.json'),
};

/** Small books that hold until the large ones have come. */
const opened = new Map<string, Phrasebook>();
const books = new Map<string, Phrasebook>();
const shown = new Set<keyof typeof texts>();

async function loadPhrases(name: string) {
  const isNew = !books.has(name);
  if (isNew) {
    const [{Phrasebook}, [phrases, signs, readings, places]] = await Promise.all([
      import('../../../../markup/phrasebook/Phrasebook.ts'),
      tables[name](),
    ]);
    const book = new Phrasebook(phrases.default, signs.default, readings.default);
    book.add(places.default);
    books.set(name, book);
  }
  await Promise.all([...shown].map(part => addTexts(part, name)));
  if (isNew) textsChanged();
}

async function addTexts(part: keyof typeof texts, name: string) {
  const found = await texts[part][name]?.();
  if (found) books.get(name)?.add(found.default);
}

/** What a part of the app shows beside its own words. Wait for it together with what it belongs to. */
export async function loadTexts(part: keyof typeof texts) {
  shown.add(part);
  await addTexts(part, currentLocale()).catch(() => {});
}

/** A reply that names such things, once they can be read. */
export async function withTexts<Answer>(part: keyof typeof texts, reply: Promise<Answer>) {
  const [answer] = await Promise.all([reply, loadTexts(part)]);
  return answer;
}

/** Loads what a language needs before it can be shown. Without it its readers get simplified texts. */
export async function prepareLocale(name: string) {
  const load = isTraditionalChinese(name) ? loadDictionaries() : Object.hasOwn(tables, name) && loadPhrases(name);
  await Promise.resolve(load).catch(() => {});
}

/** Enough for the first screen and the casting form. Without it these wait for the books, except for readers of Chinese. */
export async function prepareOpening(name: string) {
  if (!Object.hasOwn(openings, name)) return;
  try {
    const [{Phrasebook}, {default: book}] = await insist(() =>
      Promise.all([import('../../../../markup/phrasebook/Phrasebook.ts'), openings[name]()]),
    );
    opened.set(name, new Phrasebook(book.phrases, book.signs, book.readings));
  } catch {
    if (!isTraditionalChinese(name)) await prepareLocale(name);
  }
}

/** What the app calls in Chinese what the user calls so. Anything else stays as it is. */
export const inChinese = (text: string) => ConverterBean.to(books.get(currentLocale())?.original(text) ?? text, true);

/** The app's words, as the user reads them. Use `byApp` where nothing can stand that people have written. */
export const readable = <Text extends string | undefined>(text: Text, byApp = false): Text =>
  text && ConverterBean.to((bookOf(currentLocale())?.say(text, byApp) ?? text) as Text);

const bookOf = (name: string) =>
  books.get(name) ?? (isTraditionalChinese(name) && ConverterBean.isReady ? undefined : opened.get(name));
