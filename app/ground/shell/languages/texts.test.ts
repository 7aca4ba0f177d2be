/*
 * Checks that the longer texts of exams, classics and shop goods are in the English and Japanese
 * books. Each test collects the Chinese texts from where the app has them, the goods from a seeded
 * database, and looks them up among the keys. The exams are also translated, to compare their
 * answers.
 */
import {expect, test} from 'vitest';
import {HEXAGRAM_TEXTS} from '../../../../almanac/liuyao/hexagramTexts.ts';
import {advanced, severalAdvanced} from '../../../../service/learning/exams/questions/advanced.ts';
import {basics, severalBasics} from '../../../../service/learning/exams/questions/basics.ts';
import {cases, reports} from '../../../../service/learning/exams/questions/cases.ts';
import {conduct, severalConduct} from '../../../../service/learning/exams/questions/conduct.ts';
import {testService} from '../../../../service/testing/service.ts';
import {Phrasebook} from '../../../../markup/phrasebook/Phrasebook.ts';

const papers = [basics, severalBasics, advanced, severalAdvanced, conduct, severalConduct, cases, reports];

const {db} = await testService({seed: true});
const HAN = /\p{Script=Han}/u;

async function bookOf(part: 'classics' | 'exams' | 'goods', language: string) {
  const [phrases, signs, readings, texts] = await Promise.all(
    ['phrases', 'signs', 'readings', part].map(name =>
      import(`./${name}/${language}.json`).then(found => found.default),
    ),
  );
  const book = new Phrasebook(phrases, signs, readings);
  book.add(texts);
  // The book translates, while known has just the keys of the phrases and of this part. A text
  // that could only be put together from signs or readings is therefore reported as missing.
  return {book, known: {...phrases, ...texts}};
}

test.each(['en_US', 'ja_JP'])('an exam asks everything in %s, and its answers stay apart', async language => {
  const {book, known} = await bookOf('exams', language);
  for (const {content, right, wrong} of papers.flat()) {
    // The array makes the whole question one key; as a plain string, a dot in it would be read as
    // a path.
    expect(known).toHaveProperty([content]);
    const options = [...right, ...wrong].map(option => book.say(option));
    // Two answers that differ in Chinese but are translated alike would leave the set smaller than
    // the list. The question is given as the message, to find them by.
    expect(new Set(options).size, content).toBe(options.length);
    if (language === 'en_US') expect(`${book.say(content)} ${options}`).not.toMatch(HAN);
  }
});

test.each(['en_US', 'ja_JP'])('what the classic says can be read in %s', async language => {
  const {known} = await bookOf('classics', language);
  const meanings = Object.values(HEXAGRAM_TEXTS).flatMap(texts => texts.map(([, meaning]) => meaning));
  expect(meanings.filter(meaning => !Object.hasOwn(known, meaning))).toEqual([]);
});

test.each(['en_US', 'ja_JP'])('the shop tells everything of its goods in %s', async language => {
  const {known} = await bookOf('goods', language);
  const products = db.all<Record<'name' | 'desc' | 'story' | 'facts', string>>('SELECT * FROM product');
  const goods = db.all<Record<'desc' | 'model', string>>('SELECT * FROM goods');
  // A story of [title]甲[/title][p]乙[/p] gives 甲 and 乙. A fact "甲 乙 丙" splits into 甲, "乙 丙" and an
  // empty text, which the check for Han characters drops, as it does plain figures.
  const told = [
    ...products.flatMap(({name, desc, story, facts}) => [
      name,
      desc,
      ...Array.from(story.matchAll(/\[(?:title|p)\](.*?)\[\//g), ([, text]) => text),
      // The name of a fact stands before its first blank.
      ...facts.split('\n').flatMap(fact => fact.split(/ (.*)/)),
    ]),
    ...goods.map(({desc, model}) => [desc, model].filter(Boolean).join('，')),
  ];
  expect(told.filter(text => HAN.test(text) && !Object.hasOwn(known, text))).toEqual([]);
});
