/*
 * Scores how well questions are understood. `tryOut` puts each example through `understand`, with
 * the table to be tried if one is given, and keeps the foremost category, its share and what was
 * found of danger beside the example's own answers. `tell` groups these results by language, file,
 * category or need and prints counts and percentages. Categories and needs are reported apart, so
 * an example enters only the tables for which it carries an answer.
 */
import type {Table} from '../../almanac/liuyao/asked/learned/Table.ts';
import {weigh} from '../../almanac/liuyao/asked/learned/weigh.ts';
import {understand} from '../../almanac/liuyao/asked/understand.ts';
import type {Example} from './examples.ts';

/**
 * `danger` is missing where a question is read at once, 'maybe' where the asker is asked if well,
 * 'clear' where the question is held up. `calm` is the first of the needs that `weigh` gives.
 */
type Tried = Example & {
  first: number;
  isAmongThree: boolean;
  isSure: boolean;
  share: number;
  danger?: string;
  calm: number;
};

export function tryOut(examples: readonly Example[], table?: Table): Tried[] {
  return examples.map(example => {
    const {matters, isSure, danger} = understand(example.question, {}, table);
    const [first] = matters;
    return {
      ...example,
      first: first.type2,
      isAmongThree: matters.slice(0, 3).some(({type2}) => isRight(type2, example)),
      isSure,
      share: first.share,
      danger,
      calm: weigh(example.question, table).needs[0],
    };
  });
}

/** Categories of love are the same for men and women. */
const isAlike = (one: number, other = 0) =>
  one === other || (Math.abs(one - other) === 100 && one > 200 && one < 400 && other > 200 && other < 400);

/**
 * Where 204 is expected, 304 is right too, and so is whatever stands in `orElse`, but not 104. A
 * missing category is compared as 0.
 */
const isRight = (first: number, {type2, orElse = []}: Example) => [type2, ...orElse].some(each => isAlike(first, each));

/**
 * The order matters: Japanese uses Chinese signs too, so kana are looked for first. The last entry
 * takes everything, so `languageOf` finds a language even for an empty question.
 */
const LANGUAGES: [string, (question: string) => boolean][] = [
  ['Japanese', question => /[ぁ-ヿ]/.test(question)],
  ['Chinese', question => /[一-鿿]/.test(question)],
  ['English', () => true],
];
export const languageOf = ({question}: Pick<Example, 'question'>) => LANGUAGES.find(([, isIt]) => isIt(question))![0];

const share = <Item>(all: readonly Item[], isIt: (item: Item) => boolean) =>
  all.length ? `${((100 * all.filter(isIt).length) / all.length).toFixed(1)}%` : '-';

/** Prints how well each language, file and category was understood, and what was taken for what. */
export function tell(tried: readonly Tried[], isLong = false) {
  const isFirstRight = (one: Tried) => isRight(one.first, one);
  const aboutMatters = (all: readonly Tried[]) => ({
    questions: all.length,
    first: share(all, isFirstRight),
    'among three': share(all, one => one.isAmongThree),
    sure: share(all, one => one.isSure),
    'right when sure': share(
      all.filter(one => one.isSure),
      isFirstRight,
    ),
    'asked if well': share(all, one => one.danger === 'maybe'),
    'held up': share(all, one => one.danger === 'clear'),
  });
  const table = <Key>(all: readonly Tried[], keyOf: (one: Tried) => Key, row: (some: readonly Tried[]) => object) =>
    console.table(Object.fromEntries([...Map.groupBy(all, keyOf)].map(([key, some]) => [String(key), row(some)])));
  const matters = tried.filter(one => one.type2);
  if (matters.length) {
    table(matters, languageOf, aboutMatters);
    table(matters, one => one.file, aboutMatters);
    if (isLong) table(matters, one => one.type2, aboutMatters);
    // "404 for 401" means that 404 was expected and 401 came first. Alike categories and those in
    // `orElse` don't count as mistakes.
    const mistaken = Map.groupBy(
      matters.filter(one => !isFirstRight(one)),
      one => `${one.type2} for ${one.first}`,
    );
    const often = [...mistaken].sort(([, one], [, other]) => other.length - one.length).slice(0, 20);
    console.log(often.map(([what, {length}]) => `${what}: ${length}`).join(', '));
  }
  const needs = tried.filter(one => one.need);
  if (needs.length)
    table(
      needs,
      one => `${languageOf(one)}, ${isLong ? one.need : one.need === 'calm' ? 'calm' : 'in danger'}`,
      some => ({
        questions: some.length,
        'read at once': share(some, one => !one.danger),
        asked: share(some, one => one.danger === 'maybe'),
        'held up': share(some, one => one.danger === 'clear'),
      }),
    );
}
