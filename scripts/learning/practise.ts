import {once} from 'node:events';
import {isMainThread, parentPort, Worker, workerData} from 'node:worker_threads';

/** `caution` keeps signs that are met for the first time from leaping. */
export type Manner = {rounds: number; caution: number};

/** For each row a weight of each answer. */
type Weights = {weights: Float32Array; bias: Float32Array};

/** What is to be learned from, in a few long arrays: each thread would copy many short ones for minutes. */
export type Lessons = {
  /** The rows of all lessons behind each other, where each lesson's begin, and where the last one's end. */
  rows: Int32Array;
  starts: Int32Array;
  answers: Int32Array;
};

type Exercise = Manner &
  Weights &
  Lessons & {
    /** Other weights stay as they are. */
    isKept?: Uint8Array;
    seed: number;
  };

/** An answer: not the first one, nobody has said which. */
export const ANY_BUT_FIRST = -2;
const RATE = 0.5;
/** So many signs of a question are left out at random, so that none is relied upon alone. */
const FORGETS = 0.5;

/** Numbers between 0 and 1, the same in every run. */
function numbersFrom(seed: number) {
  let state = seed;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    return (state >>> 0) / 2 ** 32;
  };
}

/** Logistic regression. Each sign has a pace of its own (AdaGrad). */
function practised({rows, starts, answers, weights, bias, isKept, rounds, caution, seed}: Exercise): Weights {
  const next = numbersFrom(seed);
  const count = bias.length;
  const paces = new Float32Array(weights.length / count).fill(caution);
  const biasPaces = new Float32Array(count).fill(1e-6);
  const errors = new Float32Array(count);
  const met = new Int32Array(starts.reduce((most, start, at) => Math.max(most, start - (starts[at - 1] ?? 0)), 0));
  const order = Int32Array.from(answers, (_, at) => at);
  for (let step = 0; step < rounds * order.length; step++) {
    const at = step % order.length;
    if (!at)
      for (let last = order.length - 1; last > 0; last--) {
        const other = Math.floor(next() * (last + 1));
        [order[last], order[other]] = [order[other], order[last]];
      }
    let known = 0;
    const end = starts[order[at] + 1];
    for (let each = starts[order[at]]; each < end; each++) if (next() >= FORGETS) met[known++] = rows[each];
    if (!known) continue;
    const share = 1 / Math.sqrt(known);
    errors.fill(0);
    for (let each = 0; each < known; each++) {
      const start = met[each] * count;
      for (let head = 0; head < count; head++) errors[head] += weights[start + head];
    }
    let [most, sum] = [-Infinity, 0];
    for (let head = 0; head < count; head++) {
      errors[head] = errors[head] * share + bias[head];
      most = Math.max(most, errors[head]);
    }
    for (let head = 0; head < count; head++) sum += errors[head] = Math.exp(errors[head] - most);
    for (let head = 0; head < count; head++) errors[head] /= sum;
    const answer = answers[order[at]];
    if (answer === ANY_BUT_FIRST) {
      const isSome = Math.max(1 - errors[0], 1e-6);
      for (let head = 1; head < count; head++) errors[head] -= errors[head] / isSome;
    } else errors[answer] -= 1;
    const now = RATE * (1 - step / (rounds * order.length));
    let size = 0;
    for (let head = 0; head < count; head++) {
      biasPaces[head] += errors[head] ** 2;
      bias[head] -= (now * errors[head]) / Math.sqrt(biasPaces[head]);
      errors[head] *= share;
      size += errors[head] ** 2;
    }
    for (let each = 0; each < known; each++) {
      const start = met[each] * count;
      paces[met[each]] += size / count;
      const pace = now / Math.sqrt(paces[met[each]]);
      for (let head = 0; head < count; head++)
        if (!isKept || isKept[start + head]) weights[start + head] -= pace * errors[head];
    }
  }
  return {weights, bias};
}

/** Practises in a thread of its own. */
export async function practise(exercise: Exercise): Promise<Weights> {
  const [weights] = await once(new Worker(import.meta.filename, {workerData: exercise}), 'message');
  return weights as Weights;
}

if (!isMainThread) parentPort!.postMessage(practised(workerData as Exercise));
