import {get, put, StorageKey} from '../../shell/storage.ts';
import {Collection, dropTable} from './Collection.ts';
import type {Definition} from './define.ts';
import * as definitions from './definitions.ts';
import {sqlite} from './sqlite.ts';
import type {Sqlite} from './driver.ts';

const FILE = 'cache.db';

type Versions = Readonly<Record<string, number>>;

/** The versions on a phone that has never stored them. */
const defaultDBConfig: Versions = Object.fromEntries(Object.values(definitions).map(({name}) => [name, 1]));

/** When a definition changes, raise its collection's version here: phones then start it anew. */
export const DBConfig: Versions = {...defaultDBConfig};

let database: Sqlite | undefined;
let opening: Promise<void> | undefined;
const collections = new Map<string, Collection<any>>();

/** Lists that outlive a restart, such as messages and charts. Each feature has its own collections. */
export const CacheDB = {
  /** To be awaited before the first `collection`. It settles even when the cache can't be opened; the next call tries again. */
  init() {
    opening ??= open().catch(error => {
      console.error('The cache does not open:', error);
      opening = undefined;
    });
    return opening;
  },

  /** One object for each name, made from the definition that came first. */
  collection<D extends Definition>(definition: D): Collection<D> {
    if (!definition?.name?.trim()) throw new Error('Cache and cache.name must be nonempty');
    if (Object.prototype.toString.call(definition.collection) !== '[object Object]')
      throw new Error('cache.collection must be an instance of Object');
    const known = collections.get(definition.name) ?? new Collection(opened(), definition);
    collections.set(definition.name, known);
    return known;
  },

  /** Empties the collection of that name; without one, deletes the whole cache until the next `init`. */
  async clear(definition?: Pick<Definition, 'name'>) {
    if (definition) {
      const known = collections.get(definition.name);
      collections.delete(definition.name);
      return known ? known.drop() : dropTable(opened(), definition.name);
    }
    await opening;
    collections.clear();
    const closing = database;
    database = opening = undefined;
    await closing?.close();
    if (!closing?.isTemporary) await sqlite.remove(FILE);
  },
};

function opened() {
  if (!database) throw new Error('Database is not opened. Please initialize the CacheDB object first');
  return database;
}

async function open() {
  const fresh = await sqlite.open(FILE);
  const stored = await storedVersions();
  for (const [name, version] of Object.entries(DBConfig))
    if (stored[name] && version > stored[name]) await dropTable(fresh, name);
  // If this wasn't the file, the one on the phone is still outdated.
  if (!fresh.isTemporary) put(StorageKey.DBkey, 1, DBConfig);
  database = fresh;
}

async function storedVersions(): Promise<Versions> {
  // A store that can't be read says nothing of what is outdated.
  const [stored = defaultDBConfig] = await get(StorageKey.DBkey).catch(() => [{}]);
  return stored;
}
