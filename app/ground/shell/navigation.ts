import {isTabPage, type PageName, type Pages} from './pages.ts';
import {open} from './router.ts';

/** What a page gives of itself: its own navigation and route, as the navigator hands them to every screen. */
export type Page = {
  navigation: {
    getState(): {key: string; type: string; routes: readonly {key: string}[]};
    dispatch(action: object): void;
  };
  route: {key: string; params?: object};
};

/**
 * Changes the stack at this page's place. While the page waited for something, another one may have been opened over it; and a
 * page that the user has left must not take another along.
 */
function change({navigation, route}: Page, type: 'POP' | 'REPLACE', payload: object) {
  const stack = navigation.getState();
  const place = stack.routes.findIndex(({key}) => key === route.key);
  if (place < 0) return;
  // Tabs, and the first page of a stack within a page, go with what they stand in.
  const goesAlone = type === 'REPLACE' || (stack.type === 'stack' && place > 0);
  navigation.dispatch({type, payload, ...(goesAlone && {source: route.key, target: stack.key})});
}

const navigation = {
  /** Opens a page without any check. */
  gotoPage(name: string, pageData?: unknown, _page?: Page) {
    open(name, {pageData}, !isTabPage(name));
  },
  getPageData: <T>(page: Page) => (page.route.params as {pageData?: T} | undefined)?.pageData,
  closePage: (page: Page) => change(page, 'POP', {count: 1}),
  replacePage: <Name extends PageName>(name: Name, pageData: Pages[Name], page: Page) =>
    change(page, 'REPLACE', {name, params: {pageData}}),
};

export const getNavigation = () => navigation;
export const initNavigation = (operations: Partial<typeof navigation>) => void Object.assign(navigation, operations);
