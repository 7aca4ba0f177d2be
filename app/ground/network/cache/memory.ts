import type {Sqlite} from './sqlite.ts';

/** A phone always gives its file. */
export const openInMemory: (() => Promise<Sqlite>) | undefined = undefined;
