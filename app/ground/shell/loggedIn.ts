import {t} from './I18n.ts';
import {emitter, ListenerManager} from './ListenerManager.ts';
import {currentLogin} from './login.ts';
import {topPage} from './stack.ts';
import {Toast} from './Toast.ts';

/** For so long a login under way has a sign of its own. */
const SIGN = 5000;

/** The wish of a user who turned out to be a guest. */
let wish: {reason: string; opensPage: boolean; end(goOn: boolean): void} | undefined;

const isLoginPageOpen = () => topPage()?.name === 'loginPage';

function endWish(goOn: boolean) {
  wish?.end(goOn);
  wish = undefined;
}

/**
 * Answers whether a user is logged in, and asks a guest to log in first: `if (!(await loggedIn('登录后关注此盘'))) return;`. The guest
 * reads the reason on the login page. The answer comes when they have logged in, or have left that page as a guest. Only the latest
 * wish is carried out.
 *
 * Most code needs no call of its own: a page waits behind its `access` or its power entry (`needsLoginFor`), and a request behind
 * the action that it asks (`ask(…, {busy: true, reason: '登录后保存此盘'})`). Without a network a page opens for the user whose login
 * the phone keeps (`opensPage`), and shows what they have read there.
 */
export async function loggedIn(reason = '登录后继续', opensPage = false) {
  if (currentLogin.isLogged()) return true;
  // A request that still wants a user there was not pressed, and must not take the place of the wish.
  if (isLoginPageOpen()) return false;
  const place = topPage()?.key;
  endWish(false);
  const ended = new Promise<boolean>(resolve => (wish = {reason, opensPage, end: resolve}));
  void leadToLogin();
  // A user who has gone on to another page wants something else by now.
  return (await ended) && topPage()?.key === place;
}

async function leadToLogin() {
  const own = wish;
  const word = setTimeout(() => Toast.show(t('public.loginCheck.waitLogin')), SIGN);
  const isSettled = await currentLogin.settled();
  clearTimeout(word);
  if (wish !== own) return;
  if (currentLogin.isLogged()) endWish(true);
  else if (isSettled) currentLogin.toLoginPage();
  // The phone keeps a login that comes back with the service, and then acts go on.
  else if (own?.opensPage) endWish(true);
}

/** Why the login page is open. */
export const loginReason = () => wish?.reason;

/** Carries out the wish where it was pressed, and not while the login page still lies over that. */
export const loginPageLeft = () => endWish(currentLogin.isLogged());

emitter.addListener(ListenerManager.NAME.login, isLogged => {
  if (isLogged && !isLoginPageOpen()) endWish(true);
});
