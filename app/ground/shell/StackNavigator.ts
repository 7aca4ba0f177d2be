import {getStackPages, initStackPages, initTabPages, isTabPage, type StackPage, type TabPage} from './pages.ts';

/** How modules of their own add their pages to the app's. */
export const StackNavigator = {
  addPageConfig(pages?: Record<string, StackPage>) {
    if (pages) initStackPages(pages);
  },

  isStackPage: (name: string) => Object.hasOwn(getStackPages(), name),
};

export const TabNavigator = {
  addTabConfig(pages?: Record<string, TabPage | undefined>) {
    if (pages) initTabPages(pages);
  },

  isTabPage,
};

/** The router needs no start of its own; modules call this all the same. */
export const initRouter = () => true;
