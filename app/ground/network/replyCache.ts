import type {LoginData} from '../shell/login.ts';
import {emitter} from '../platform/emitter.ts';
import {get, put, remove} from '../shell/storage.ts';
import {toQueryString} from './toQueryString.ts';

const KEY = 'reply';
const WEEK = 7 * 86_400_000;

/** Names the user too: the next one on this phone must not see what the former was told. */
export const getLocalDataKey = (user: LoginData | undefined, domainKey: string, params: Record<string, unknown>) =>
  `${user?.uid ?? 'guest'} ${domainKey} ${toQueryString(params)}`;

export async function getLocalData(key: string) {
  const stored = (await get(KEY, shortName(key), true).catch(() => undefined)) as
    | {key: string; reply: object}
    | undefined;
  return stored?.key === key ? stored.reply : undefined;
}

export function putLocalData(key: string, reply: object) {
  put(KEY, shortName(key), {key, reply}, WEEK, true);
}

/** The store drops some characters of its ids. Two keys that share a short name replace each other, never more than that. */
function shortName(key: string) {
  let hash = 0;
  for (const character of key) hash = (Math.imul(hash, 31) + character.codePointAt(0)!) | 0;
  return `n${hash >>> 0}`;
}

emitter.addListener('accountDeleted', () => remove(KEY, null, true));
