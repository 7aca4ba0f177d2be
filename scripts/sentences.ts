import {readFileSync} from 'node:fs';
import {join} from 'node:path';
import {fill} from '../markup/phrasebook/fill.ts';
import {Phrasebook, type Phrases} from '../markup/phrasebook/Phrasebook.ts';
import {Signs} from '../markup/phrasebook/Signs.ts';
import {root} from './build.ts';
import {KEYED, phrasesOfApp} from './phrasesOfApp.ts';

const HAN = /\p{Script=Han}/u;
const HOLE = '{}';
const TERM = /\[(\p{Script=Han}+)\]/gu;
/** Between phrases that stand in one line, and between a name and its value. */
const APART = / · |：/;
/** Only the operator reads these, or the log, or the books know them with each value. */
const NOT_SAID =
  /^(SELECT|--) |\(\?:|^（|people-|求测页$|^退回路由|演示用|^写法|^没有读出|举报|^\{key\} ，|\[柱干支|^等 \{\} 人$|^盘 |的\{\}：|^周\{\}$|农历|^\{\} 周|^\{\}柱|^\{\}神$|^奇门|讲$|万\+$/;

type Book = {language: string; book: Phrasebook; books: Phrases[]; signs: Phrases; speller: Signs};

function open(language: string): Book {
  const [phrases, signs, readings] = ['phrases', 'signs', 'readings'].map(
    (kind): Phrases =>
      JSON.parse(readFileSync(join(root, `app/ground/shell/languages/${kind}/${language}.json`), 'utf8')),
  );
  const book = new Phrasebook(phrases, signs, readings);
  return {language, book, books: [phrases, readings], signs, speller: new Signs(signs)};
}

/**
 * Sentences with a value in them that somebody would read garbled: those that no book has as one phrase with a place for it, and
 * those that another phrase takes for its own once the value stands there.
 */
export function garbledSentences() {
  const sentences = [...phrasesOfApp()]
    .filter(([phrase]) => phrase.includes('{') && !NOT_SAID.test(phrase))
    .map(([phrase, file]) => [phrase.replace(/^· /, ''), file] as const);
  const joined = sentences.filter(([phrase]) =>
    phrase.split(APART).some(part => part.includes(KEYED) && /[^{}key‹›]/.test(part.replace(KEYED, ''))),
  );
  return [
    ...joined.map(([phrase, file]) => `${file}: "${phrase}" is put together with a text by key`),
    ...['en_US', 'ja_JP']
      .map(open)
      .flatMap(book => sentences.flatMap(([phrase, file]) => faultOf(phrase, book).map(fault => `${file}: ${fault}`))),
  ];
}

function faultOf(phrase: string, {language, book, books, signs, speller}: Book) {
  const known = books
    .flatMap(phrases => phrases[phrase] ?? [])
    .map(words => words.replace(TERM, (_, term) => signs[term] ?? term));
  const isKnown = (part: string) =>
    !HAN.test(part) || books.some(phrases => part in phrases) || speller.spell(part) !== undefined;
  if (!known.length) return phrase.split(APART).every(isKnown) ? [] : [`"${phrase}" is missing in ${language}`];
  // A price or a count can be a phrase by itself.
  const values = /^[^{]+ \{\}[^{]*$/.test(phrase) ? ['Lucy', '17 易币'] : ['Lucy'];
  return values.flatMap(value => {
    const text = phrase.replaceAll(HOLE, value);
    const said = book.say(text, true);
    const due = known.map(words => fill(words, Array(9).fill(book.say(value))));
    return [...due, speller.spell(text)].some(words => bare(words ?? '') === bare(said))
      ? []
      : [`"${text}" becomes "${said}" in ${language}, not "${due[0]}"`];
  });
}

/** Prices are written in the way of each language, and blanks don't matter. */
const bare = (text: string) => text.replace(/CN¥|¥|元|\s/g, '');
