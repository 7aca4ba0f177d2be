import {emitter, ListenerManager, type Subscription} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';

/** The login page has to leave first. */
const PAUSE = 300;

/** Waits for the login that the user was last sent to. */
let waiting: Subscription | undefined;

/** Sends the user to the login page and goes on after a successful login, once. A later wish replaces an earlier one. */
export function afterLogin(open: () => void) {
  waiting?.remove();
  waiting = emitter.addListener(ListenerManager.NAME.login, isLogged => {
    if (!isLogged) return;
    waiting?.remove();
    setTimeout(open, PAUSE);
  });
  currentLogin.toLoginPage();
}

/** The user is back without a login: what they wanted then must not pop up at some later one. */
export function backFromLogin() {
  if (!currentLogin.isLogged() && !currentLogin.isLogging()) waiting?.remove();
}
