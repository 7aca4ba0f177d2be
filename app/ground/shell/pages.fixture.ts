import {initStackPages, type PageName, type StackPage} from './pages.ts';

/** Pages of a test's own, whose names no feature has declared. */
export const addPages = (pages: Record<string, StackPage>) => initStackPages(pages as object);
export const named = (name: string) => name as PageName;
