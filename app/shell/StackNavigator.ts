import {getStackPages, initStackPages, type StackPage} from './pages.ts';

/** How modules of their own add their pages to the app's. */
export const StackNavigator = {
  addPageConfig(pages?: Record<string, StackPage>) {
    if (pages) initStackPages(pages);
  },

  isStackPage: (name: string) => Object.hasOwn(getStackPages(), name),
};

/** The router needs no start of its own; modules call this all the same. */
export const initRouter = () => true;
