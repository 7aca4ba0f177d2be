import type {Look} from './look.ts';

/** What stands there, and the words below it. */
export type Scene = {says: string; art: string};
export type Film = {title: string; look: Look; scenes: readonly Scene[]};

export const scenes = (...given: (Scene | readonly Scene[])[]): Scene[] => given.flat() as Scene[];
