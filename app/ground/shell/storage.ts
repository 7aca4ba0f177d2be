import AsyncStorage from '@react-native-async-storage/async-storage';
import {Config} from './Config.ts';
import {isNull} from './checks.ts';
import {Log} from './Log.ts';

type Id = string | number;
/** `until` is the moment from which the record counts as absent. */
export type Entry = {data: any; at: number; until?: number};

/** The key under which the cache database keeps its schema version. */
export const StorageKey = {DBkey: 'DB'} as const;

/** Part of the stored format: records on phones lie under names that were cleaned like this. */
const SPECIAL = /['"\\/\b\f\n\r\t@#_$%^&*{}:<>?L]/g;
const excludeSpecial = (text: unknown) => String(text).replace(SPECIAL, '');

/** Works one operation at a time, so that a read sees every write asked for before it. */
export class Store {
  private readonly name: string;
  /** How many records it keeps; a store without a size never forgets one. */
  private readonly size: number | undefined;
  private last: Promise<unknown> = Promise.resolve();
  private isTrimmed = false;

  constructor(name: string, size?: number) {
    this.name = name;
    this.size = size;
  }

  /** Cleaned names hold no slash, so no two records share a place. */
  place(key: string, id?: Id) {
    return `${this.name}/${excludeSpecial(key)}/${id === undefined ? '' : excludeSpecial(id)}`;
  }

  inTurn<T>(work: () => Promise<T>) {
    const done = this.last.then(work);
    this.last = done.catch(() => {});
    return done;
  }

  async write(place: string, text: string) {
    await AsyncStorage.setItem(place, text).catch(async () => {
      // The phone gives no more room: what can be done without makes way.
      await unimportant.empty();
      await AsyncStorage.setItem(place, text);
    });
    if (this.size && !this.isTrimmed) await this.trim(this.size);
  }

  async read(places: readonly string[]) {
    const found = await AsyncStorage.multiGet(places);
    return found.flatMap(([place, text]) => (text ? [{place, entry: JSON.parse(text) as Entry}] : []));
  }

  async places(prefix = `${this.name}/`) {
    return (await AsyncStorage.getAllKeys()).filter(place => place.startsWith(prefix));
  }

  drop = (places: readonly string[]) => AsyncStorage.multiRemove(places);

  async empty() {
    await this.drop(await this.places());
  }

  /** Forgets the oldest records of a full store. Once in a run of the app is enough. */
  private async trim(size: number) {
    this.isTrimmed = true;
    const places = await this.places();
    if (places.length <= size) return;
    const records = (await this.read(places)).sort((a, b) => b.entry.at - a.entry.at);
    await this.drop(records.slice(size).map(({place}) => place));
  }
}

const {important: forever, unimportance} = Config.storage;
const important = new Store(forever.key);
const unimportant = new Store(unimportance.key, forever.size);
const choose = (isUnimportant?: boolean | null) => (isUnimportant ? unimportant : important);

/** No id stands for every record of a key. */
const isEvery = (id: unknown): id is null | undefined | false => isNull(id) || id === false;

const isAlive = ({until}: Entry) => until === undefined || Date.now() < until;

/** Keeps any JSON value under a key and an id, for `expires` milliseconds or for good. Doesn't wait for the writing. */
export function put(key: string, id: Id, data: unknown, expires?: number | null, isUnimportant?: boolean | null) {
  if (!key || !id) return Log.warn('key or id is null');
  const store = choose(isUnimportant);
  const at = Date.now();
  // Written down now: the caller may go on changing what it gave.
  const text = JSON.stringify({data, at, until: expires ? at + expires : undefined} satisfies Entry);
  store.inTurn(() => store.write(store.place(key, id), text)).catch(() => {});
}

/** The record's data; fails when there is none. Without an id the data of every record under the key. */
export function get<T = any>(key: string, id?: null | false, isUnimportant?: boolean | null): Promise<T[]>;
export function get<T = any>(key: string, id: Id, isUnimportant?: boolean | null): Promise<T>;
export function get(key: string, id?: Id | null | false, isUnimportant?: boolean | null): Promise<unknown> {
  const store = choose(isUnimportant);
  if (isEvery(id)) {
    return store
      .inTurn(async () => store.read(await store.places(store.place(key))))
      .then(
        found => found.flatMap(({entry}) => (isAlive(entry) ? [entry.data] : [])),
        error => Promise.reject(String(error?.message ?? error)),
      );
  }
  return store.inTurn(async () => {
    const [found] = await store.read([store.place(key, id)]);
    if (!found || !isAlive(found.entry)) throw new Error(`Nothing is kept under ${key} ${id}`);
    return found.entry.data;
  });
}

/** Without an id removes every record under the key. */
export function remove(key: string, id?: Id | null | false, isUnimportant?: boolean | null) {
  const store = choose(isUnimportant);
  const places = async () => (isEvery(id) ? store.places(store.place(key)) : [store.place(key, id)]);
  store.inTurn(async () => store.drop(await places())).catch(() => {});
}

export function clearAll(isUnimportant?: boolean | null) {
  const store = choose(isUnimportant);
  store.inTurn(() => store.empty()).catch(() => {});
}
