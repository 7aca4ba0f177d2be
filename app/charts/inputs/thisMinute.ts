import {createAtom} from 'mobx';
import {onForegroundChange} from '../../ground/platform/foreground.ts';
import {nowText} from './dates.ts';

const MINUTE = 60_000;
let stop = () => {};

const clock = createAtom(
  'minute',
  () => {
    let next: ReturnType<typeof setTimeout>;
    const wait = () => void (next = setTimeout(tick, MINUTE - (Date.now() % MINUTE)));
    const tick = () => {
      clock.reportChanged();
      wait();
    };
    wait();
    // A phone that sleeps stops the clock as well.
    const front = onForegroundChange(() => clock.reportChanged());
    stop = () => {
      clearTimeout(next);
      front.remove();
    };
  },
  () => stop(),
);

/** The present minute, or the one so many milliseconds ago. Views that read it are drawn anew when the next one begins. */
export function thisMinute(ago = 0) {
  clock.reportObserved();
  return nowText(ago);
}
