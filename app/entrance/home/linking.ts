import type {LinkingOptions, NavigationState, ParamListBase, PartialState} from '@react-navigation/native';
import {openPages, ownAddresses} from '../../ground/platform/links';
import {handleUrl, isOpenToLinks, linkTo, namedPage} from '../links/index.ts';
import {getStackPages, getTabPages, isTabPage} from '../../ground/shell/pages.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {type Check, getGotoPowerConfig, powers} from '../../ground/shell/powers.ts';
import {router} from '../../ground/shell/router.ts';

type Route = {name: string; params?: object; state?: State};
type State = NavigationState | PartialState<NavigationState>;

/** Longer page data isn't worth an address: such a page is opened again by its own link, or not at all. */
const LONGEST = 800;

/**
 * In the browser every page has an address, in the form of the app's deep links: back and forward work, and after a reload
 * the launch link opens the same page again, behind the same checks as any link from outside.
 */
export const linking: LinkingOptions<ParamListBase> = {
  prefixes: [],
  getStateFromPath: stateAt,
  getPathFromState: state => `/${query(top(state))}`,
};

/** What the browser's own buttons lead to. Pages behind a check are left out. */
function stateAt(address: string): PartialState<NavigationState> {
  // The first screen has chosen the tab, and the launch link is followed when the user has agreed to the terms.
  if (!router.getCurrentRoute()) return {routes: [{name: 'Home'}, ...pagesBefore()]};
  const {name = '', pageData} = chartAt(address) ?? namedPage(address) ?? {};
  if (!name) return {routes: [{name: 'Home'}]};
  if (isTabPage(name)) return {routes: [{name: 'Home', state: {routes: [{name}]}}]};
  const isFree = router.checkAuthentication(name) === name && checksOf(name).every(isPassed);
  return {routes: [{name: 'Home'}, ...(isFree ? [{name, params: {pageData}}] : [])]};
}

type Before = {address: string; pages: {name: string; params?: {pageData?: unknown}}[]};

/** Remembers what lies over the tabs. */
export function keepPages(state: State | undefined) {
  if (!state) return;
  const pages = (state.routes.slice(1) as Route[]).map(route => ({name: route.name, params: asLinked(route)}));
  openPages.write({address: `/${query(top(state))}`, pages} satisfies Before);
}

/** What lay below the page that was reloaded: whatever leads back from it finds that there. The launch link opens the page itself. */
function pagesBefore() {
  const {address, pages} = (openPages.read() ?? {}) as Partial<Before>;
  if (!pages || !ownAddresses()[0]?.endsWith(address!)) return [];
  const below = address!.includes('?') ? pages.slice(0, -1) : pages;
  const isFree = (name: string) => router.checkAuthentication(name) === name || currentLogin.isLogging();
  return below.filter(({name, params}) => isFree(name) && isOpenToLinks(name, params?.pageData));
}

const checksOf = (name: string) => Object.values(getGotoPowerConfig()[name]?.checks ?? {});

/** All others ask about the page's data. */
const isPassed = ({checkPower}: Check) => checkPower === powers.login.checkPower && currentLogin.isLogged();

/** Charts have short links of their own; their page finds the rest by the id. */
function chartAt(address: string) {
  const {type, id, key: shareKey} = handleUrl(address);
  return Number(type) === 1 ? {name: 'publicResultPage', pageData: {paipan: {id: Number(id), shareKey}}} : undefined;
}

/** The data with which a page opens from its own link: without what somebody had fetched for it. */
export function asLinked({name, params}: Route) {
  const link = getStackPages()[name]?.link?.((params as {pageData?: unknown} | undefined)?.pageData);
  if (!link) return params;
  return {pageData: (chartAt(`?${link}`) ?? namedPage(`?${link}`))?.pageData};
}

function top(state: State): Route {
  const route = state.routes[state.index ?? state.routes.length - 1] as Route;
  return route.state ? top(route.state) : route;
}

function query({name, params}: Route) {
  if (name === 'Home' || name === Object.keys(getTabPages())[0]) return '';
  const {pageData} = (params ?? {}) as {pageData?: unknown};
  const own = getStackPages()[name]?.link?.(pageData);
  const link = own ?? (isPlain(pageData) ? linkTo(name, pageData) : '');
  return link && link.length <= LONGEST ? `?${link}` : '';
}

const isPlain = (data: unknown) =>
  data === undefined ||
  (typeof data === 'object' && Object.values(data ?? {}).every(value => typeof value !== 'function'));
