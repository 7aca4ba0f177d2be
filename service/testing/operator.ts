import {features} from '../features.ts';
import {deskOf} from '../ground/desk/index.ts';
import type {JobContext} from '../ground/jobs.ts';

/**
 * The operator at their desk, who has no doubts: `desk('withdrawals')` lists what waits, and `desk('withdrawals-17 paid')` decides.
 * It answers what the terminal shows, and throws what is refused.
 */
export function operator(service: JobContext) {
  const {answer} = deskOf(Object.assign({}, ...Object.values(features).map(feature => feature.desk)), service);
  const desk = (words: string) => answer(words.split(' ').filter(Boolean), true).lines.join('\n');
  /** The number under which a text stands on the list, as it reads now. */
  const numberOf = (kind: string, id: number) =>
    new RegExp(`${kind}-${id}\\.\\w+`).exec(desk(kind))?.[0] ?? `${kind}-${id}`;
  return Object.assign(desk, {numberOf});
}
