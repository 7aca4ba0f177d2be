import {ListenerManager} from '../shell/ListenerManager.ts';
import {currentLogin} from '../shell/login.ts';

const {login} = ListenerManager.NAME;
/** The login page has to leave first. */
const PAUSE = 300;

let waiting: {open(): void} | undefined;

/** Sends the user to the login page and goes on after a successful login, once. A later wish replaces an earlier one. */
export function afterLogin(open: () => void) {
  forget();
  waiting = {open};
  ListenerManager.addListener(login, entered, waiting);
  currentLogin.toLoginPage();
}

function entered(isLogged: boolean) {
  if (!isLogged || !waiting) return;
  setTimeout(waiting.open, PAUSE);
  forget();
}

function forget() {
  if (waiting) ListenerManager.remove(login, waiting);
  waiting = undefined;
}

/** The user is back without a login: what they wanted then must not pop up at some later one. */
export function backFromLogin() {
  if (!currentLogin.isLogged() && !currentLogin.isLogging()) forget();
}
