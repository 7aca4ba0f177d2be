import {slot} from '../shell/slot.ts';

/**
 * The cookies that the phone sends by itself. A browser keeps its own out of reach; there nothing fills this, and the identity
 * travels among the parameters alone.
 */
const jar = slot({
  read: async (_url: string): Promise<Record<string, string>> => ({}),
  /** Takes one "name=value". */
  set: async (_url: string, _cookie: string) => {},
  clear: async () => {},
});

export const cookieJar = jar.use;
export const provideCookieJar = jar.fill;
