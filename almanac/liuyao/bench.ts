/*
 * Times castLiuyao on many varied castings and understand on one very long question, and returns
 * both as texts beside their goals. The chart time is an average, the question's a single call.
 */
import {understand} from './asked/understand.ts';
import {castLiuyao} from './castLiuyao.ts';

const CHARTS = 50_000;

export async function bench(): Promise<{name: string; ours: string; beside: string}[]> {
  // Two bits of the index make each line, so the 4096 castings hold every combination of six
  // tosses: 27 gives 3,2,1,0,0,0.
  const castings = Array.from({length: 4096}, (_, index) => ({
    qigua: 2,
    qiguaData: [0, 2, 4, 6, 8, 10].map(shift => (index >> shift) & 3).join(),
    inputTime: `${1950 + (index % 100)}-${10 + (index % 3)}-${10 + (index % 20)} ${10 + (index % 14)}:30`,
    type1: index % 28,
  }));
  const run = () => {
    const start = performance.now();
    for (let index = 0; index < CHARTS; index++) castLiuyao(castings[index % castings.length]);
    return ((performance.now() - start) * 1000) / CHARTS;
  };
  // This run only warms up the engine; its time is dropped.
  run();
  return [
    {name: 'a whole six-line chart', ours: `${run().toFixed(1)} µs`, beside: 'goal: below 20 µs'},
    {name: 'a question as long as a form takes', ours: `${longQuestion().toFixed(0)} ms`, beside: 'goal: below 100 ms'},
  ];
}

function longQuestion() {
  const start = performance.now();
  understand('孩子爸什么时候回来，'.repeat(500));
  return performance.now() - start;
}
