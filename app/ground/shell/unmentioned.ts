import {get, put} from './storage.ts';

/** Those of these ids that the user hasn't been told of on this phone yet. From now on they have. */
export async function unmentioned(key: string, userId: number, ids: readonly number[]) {
  const told = await get<number[]>(key, userId).catch((): number[] => []);
  put(key, userId, ids);
  return ids.filter(id => !told.includes(id));
}
