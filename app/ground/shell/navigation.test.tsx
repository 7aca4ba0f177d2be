/*
 * Mounts a real React Navigation stack in the test document and drives it through `gotoCheck`,
 * `getNavigation()` and the router. Before each test a, b and c are opened over Home, so that the
 * tests start from the same four pages. `Screen` keeps the props that the navigator gave each
 * page, and the tests hand these back to `closePage` and `replacePage`. What counts is the order
 * of the route names that `shown` reads from the container.
 */
import {
  createNavigationContainerRef,
  createNavigatorFactory,
  NavigationContainer,
  StackRouter,
  useNavigationBuilder,
} from '@react-navigation/native';
import {act, type ReactNode} from 'react';
import {createRoot} from 'react-dom/client';
import {beforeEach, expect, test, vi} from 'vitest';
import {addPages, named} from '../../testing/pages.ts';
import {AccessType, initTabPages} from './pages.ts';
import {getNavigation, type Page} from './navigation.ts';
import {gotoCheck} from './powers.ts';
import {router} from './router.ts';

// React warns about updates inside `act` unless this flag is set.
vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);

/** A stack without looks; every page of it is drawn. */
const Stack = createNavigatorFactory(function PlainStack(props: {children: ReactNode}) {
  const {state, descriptors, NavigationContent} = useNavigationBuilder(StackRouter, props);
  return <NavigationContent>{state.routes.map(({key}) => descriptors[key]?.render())}</NavigationContent>;
})();

const container = createNavigationContainerRef();
/** What each open page was given by the navigator. */
const pages: Record<string, Page> = {};
/**
 * An entry stays after its page has closed, so a test can still act for a page that is gone.
 */
function Screen(page: any) {
  pages[page.route.name] = page;
  return null;
}
const names = ['a', 'b', 'c', 'd'];
const shown = () => {
  const {routes = []} = container.getRootState() ?? {};
  return routes.map(({name}) => name).join(' ');
};

beforeEach(async () => {
  vi.useFakeTimers();
  initTabPages({排盘: {icon: 'pan'}});
  addPages(Object.fromEntries(names.map(name => [name, {screen: Screen, access: AccessType.ANON}])));
  const root = createRoot(document.createElement('div'));
  await act(async () =>
    root.render(
      <NavigationContainer ref={container}>
        <Stack.Navigator>
          {['Home', ...names].map(name => (
            <Stack.Screen key={name} name={name} component={Screen} />
          ))}
        </Stack.Navigator>
      </NavigationContainer>,
    ),
  );
  router.setAppNavigation(container);
  // Each opening is awaited, so that the next page lands on top of it.
  for (const name of ['a', 'b', 'c']) await act(() => gotoCheck(named(name), undefined, {from: name} as never));
  expect(shown()).toBe('Home a b c');
  // Vitest runs a function that `beforeEach` returns after the test.
  return async () => {
    await act(async () => root.unmount());
    vi.useRealTimers();
  };
});

test('a page that closes late takes no other along', async () => {
  // The second close and the replacement come from a page whose key is no longer among the routes,
  // so `change` returns before it dispatches anything. Otherwise c, now on top, could go in its
  // place.
  const {b} = pages;
  expect(getNavigation().getPageData(b)).toEqual({from: 'b'});
  await act(async () => getNavigation().closePage(b));
  expect(shown()).toBe('Home a c');
  await act(async () => getNavigation().closePage(b));
  await act(async () => getNavigation().replacePage(named('d'), undefined, b));
  expect(shown()).toBe('Home a c');
});

test('a page is replaced where it stands', async () => {
  await act(async () => getNavigation().replacePage(named('d'), {id: 1}, pages.a));
  expect(shown()).toBe('Home d b c');
  expect(getNavigation().getPageData(pages.d)).toEqual({id: 1});
});

// A page below the top drops those above it, the top page stays, d is opened because it isn't
// there yet, and an unknown name changes nothing.
test.each([
  ['a', 'Home a'],
  ['c', 'Home a b c'],
  ['d', 'Home a b c d'],
  ['nothing', 'Home a b c'],
])('back to the page %s', async (name, expected) => {
  await act(async () => router.popTo(name));
  expect(shown()).toBe(expected);
});

test('several steps back at once, and never past the first page', async () => {
  await act(async () => router.goBack(2));
  expect([shown(), router.getRouteName()]).toEqual(['Home a', 'a']);
  await act(async () => router.replace(named('d')));
  expect(shown()).toBe('Home d');
  await act(async () => router.goBack(5));
  expect([shown(), router.isRootRoute()]).toEqual(['Home', true]);
});
