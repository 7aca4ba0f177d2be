import {onConnected} from '../platform/connection';
import {Config} from '../shell/Config.ts';
import {isReachable} from './domainGroups.ts';

/** Milliseconds between two looks. The pauses grow to the longest. */
const PAUSE = 2000;
const LONGEST = 15_000;
/** A service that was found and is lost again within this time may be in trouble: it isn't asked more often for that. */
const CALM = 60_000;

const waiting = new Set<() => void>();
let pause = PAUSE;
let foundAt = -Infinity;
let isLooking = false;

/**
 * Calls once, as soon as the service can be reached. Phones are often connected to nothing, in lifts or in a hotel, and don't say
 * when that is over.
 */
export function whenFound(handler: () => void) {
  waiting.add(handler);
  if (!isLooking) void look();
}

async function look() {
  isLooking = true;
  if (Date.now() > foundAt + CALM) pause = PAUSE;
  do {
    await restOrConnected(pause);
    pause = Math.min(pause * 2, LONGEST);
  } while (!(await isReachable(Config.network.domainKey)));
  foundAt = Date.now();
  isLooking = false;
  const found = [...waiting];
  waiting.clear();
  for (const handler of found) handler();
}

const restOrConnected = (time: number) =>
  new Promise<void>(resolve => {
    const connected = onConnected(end);
    const timer = setTimeout(end, time);
    function end() {
      connected.remove();
      clearTimeout(timer);
      resolve();
    }
  });
