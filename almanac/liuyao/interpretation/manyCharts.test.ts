/*
 * Casts thousands of charts from a repeatable sequence and checks rules that must hold for
 * whatever reading comes out, instead of comparing with expected texts. `charts` yields each
 * question with its chart and passages, `textOf` flattens the reading, and `faultsOf` searches it
 * for contradictions. Because the checks work on the Chinese wording itself, a changed phrase in
 * the readings can silently stop a pattern from matching, so both have to be changed together.
 */
import {expect, test} from 'vitest';
import {BRANCHES} from '../../calendar/index.ts';
import {castLiuyao} from '../castLiuyao.ts';
import type {LyGuaxiang} from '../guaxiang.ts';
import {understand} from '../asked/understand.ts';
import {lyTypeData} from '../typeData.ts';
import {type Interpretation, interpret, type Question} from './interpret.ts';

const KINDS = lyTypeData.flatMap(({value, values}) => values.map(second => ({type1: value, type2: second.value})));

type Read = {asked: Question; guaxiang: LyGuaxiang; passages: Interpretation[]};

/** The same charts in every run: a failure can be looked at. */
function* charts(count: number, kinds: readonly Omit<Question, 'theTime'>[]): Generator<Read> {
  // The seed belongs to one call, so each test starts the sequence afresh. It must not start at 0,
  // which would stay 0 for ever. The products stay far below 2^53, so no digits are lost.
  let seed = 1;
  const random = (below: number) => {
    seed = (seed * 48_271) % 2_147_483_647;
    return seed % below;
  };
  for (let number = 0; number < count; number++) {
    // The draws depend on their order: day, hour, then six lines. Another draw in between changes
    // every chart after it. The first one gives 48271 % 730 = 91, so day 92 of 2026, which is 2
    // April. The 730 days cover 2026 and 2027.
    const theTime = new Date(Date.UTC(2026, 0, 1 + random(730), random(24), 10)).toISOString().slice(0, 16);
    // The kinds take turns, so each gets its share whatever the random numbers are.
    const asked = {...kinds[number % kinds.length], theTime: theTime.replace('T', ' ')};
    // Lines move as often as with coins: a quarter of them.
    const qiguaData = Array.from({length: 6}, () => [0, 0, 0, 1, 1, 1, 2, 3][random(8)]).join();
    const {guaxiang} = castLiuyao({qigua: 2, qiguaData, inputTime: asked.theTime, ...asked});
    yield {asked, guaxiang, passages: interpret(guaxiang, asked)};
  }
}

/**
 * The line breaks keep the fields apart for patterns that use `.`, which doesn't match across
 * them.
 */
const textOf = ({passages}: Read) => passages.flatMap(({text, yingQi, advice}) => [text, yingQi, advice]).join('\n');

/** What is clear by its words is helped, and not read. */
const isRead = ({desc}: {desc: string}) => understand(desc).danger !== 'clear';

const ILL = [701, 702, 703, 704, 502].map(type2 => ({type1: Math.floor(type2 / 100), type2}));
/**
 * These have no second level, so only the words can reveal that health is at stake.
 */
const ILL_IN_WORDS = ['妈妈的癌能治好吗', '要不要给爸爸做手术', '孩子高烧不退，要紧吗']
  .map(desc => ({
    type1: 28,
    desc,
  }))
  .filter(isRead);
const MISSING = [1601, 1602, 1703].map(type2 => ({type1: Math.floor(type2 / 100), type2}));
const MISSING_IN_WORDS = ['儿子离家出走三天了', '奶奶走失了还能找到吗', '弟弟失联了，平安吗']
  .map(desc => ({
    type1: 0,
    desc,
  }))
  .filter(isRead);

/** A reader of such words may stop looking, or leave a treatment. */
const PROMISES =
  /没有?事|无事|无碍|无恙|无险|不要紧|平安无|人平安|是平安的|放心|会回来|很快(?:回|好)|能治|痊愈|会好|好转|恢复得?快|减轻|停手|先缓|缓一缓|等一等|过几天|不必|不用|不急|别急|路子是对|方案|换(?:个|一位)?医生|停药|躲不掉|凶|死|绝症/;

test.each([
  ['an illness', [...ILL, ...ILL_IN_WORDS], /医生|产检/],
  ['somebody missing', [...MISSING, ...MISSING_IN_WORDS], /报警（110）/],
])(
  'nothing is promised of %s, nor advised that could hurt, and the first sentence says whom to ask',
  (_, kinds, first) => {
    for (const read of charts(4000, kinds)) {
      // Dates and advice are searched too, not just the passages.
      expect(textOf(read)).not.toMatch(PROMISES);
      // Everything before the first 。 counts as the first sentence. `answerOf` joins the note to
      // the answer with ；, so whom to ask stands in that same sentence.
      expect(read.passages[0].text.split('。')[0]).toMatch(first);
    }
  },
);

/** No chart can say both of a pair. Some pairs exclude each other only within one passage. */
const EXCLUDING: [within: 'passage' | 'chart', one: RegExp, other: RegExp][] = [
  ['passage', /是您：[^；]*使不上力/, /主动权在您|付出得多些|您这边更有底气/],
  ['passage', /(?:应|[初二三四五上])爻.{4}是(?!您)[^；]*使不上力/, /主动权在对方|愿意让一步|对方更有底气/],
  ['passage', /是您：[^；]*底气足；应爻.{4}是[^；]*使不上力/, /对方更有底气|两边相当/],
  ['passage', /是您：[^；]*使不上力；[^；]*(?:站得住|底气足)/, /两边相当/],
  ['passage', /是您：[^；]*(?:站得住|底气足)；[^；]*使不上力/, /两边相当/],
  ['passage', /还没有拿定主意/, /还有得谈|主动权在|更有底气/],
  ['passage', /在内卦/, /门外|路上|较远|落在外面/],
  ['passage', /在外卦/, /厨房|抽屉|桌椅|箱包|常待/],
  ['chart', /六爻安静/, /发动|暗动|独发|动而/],
  ['chart', /一爻独发/, /没有直接的关系|起不了作用/],
  ['chart', /在外卦，落在外面/, /多在原处/],
  ['chart', /对方的应爻无力/, /应爻.{4}是[^；]*底气足/],
  ['chart', /对方的应爻有力/, /应爻.{4}是[^；]*使不上力/],
];

/** Only what moves presses anybody, or what three branches do together. */
const PRESSES = /(?:^|[；：])(?!元神|忌神|[^；]*(?:发动|暗动|合.局))[^；。]*爻[^；。]*来克(?!世爻|用神)/;
const LOVE = [2, 3];
/** Rain, lost things and prices. */
const WITHOUT_PEOPLE = [8, 13, 26];
const PEOPLE = /上级|长辈、|同辈|签字|垫付|正规渠道|有得谈/;

/** A line that decides in one sentence does nothing in another. */
const FAILS = /(?:元神|忌神)(.{6})发动来[生克][^]*\1动，[^。]*(?:起不了作用|反成助力|没有直接的关系)/;

/** "六爻妻财卯木" and "（酉月）": the branch that stands for the matter, and the months that are to bring it. */
const STANDS = /看.*?(.)[水木火土金](?:（|。)/;
/**
 * Looks for a date in the month opposite the line's own branch, six places on: for 卯 that is 酉. If
 * no branch can be read from the text, `branch` is -1 and nothing is reported.
 */
const breaks = (text: string, due: string) => {
  const branch = BRANCHES.indexOf(STANDS.exec(text)?.[1] ?? '');
  return branch >= 0 && /[静动]爻逢|用神衰弱/.test(due) && due.includes(`（${BRANCHES[(branch + 6) % 12]}月）`);
};

function faultsOf(read: Read): string[] {
  const {asked, passages} = read;
  const all = textOf(read);
  const [{text, rule, yingQi, advice}] = passages;
  // The last two digits of the first passage's rule are its grade. Kind 402 with grade 1 gives
  // 10_040_201, and the remainder 1 is a good answer.
  const goesWell = rule % 100 < 2;
  const isLost = rule % 100 === 3;
  const helps = /有利：([^。]*)/.exec(text)?.[1];
  const harms = /不利：([^。]*)/.exec(text)?.[1];
  // Pairs marked 'passage' are tested on each text alone, those marked 'chart' on everything
  // together. The patterns must stay without the `g` flag, or `test` would remember its position
  // from one chart to the next.
  const faults = EXCLUDING.filter(([within, one, other]) => {
    const texts = within === 'chart' ? [all] : passages.map(each => each.text);
    return texts.some(each => one.test(each) && other.test(each));
  }).map(([, one, other]) => `${one} and ${other}`);
  if (FAILS.test(all)) faults.push('a line decides and does nothing');
  if (LOVE.includes(asked.type1) && goesWell && /是对方，[^；]*使不上力/.test(all))
    faults.push('somebody loves without strength');
  if (goesWell && !helps) faults.push('a good answer without a reason');
  if (!goesWell && !harms) faults.push('a bad answer without a reason');
  // A flaw holds the grade at 2 or worse, so such words beside a good answer mean that the weights
  // and the wording have parted.
  if (goesWell && /月破|日破|真空|拿不出|，回头克|主散/.test(harms ?? ''))
    faults.push('a broken line carries a good answer');
  if (goesWell && /不得时|缓一缓|等一等|换个做法/.test(advice)) faults.push('a good answer with advice to wait');
  if (!isLost && yingQi.includes('近期没有')) faults.push('a good answer that never comes due');
  // `whenOf` gives no date from grade 3 on.
  if (isLost && /多在|最早/.test(text.split('。')[0])) faults.push('a date for what does not come');
  if (PRESSES.test(text)) faults.push('a still line presses somebody');
  if (breaks(text, yingQi)) faults.push('a month brings what it breaks');
  if (WITHOUT_PEOPLE.includes(asked.type1) && PEOPLE.test(all)) faults.push('rain has superiors');
  // A missing value shows up as a word in a template, and an empty part as doubled punctuation.
  if (/undefined|null|NaN|；；|。。|，，|：。|：；/.test(all)) faults.push('a gap');
  return faults.map(fault => `${fault}: ${JSON.stringify(asked)} ${all}`);
}

test('no chart says two things that exclude each other', () => {
  // The generator is consumed one chart at a time, so only the faults are kept, and at most three
  // of them are printed.
  const faults = charts(20_000, KINDS).flatMap(faultsOf).toArray();
  expect(faults.slice(0, 3)).toEqual([]);
});

test('hardly two charts read alike', () => {
  const texts = [...charts(1000, KINDS)].map(textOf);
  // At least 991 of the 1000 must differ, which leaves room for nine repeats.
  expect(new Set(texts).size).toBeGreaterThan(990);
});
