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
 * `make` has no answer for names that the table doesn't hold.
 */
export function lazyTable<T extends object>(names: () => Iterable<string>, make: (name: string) => unknown): T {
  const read = (made: Entries, name: string | symbol) => {
    if (typeof name !== 'string') return undefined;
    if (!Object.hasOwn(made, name)) {
      const group = make(name);
      if (group !== undefined) made[name] = group;
    }
    return made[name];
  };
  return new Proxy<Entries>(
    {},
    {
      get: read,
      has: (made, name) => read(made, name) !== undefined,
      ownKeys: made => [...new Set([...names(), ...Object.keys(made)])],
      getOwnPropertyDescriptor(made, name) {
        read(made, name);
        return Reflect.getOwnPropertyDescriptor(made, name);
      },
    },
  ) as T;
}

/** The source's groups with the layers of a theme over them. */
export function themed<T extends object>(source: Source, layers: readonly object[]): T {
  const changes = layers as readonly Record<string, object | null | undefined>[];
  const holds = (name: string) => Object.hasOwn(source, name) && !changes.some(layer => layer[name] === null);
  return lazyTable(
    () => Object.keys(source).filter(holds),
    name => {
      if (!holds(name)) return undefined;
      const group = source[name];
      const usual = copied(typeof group === 'function' ? group() : group);
      return pruned(changes.reduce<object>((made, layer) => merged(made, layer[name]), usual));
    },
  );
}
