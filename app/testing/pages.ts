import {beforeEach, vi} from 'vitest';
import {initNavigation} from '../ground/shell/navigation.ts';
import {initStackPages, type PageName, type StackPage} from '../ground/shell/pages.ts';
import {router} from '../ground/shell/router.ts';

/** The pages that were opened, with their data, and 'back' for each that was left. */
const opened: [name: string, data?: any][] = [];
const open = (name: string, data?: unknown) => void opened.push(data === undefined ? [name] : [name, data]);

/** Takes the navigator's place: keeps what the app opens, and draws nothing of it. */
const navigator = {
  isReady: () => true,
  isFocused: () => true,
  setOptions: () => {},
  getState: () => ({key: 'stack', type: 'stack', index: 1, routes: [{key: 'Home', name: 'Home'}, top]}),
  getRootState: () => navigator.getState(),
  canGoBack: () => true,
  goBack: () => open('back'),
  addListener: () => () => {},
  setParams: vi.fn<(params: {pageData?: any}) => void>(),
  dispatch({payload: {name, params}}: {payload: {name?: string; params?: any}}) {
    if (name === undefined) open('back');
    else if (params?.screen) open(params.screen, params.params?.pageData);
    else open(name, params?.pageData);
  },
};

let top = {key: 'page', name: 'page', params: {}};

/** The props that the navigator gives to the screen of the page on top. Another `key` is another page. */
export function pageOnTop(name = 'page', pageData?: unknown, key = 'page') {
  top = {key, name, params: {pageData}};
  return {navigation: navigator, route: top};
}

/** The list of what the app opens. It is empty when a test begins. */
export function watchPages() {
  beforeEach(() => {
    router.setAppNavigation(navigator as never);
    opened.length = 0;
  });
  // A page may belong to a feature that the test has no need of.
  initNavigation({gotoPage: open});
  return opened;
}

/** Pages of a test's own, whose names no feature has declared. */
export const addPages = (pages: Record<string, StackPage>) => initStackPages(pages as object);
export const named = (name: string) => name as PageName;
