/** Null takes an entry out. */
type Entries = [string, unknown][];
export type Change = {name: string; entries: Entries};

const maps = new Map<string, SharedMap<any>>();
let tell: (change: Change) => void = () => {};

/**
 * A few plain values that all processes of the service know: a value that one of them sets reaches the others a moment later. A
 * single process keeps them to itself. Beyond `most` values the oldest are forgotten.
 */
export class SharedMap<Value> {
  private readonly name: string;
  private readonly most: number;
  private readonly values = new Map<string, Value>();

  constructor(name: string, most = Infinity) {
    this.name = name;
    this.most = most;
    maps.set(name, this);
  }

  get = (key: string) => this.values.get(key);
  entries = (): Entries => [...this.values];

  set(key: string, value: Value | null) {
    this.hear([[key, value]]);
    tell({name: this.name, entries: [[key, value]]});
  }

  hear(entries: [string, Value | null][]) {
    for (const [key, value] of entries) {
      if (value === null) this.values.delete(key);
      else this.values.set(key, value);
    }
    for (const oldest of this.values.keys()) {
      if (this.values.size <= this.most) break;
      this.values.delete(oldest);
    }
  }
}

/** How the others are told. */
export const shareMaps = (given: typeof tell) => void (tell = given);
export const hearOf = ({name, entries}: Change) => maps.get(name)?.hear(entries as [string, unknown][]);
/** All values, for a process that has only just begun. */
export const allShared = (): Change[] => [...maps].map(([name, map]) => ({name, entries: map.entries()}));
