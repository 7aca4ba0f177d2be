import type {StackPage} from '../../shell/pages.ts';

/** The kit's own pages. They are for logged-in users, as all pages without `access`. */
export const StackPages: Record<string, StackPage> = {};
