/*
 * Puts functions behind a login. A guarded call runs at once for a logged user, opens the login
 * page when no login is under way, and otherwise waits or logs a warning. The call that opened the
 * login page is not repeated afterwards. `requireLogin` gives class members the same wrapper by
 * way of `guard`.
 */
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {Log} from '../../ground/shell/Log.ts';
import {router} from '../../ground/shell/router.ts';
import {LoginContext, LoginEvent} from './LoginContext.ts';

type Run = (...given: any[]) => any;
type Description = PropertyDescriptor & {initializer?(): Run};

const STEP = 500;
const PATIENCE = 3000;
const LOGGING = '正在登录中...';

/** Makes a function run only with a logged user. While a login is under way it waits for it, or says so. */
export function withLogin<F extends Run>(run: F, wait = true) {
  return function (this: unknown, ...given: Parameters<F>): ReturnType<F> | undefined {
    // Only this branch hands back a result: a call that waits returns `undefined` at once, and
    // what `run` gives later is dropped.
    if (LoginContext.isLogged()) return run.apply(this, given);
    if (!LoginContext.isLogging()) router.navigate('loginPage');
    else if (wait) afterLogin(() => run.apply(this, given));
    else Log.warn(LOGGING);
  };
}

/**
 * Looks at each login event and every 500 ms besides. A login that is there at 1200 ms without an
 * event runs at the 1500 ms tick; with none after about 3000 ms, a warning is logged.
 */
function afterLogin(run: () => void) {
  const until = Date.now() + PATIENCE;
  const look = () => {
    if (!LoginContext.isLogged() && Date.now() < until) return;
    // Both triggers stop before `run`, so one waiting call can't run twice.
    clearInterval(timer);
    subscription.remove();
    if (LoginContext.isLogged()) run();
    else Log.warn(LOGGING);
  };
  const timer = setInterval(look, STEP);
  const subscription = emitter.addListener(LoginEvent.LOGIN, look);
}

/** `withLogin` as a decorator: bare, or as `requireLogin(false)` for one that doesn't wait. */
export function requireLogin(wait: boolean): (...member: unknown[]) => any;
export function requireLogin(...member: unknown[]): any;
export function requireLogin(...given: unknown[]) {
  const [wait] = given;
  return given.length === 1 && typeof wait === 'boolean'
    ? (...member: unknown[]) => guard(member[2] as Description, wait)
    : guard(given[2] as Description, true);
}

/**
 * Legacy decorators describe a method by `value` and a class field by `initializer`. The field's
 * function exists only per instance, so it is wrapped when the initializer runs. A getter has
 * neither and goes back unchanged.
 */
function guard(description: Description | undefined, wait: boolean) {
  const {value, initializer} = description ?? {};
  if (typeof value === 'function') return {...description, value: withLogin(value, wait)};
  if (!initializer) return description;
  return {
    ...description,
    initializer(this: unknown) {
      return withLogin(initializer.call(this), wait);
    },
  };
}
