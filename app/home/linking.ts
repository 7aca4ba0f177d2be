import type {LinkingOptions, NavigationState, ParamListBase, PartialState} from '@react-navigation/native';
import {linkTo} from '../links/index.ts';
import {getStackPages, getTabPages} from '../shell/pages.ts';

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
  getStateFromPath: () => ({routes: [{name: 'Home'}]}),
  getPathFromState: state => `/${query(top(state))}`,
};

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
