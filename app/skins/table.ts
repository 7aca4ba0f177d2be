/** A table of style groups; a group whose sizes depend on the window is a function. */
export type Source = Record<string, object | (() => object)>;
export type Resolved<T> = {[Key in keyof T]: T[Key] extends () => infer Group ? Group : T[Key]};

type Entries = Record<string, unknown>;

const isRecord = (value: unknown): value is Entries =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Shares nothing with its argument. */
export function copied<T>(value: T): T {
  if (Array.isArray(value)) return value.map(copied) as T;
  return isRecord(value) ? merged(value, {}) : value;
}

/** A deep copy of `base` with `over` laid on top, field by field; lists are taken whole. */
export function merged<T>(base: T, over: unknown): T {
  if (over === undefined) return copied(base);
  if (!isRecord(base) || !isRecord(over)) return copied(over) as T;
  const both: Entries = {};
  for (const key in {...base, ...over}) both[key] = merged(base[key], over[key]);
  return both as T;
}

/** Takes out the entries that a theme doesn't have. */
function pruned<T>(group: T): T {
  if (!isRecord(group)) return group;
  for (const key in group) {
    if (group[key] === undefined || group[key] === null) delete group[key];
    else pruned(group[key]);
  }
  return group;
}

/**
 * A table whose groups are made when they are first read, and kept: a start pays for the few that its screen shows.
 * Given a table, adds to it; a group of the same name gives way.
 */
export function lazyTable<T extends object>(keys: Iterable<string>, make: (key: string) => unknown, table = {} as T) {
  for (const key of keys) {
    let group: unknown;
    Object.defineProperty(table, key, {
      enumerable: true,
      configurable: true,
      get: () => (group ??= make(key)),
      // Also called for objects that only inherit the table: what is set on them stays with them.
      set(value) {
        Object.defineProperty(this, key, {value, enumerable: true, configurable: true, writable: true});
      },
    });
  }
  return table;
}

/** The source's groups with the layers of a theme over them. */
export function themed<T extends object>(source: Source, layers: readonly object[] = [], table?: T): T {
  const changes = layers as readonly Record<string, object | null | undefined>[];
  const held = Object.keys(source).filter(key => !changes.some(layer => layer[key] === null));
  const make = (key: string) => {
    const group = source[key];
    return pruned(
      changes.reduce<object>(
        (made, layer) => merged(made, layer[key]),
        copied(typeof group === 'function' ? group() : group),
      ),
    );
  };
  return lazyTable(held, make, table);
}
