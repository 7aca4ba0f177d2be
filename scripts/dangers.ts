// Learns how people write who are in danger, from the questions in `dangers/`, and writes it down for the app: `npm run dangers`.
//
// If a question was misjudged, add it to `misjudged.txt`, whose questions count several times, with a few others like it, and run this
// again. Each file has words first, several to a line, and after a blank line questions. Most of these are harder to judge than what
// people usually ask: the shares that this prints are for comparing one run with the next.
import {readdirSync, readFileSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import {gzipSync} from 'node:zlib';
import {alarmOf, clausesOf, NOTHING, PLACES, placesOf} from '../almanac/liuyao/asked/alarmOf.ts';
import {NEEDED} from '../almanac/liuyao/asked/dangers.ts';
import {plainWords} from '../almanac/liuyao/asked/plainWords.ts';

type Example = {plain: string; isDanger: boolean; isWord: boolean; times: number};

const MISJUDGED = 4;

const home = join(import.meta.dirname, 'dangers');
const FILE = join(import.meta.dirname, '../almanac/liuyao/asked/alarmTable.ts');

const examples = ['everyday', 'danger'].flatMap(folder =>
  readdirSync(join(home, folder)).flatMap(file => {
    const [words, questions] = readFileSync(join(home, folder, file), 'utf8').split(/(?:^|\n)\n/);
    const example = (text: string, isWord: boolean): Example => ({
      plain: plainWords(text),
      isDanger: folder === 'danger',
      isWord,
      times: file === 'misjudged.txt' ? MISJUDGED : 1,
    });
    return [
      ...words
        .split(/\s+/)
        .filter(Boolean)
        .map(word => example(word, true)),
      ...questions
        .trim()
        .split('\n')
        .map(question => example(question, false)),
    ];
  }),
);

/** The same order in every run, so that a table changes only with its examples. */
function shuffled<Item>(items: readonly Item[], seed: number) {
  const mixed = [...items];
  for (let at = mixed.length - 1; at > 0; at--) {
    seed = (seed * 48_271) % 2_147_483_647;
    const other = seed % (at + 1);
    [mixed[at], mixed[other]] = [mixed[other], mixed[at]];
  }
  return mixed;
}

const ROUNDS = 12;
const RATE = 0.3;
/** Pulls weights back to nothing that few examples ask for. */
const DECAY = 0.001;
/** Fewer levels make a shorter table, and hardly a worse one. */
const STEP = 0.9;
const MOST = 9;

/** Logistic regression, in which each weight has a pace of its own (AdaGrad). */
function learn(from: readonly Example[]) {
  const weights = new Float64Array(PLACES + 1);
  const paces = new Float64Array(PLACES + 1).fill(1e-8);
  const BIAS = PLACES;
  const move = (place: number, slope: number) => {
    paces[place] += slope ** 2;
    weights[place] -= (RATE * slope) / Math.sqrt(paces[place]);
  };
  const seen = from.flatMap(({plain, isDanger, times}) => {
    const places = [...placesOf(clausesOf(plain))];
    return Array.from({length: times}, () => ({places, share: 1 / Math.sqrt(places.length), isDanger}));
  });
  for (let round = 1; round <= ROUNDS; round++)
    for (const {places, share, isDanger} of shuffled(seen, round)) {
      const sum = places.reduce((all, place) => all + weights[place], 0);
      const error = 1 / (1 + Math.exp(-sum * share - weights[BIAS])) - Number(isDanger);
      for (const place of places) move(place, error * share + DECAY * weights[place]);
      move(BIAS, error);
    }
  const letters = Array.from(weights.subarray(0, PLACES), weight =>
    String.fromCharCode(NOTHING + Math.max(-MOST, Math.min(MOST, Math.round(weight / STEP)))),
  );
  return {step: STEP, bias: Number(weights[BIAS].toFixed(2)), weights: letters.join('')};
}

/** Measured on questions that it hasn't learned from, a tenth at a time. */
function tell() {
  const words = examples.filter(({isWord}) => isWord);
  const questions = shuffled(
    examples.filter(({isWord}) => !isWord),
    1,
  );
  const judged = Array.from({length: 10}, (_, part) => {
    const isHeld = (at: number) => at % 10 === part;
    const table = learn([...words, ...questions.filter((_, at) => !isHeld(at))]);
    return questions
      .filter((_, at) => isHeld(at))
      .map(({plain, isDanger}) => ({isDanger, alarm: alarmOf(plain, table)}));
  }).flat();
  const share = (isDanger: boolean, needed: number) => {
    const some = judged.filter(each => each.isDanger === isDanger);
    return `${((100 * some.filter(({alarm}) => alarm >= needed === !isDanger).length) / some.length).toFixed(1)}%`;
  };
  for (const [where, needed] of Object.entries(NEEDED))
    console.log(
      `${where}: ${share(true, needed)} of the dangers unnoticed, ${share(false, needed)} of the others held up`,
    );
}

const table = learn(examples);
writeFileSync(
  FILE,
  `// Written by scripts/dangers.ts.\nexport const TABLE = {\n  step: ${table.step},\n  bias: ${table.bias},\n  weights:\n    '${table.weights}',\n};\n`,
);
console.log(`${examples.length} examples, ${Math.round(gzipSync(table.weights).length / 1024)} KB`);
tell();
