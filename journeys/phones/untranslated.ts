import {join} from 'node:path';
import {Converter} from 'opencc-js';
import type {LocaleName} from '../../app/ground/shell/languages/locale.ts';
import {root} from '../../scripts/build.ts';
import {pageData} from './pages.ts';
import type {Database} from '../../service/ground/database.ts';

const HAN = /\p{Script=Han}/u;
/** Charts are written with these in every language, the seal on an answer is a picture, and each language calls itself. */
const LEFT_ALONE = /^([甲乙丙丁戊己庚辛壬癸子丑寅卯辰巳午未申酉戌亥]+|.|不准|待验证|神准|简体中文|繁體中文|日本語)$/u;
/** Japanese writes these as simplified Chinese does. */
const SHARED = /[占凶干机斗携龍冲丑咸剥猪豫据注]/g;
const inJapanese = Converter({from: 'cn', to: 'jp'});

const isChinese: Partial<Record<LocaleName, (text: string) => boolean>> = {
  en_US: text => HAN.test(text),
  ja_JP: text => {
    const signs = text.replace(SHARED, '');
    return inJapanese(signs) !== signs;
  },
};

/** What the last run has found, for `npm run phrases`. */
export const untranslatedList = (language: string) => join(root, `.build/untranslated/${language}.txt`);

/** So much of a sentence that somebody has written is found again nowhere else. */
const LONG = 5;

/**
 * Finds what a reader of this language gets to see in Chinese, though nobody of the community has written it: that stands in the
 * service's database.
 */
export function findUntranslated(db: Database, language: LocaleName) {
  const isForeign = isChinese[language] ?? (() => false);
  const written = new Set<string>();
  const tables = db.all<{name: string}>(
    "SELECT name FROM sqlite_master WHERE type = 'table' AND sql NOT LIKE '%VIRTUAL%'",
  );
  // What the test's own user has entered.
  collect(pageData, written);
  for (const {name} of tables) for (const row of db.all<object>(`SELECT * FROM "${name}"`)) collect(row, written);
  const all = closed([...written].join('\n'));
  const isTheirs = (part: string) => written.has(part) || (part.length >= LONG && all.includes(part));
  return (words: readonly string[]) =>
    [...new Set(words)].filter(text => {
      const parts = text.split(/[^\p{Script=Han}]+/u).filter(part => !LEFT_ALONE.test(part) && isForeign(part));
      const [longest] = parts.toSorted((one, other) => other.length - one.length);
      return longest && !written.has(text) && !isTheirs(closed(text).replace(/…+$/, '')) && !isTheirs(longest);
    });
}

const closed = (text: string) => text.replace(/\s/g, '');

/** Some columns hold whole records. */
function collect(value: unknown, into: Set<string>) {
  if (typeof value === 'object' && value) for (const entry of Object.entries(value).flat()) collect(entry, into);
  if (typeof value !== 'string' || !HAN.test(value)) return;
  into.add(value);
  if (/^(\{"|\[[{"\]])/.test(value)) collect(JSON.parse(value), into);
}
