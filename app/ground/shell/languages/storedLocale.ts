/*
 * Keeps the chosen language in storage under one fixed key. A failed read or a name outside
 * LOCALES counts as no choice.
 */
import {get, put} from '../storage.ts';
import {LOCALES, type LocaleName} from './locale.ts';

const KEY = 'app-language';
const ID = '-1';

export const saveLocaleToLocal = (name: string) => put(KEY, ID, name, null, true);

/** The language that the user chose, or nothing. */
export async function getLocaleFromLocal(): Promise<LocaleName | undefined> {
  const name = await get<LocaleName>(KEY, ID, true).catch(() => undefined);
  return LOCALES.find(known => known === name);
}
