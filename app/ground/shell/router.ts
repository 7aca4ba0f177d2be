import type {CommonNavigationAction, StackActionType} from '@react-navigation/native';
import {Keyboard, Platform} from 'react-native';
import {exitApp} from '../platform/app.ts';
import {onBackKey} from '../platform/backKey';
import {Log} from './baseLog.ts';
import {loggedIn} from './loggedIn.ts';
import {currentLogin} from './login.ts';
import {AccessType, getStackPages, isTabPage, type PageData, type PageName} from './pages.ts';
import {type Container, container, setContainer, stack, topPage} from './stack.ts';
import {Toast} from './Toast.ts';

export {navigationReady} from './stack.ts';

type Params = Record<string, unknown>;

/** A second tap on a row must not open its page twice. */
const REENTRY = 500;
const EXIT_WINDOW = 2000;

let isNavigating = false;
let goBackTimes = 0;

/** Opens pages by name on the main stack, where need be after a login. */
export const router = {
  setAppNavigation(navigation: Container) {
    isNavigating = false;
    setContainer(navigation);
  },

  navigate<Name extends PageName>(name: Name, ...[pageData]: PageData<Name>) {
    whenAllowed(name, () => open(name, {pageData}, false));
  },

  push<Name extends PageName>(name: Name, ...[pageData]: PageData<Name>) {
    if (enter()) whenAllowed(name, () => open(name, {pageData}, true));
  },

  replace<Name extends PageName>(name: Name, ...[pageData]: PageData<Name>) {
    if (isTabPage(name) || !enter()) return;
    whenAllowed(name, () => {
      // The tabs stay below everything: where only they are left, the page comes over them.
      if (router.isRootRoute()) open(name, {pageData}, true);
      else dispatch({type: 'REPLACE', payload: {name, params: {pageData}}});
    });
  },

  /** Puts a page in the place of the one with this key, wherever that lies. */
  replaceAt(source: string, name: string, pageData?: unknown) {
    whenAllowed(name, () =>
      dispatch({type: 'REPLACE', payload: {name, params: {pageData}}, source, target: stack()?.key}),
    );
  },

  /** From the page on top, or from the one with the key `source`. */
  pop(count = 1, source?: string) {
    if (!source || topPage()?.key === source) Keyboard.dismiss();
    if (container?.canGoBack())
      dispatch({type: 'POP', payload: {count}, ...(source && {source, target: stack()?.key})});
  },

  /** Back to the nearest page of this name, or on to it where there is none. A page of this name on top stays. */
  popTo(name = 'index') {
    const routes = stack()?.routes ?? [];
    const above = routes.length - 1 - routes.findLastIndex(route => route.name === name);
    Keyboard.dismiss();
    if (above > 0 && above < routes.length) router.pop(above);
    else if (above) whenAllowed(name, () => open(name, undefined, false));
  },

  popToTop() {
    Keyboard.dismiss();
    if (container?.canGoBack()) dispatch({type: 'POP_TO_TOP'});
  },

  goBack(count = 1) {
    if (count < 1) return Log.warn(`退回路由数量为${count}`);
    if (count > 1) return router.pop(count);
    Keyboard.dismiss();
    router._goBack();
  },

  /** One step back; on Android the first page asks for a second press before the app ends. */
  _goBack() {
    if (!router.isRootRoute() || Platform.OS !== 'android') {
      if (container?.canGoBack()) container.goBack();
    } else if (goBackTimes >= 1) {
      goBackTimes = 0;
      router.exitApp();
    } else {
      Toast.show('再按一次退出应用');
      goBackTimes = 1;
      setTimeout(() => (goBackTimes = 0), EXIT_WINDOW);
    }
  },

  exitApp() {
    exitApp();
  },

  /** The route to open for this page now: itself, the login page, or '' when there is no such page. */
  checkAuthentication(name: string) {
    if (isTabPage(name)) return name;
    const page = getStackPages()[name];
    if (!page) return '';
    const isOpenToGuests = [page.access ?? AccessType.AUTHC].flat().every(needed => needed === AccessType.ANON);
    return isOpenToGuests || currentLogin.isLogged() ? name : 'loginPage';
  },

  getRouteName: () => router.getCurrentRoute()?.name,
  isRootRoute: () => !stack()?.index,
  getCurrentRoute: topPage,
};

/**
 * The navigator answers the phone's back key first. Only a press on the first page is left for this listener, which comes later.
 */
export function watchBackKey() {
  if (Platform.OS !== 'android') return;
  onBackKey(() => {
    router._goBack();
    return true;
  });
}

/** Written out: the navigator's own makers of actions would bring its code into the first screen's. */
const dispatch = (action: CommonNavigationAction | StackActionType) => container?.dispatch(action);

function whenAllowed(name: string, go: () => void) {
  const route = router.checkAuthentication(name);
  if (route === name) go();
  else if (route) void loggedIn(undefined, true).then(isLogged => isLogged && go());
}

function enter() {
  if (isNavigating) return false;
  isNavigating = true;
  setTimeout(() => (isNavigating = false), REENTRY);
  Keyboard.dismiss();
  return true;
}

/** Opens a page without any check. Unknown names open nothing. */
export function open(name: string, params: Params | undefined, anew: boolean) {
  if (!container?.isReady()) return;
  if (isTabPage(name)) dispatch({type: 'NAVIGATE', payload: {name: 'Home', params: {screen: name, params}, pop: true}});
  else if (!getStackPages()[name]) return;
  else if (anew) dispatch({type: 'PUSH', payload: {name, params}});
  else dispatch({type: 'NAVIGATE', payload: {name, params, pop: true}});
}
