import type {Sqlite} from './driver.ts';

/** A phone always gives its file. */
export const openInMemory: (() => Promise<Sqlite>) | undefined = undefined;
