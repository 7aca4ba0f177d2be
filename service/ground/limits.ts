import {refuse} from './refusal.ts';

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** Signs of JSON that strangers may send: while a few million brackets are read, everybody else waits. */
export const MOST_JSON = 256 * 1024;

/**
 * How often an action may be called: `action(shape, handle, {most: 60, span: HOUR})`. Actions that are given the same object share
 * the count. Where no limit is given, only calls that change something count.
 */
export type Limit = {
  /**
   * The number of calls that one user may make within `span` ms. After as many from one address, each guest there solves a puzzle first,
   * and the door shuts only at `MOST`: a hall full of people, or a whole village, may share an address.
   */
  readonly most?: number;
  readonly span?: number;
};

const TOO_OFTEN = '操作太频繁，请稍后再试';
const MOST = 1000;

/**
 * Counts calls. In memory: counting must not turn an action that reads into one that writes, and nobody outside can make the
 * service start anew.
 */
export class Limits {
  private readonly counts = new Map<Limit, Map<string, {calls: number; end: number}>>();

  /**
   * Counts a call whatever comes of it, since most guesses are wrong. Answers whether it is one too many for a single user: where many
   * share the count, they can still go on.
   */
  count(limit: Limit, caller: string, isShared = false) {
    const {most = MOST, span = HOUR} = limit;
    const now = Date.now();
    const callers = this.counts.get(limit) ?? new Map();
    this.counts.set(limit, callers);
    // All counts of a limit last equally long, so the oldest stand first. One that would last longer is from a clock that was ahead.
    for (const [name, {end}] of callers) {
      if (end > now && end <= now + span) break;
      callers.delete(name);
    }
    const count = callers.get(caller) ?? {calls: 0, end: now + span};
    callers.set(caller, count);
    if (++count.calls > (isShared ? Math.max(most, MOST) : most)) refuse(TOO_OFTEN);
    return count.calls > most;
  }

  /** Refuses who has reached the limit before, so that others needn't wait for work that comes to nothing. */
  check(limit: Limit, caller: string) {
    const {most = MOST, span = HOUR} = limit;
    const {calls = 0, end = 0} = this.counts.get(limit)?.get(caller) ?? {};
    if (calls >= most && end > Date.now() && end <= Date.now() + span) refuse(TOO_OFTEN);
  }
}

/** An IPv6 address is one of countless that its owner has: the first half names the owner. */
export const ownerOf = (address: string) =>
  address
    .replace(/^::ffff:/i, '')
    .split('::')[0]
    .split(':', 4)
    .join(':');
