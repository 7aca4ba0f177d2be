import {type ComponentType, createContext, createElement, type ReactNode, useContext, useEffect, useState} from 'react';
import {insist} from './insist.ts';

export const AccessType = {ANON: 'anon', AUTHC: 'authc'} as const;
export type AccessType = (typeof AccessType)[keyof typeof AccessType];

/**
 * Every page by its name, with the data that it is opened with. A feature declares its pages in its `index.ts`, and registers them
 * in its `init…()`:
 * ```ts
 * declare module '../../ground/shell/pages.ts' {
 *   interface Pages {
 *     notesPage: {chartId: number};
 *   }
 * }
 * initStackPages({notesPage: {screen: lazyPage(() => import('./NotesPage.tsx'), 'NotesPage')}});
 * ```
 * `void` stands for a page without data, and `| void` makes the data optional. It must be plain data: in the browser it is part of
 * the page's address.
 */
export interface Pages {}
export type PageName = keyof Pages & string;

/** The page data, to be left out where a page needs none. */
export type PageData<Name extends PageName> = undefined extends Pages[Name]
  ? [data?: Pages[Name]]
  : [data: Pages[Name]];

export type StackPage<Data = any> = {
  /** The navigator gives it its `navigation` and `route`. */
  screen: ComponentType<any>;
  /** Who may open it through the router; without it a logged-in user. */
  access?: AccessType | readonly AccessType[];
  /** The query of a deep link that opens this page again, where its page data is too much for an address. */
  link?(pageData: Data | undefined): string | undefined;
  navigationOptions?: {title?: string; headerShown?: boolean; gestureEnabled?: boolean};
  /** Links and adverts may still know it, or what it has taken over, by these. */
  formerNames?: readonly string[];
};

export type TabPage = {
  /** Given later than the rest: the tab bar is there before the code of the pages. */
  page?: ComponentType;
  /** Name of the tab's icon; the selected tab shows its filled form. */
  icon: string;
  isShow?: boolean;
  /** Asked before the tab switches; false keeps the present one. */
  onPress?: () => boolean;
  /** Which unread count the icon carries. */
  badge?: 'news' | 'quiCe' | 'personal';
};

// Without what every object has: names also come from links, and "constructor" is no page.
const stackPages: Record<string, StackPage> = Object.create(null);
const tabPages: Record<string, TabPage> = Object.create(null);

export const getStackPages = () => stackPages;
export const getTabPages = () => tabPages;

/** Later tables replace entries of the same name. The navigator takes the table as it stands when it is first drawn. */
export function initStackPages(pages: {[Name in PageName]?: StackPage<Pages[Name]>}) {
  Object.assign(stackPages, pages);
  for (const page of Object.values(pages)) for (const name of page.formerNames ?? []) stackPages[name] = page;
}

export function initTabPages(pages: Record<string, TabPage | undefined>) {
  for (const [name, page] of Object.entries(pages)) if (page) tabPages[name] = page;
}

export const isStackPage = (name: string) => name in stackPages;
export const isTabPage = (name: string) => Object.hasOwn(tabPages, name);

/** Every page name mapped to its route name. */
export function ergodic(): Record<string, string> {
  return Object.fromEntries([...Object.keys(stackPages), ...Object.keys(tabPages)].map(name => [name, name]));
}

const loads = new WeakMap<ComponentType<any>, () => Promise<unknown>>();

/** The code of a page didn't come. */
export class PageMissing extends Error {
  constructor(cause: unknown) {
    super('The code of a page did not come', {cause});
  }
}

/** What stands there while the code of a page is on its way: `Meanwhile` of the kit gives it. */
export const Waiting = createContext<ReactNode>(undefined);

type Coming<Props extends object> = {page: ComponentType<Props>} | {failure: PageMissing} | undefined;

/**
 * A page whose code is loaded when it is first opened, so that the start doesn't grow with the number of pages. It waits by itself:
 * React's own way, `lazy`, shows for a third of a second that it waits, however soon the code is there.
 */
export function lazyPage<Name extends string, Props extends object>(
  load: () => Promise<Record<Name, ComponentType<Props>>>,
  name: Name,
): ComponentType<Props> {
  let loaded: ComponentType<Props> | undefined;
  const fetch = async () => (loaded = (await insist(load))[name]);
  function Page(props: Props) {
    const [coming, setComing] = useState<Coming<Props>>(loaded && {page: loaded});
    const meanwhile = useContext(Waiting);
    useEffect(() => {
      if (coming) return;
      let isWanted = true;
      const take = (next: Coming<Props>) => isWanted && setComing(next);
      fetch().then(
        page => take({page}),
        cause => take({failure: new PageMissing(cause)}),
      );
      return () => void (isWanted = false);
    }, [coming]);
    if (!coming) return meanwhile;
    if ('failure' in coming) throw coming.failure;
    // Parts that come later within the page have their own sign, or none.
    return createElement(Waiting, {value: undefined}, createElement(coming.page, props));
  }
  loads.set(Page, fetch);
  return Page;
}

/** Fetches the code of a page that will probably be opened next. */
export async function preloadPage(name: string) {
  const page = stackPages[name]?.screen ?? tabPages[name]?.page;
  // When it fails now, the page itself tries again.
  await loads
    .get(page!)?.()
    .catch(() => {});
}
