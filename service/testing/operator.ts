import {features} from '../features.ts';
import {deskOf} from '../ground/desk/index.ts';
import type {JobContext} from '../ground/jobs.ts';

/**
 * The operator at their desk, who has no doubts: `desk('withdrawals')` lists what waits, and `desk('withdrawals-17 paid')` decides.
 * It answers what the terminal shows, and throws what is refused.
 */
export function operator(service: JobContext) {
  const {answer} = deskOf(Object.assign({}, ...Object.values(features).map(feature => feature.desk)), service);
  const partsOf = (words: string) => words.split(' ').filter(Boolean);
  function desk(words: string) {
    const {lines, undo} = answer(partsOf(words), true);
    // Whatever a test decides, what the desk names to take it back has to do so.
    if (undo) service.db.rehearse(() => takeBack(undo));
    return lines.join('\n');
  }
  function takeBack(undo: string) {
    try {
      answer(partsOf(undo).slice(3), true);
    } catch (cause) {
      throw new Error(`The way back doesn't work: ${undo}`, {cause});
    }
  }
  /** What the operator reads before the yes. */
  const asks = (words: string) => answer(partsOf(words)).question;
  /** The number under which a text stands on the list, as it reads now. */
  const numberOf = (kind: string, id: number) =>
    new RegExp(`${kind}-${id}\\.\\w+`).exec(desk(kind))?.[0] ?? `${kind}-${id}`;
  return Object.assign(desk, {asks, numberOf});
}
