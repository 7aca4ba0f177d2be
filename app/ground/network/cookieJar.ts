import {slot} from '../shell/slot.ts';

/**
 * The cookies that a phone sends by itself. No edition fills this yet, and none has to: the identity also travels among the
 * parameters.
 */
const jar = slot({
  read: async (_url: string): Promise<Record<string, string>> => ({}),
  /** Takes one "name=value". */
  set: async (_url: string, _cookie: string) => {},
  clear: async () => {},
});

export const cookieJar = jar.use;
export const provideCookieJar = jar.fill;
