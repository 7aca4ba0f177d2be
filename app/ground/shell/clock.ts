import {createAtom} from 'mobx';
import {onConnected} from '../platform/connection';
import {isInForeground, onForegroundChange} from '../platform/foreground.ts';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

function clockOf(pace: number) {
  let next: ReturnType<typeof setTimeout>;
  const wait = () => void (next = setTimeout(tick, pace - (Date.now() % pace)));
  const tick = () => {
    wait();
    clock.reportChanged();
  };
  const clock = createAtom('clock', wait, () => clearTimeout(next));
  return clock;
}

const clocks = {minute: clockOf(MINUTE), second: clockOf(1000)};
let visits = 0;

function come() {
  if (!isInForeground()) return;
  visits++;
  for (const clock of Object.values(clocks)) clock.reportChanged();
}
// A phone that sleeps stops its timers as well.
onForegroundChange(come);
// Whoever came back without a network has been shown how things were before.
onConnected(come);

/**
 * The present time. What reads it, a view or a computed value, is worked out anew with each minute or second, and as soon as the
 * app comes to the front.
 */
export function now(pace: keyof typeof clocks = 'minute') {
  clocks[pace].reportObserved();
  return Date.now();
}

/**
 * Another one after each return to the app, when a connection is found, and on each day of the service, which is one of Beijing. The day begins a minute late,
 * for phones whose clock is ahead.
 */
export const visit = () => `${Math.floor((now() + 8 * HOUR - MINUTE) / (24 * HOUR))} ${visits}`;
