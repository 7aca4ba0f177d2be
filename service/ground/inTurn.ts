import {aside, Unfinished} from './aside.ts';
import {HOUR} from './limits.ts';
import {Turns} from './Turns.ts';

type Lanes = {usual: Turns; long: Turns; slow: Map<number, number>};

/** Pieces of one kind at a time, as many as it has threads. */
const AT_ONCE = 2;
const kinds = new Map<string, Lanes>();

/**
 * Work aside on what people have sent: each has one piece at a time. Nearly all of it is done within `usual` milliseconds. What takes
 * longer begins anew among its like, and for an hour its sender's next pieces go there at once: a dozen accounts with files that are
 * made to take long hold up nobody else's. After `within` it fails with `Unfinished`, and after `patience` in the line with `TooBusy`.
 */
export function inTurn<Given extends unknown[], Result>(
  file: string,
  work: (...given: Given) => Result,
  {thread, usual, within, patience}: {thread: string; usual: number; within: number; patience?: number},
) {
  const soon = aside(file, work, {thread, within: usual});
  const atLength = aside(file, work, {thread: `long ${thread}`, within});
  const lanes = kinds.get(thread) ?? {
    usual: new Turns(AT_ONCE, patience),
    long: new Turns(AT_ONCE, patience),
    slow: new Map(),
  };
  kinds.set(thread, lanes);
  return async (whose: number, ...given: Given) => {
    const {slow} = lanes;
    for (const [sender, at] of slow) if (at < Date.now() - HOUR) slow.delete(sender);
    try {
      if (!slow.has(whose)) return await lanes.usual.take(whose, () => soon(...given));
    } catch (error) {
      if (!(error instanceof Unfinished)) throw error;
      slow.set(whose, Date.now());
    }
    return lanes.long.take(whose, () => atLength(...given));
  };
}
