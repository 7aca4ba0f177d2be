import {Log} from '../shell/Log.ts';
import {loggedIn} from '../shell/loggedIn.ts';
import {LoginContext} from './LoginContext.ts';

type Run = (...given: any[]) => any;
type Description = PropertyDescriptor & {initializer?(): Run};

/** Makes a function run only with a logged user: a guest logs in first. Without `wait` a login under way is only spoken of. */
export function withLogin<F extends Run>(run: F, wait = true) {
  return function (this: unknown, ...given: Parameters<F>): ReturnType<F> | undefined {
    if (LoginContext.isLogged()) return run.apply(this, given);
    if (LoginContext.isLogging() && !wait) Log.warn('正在登录…');
    else void loggedIn().then(isLogged => isLogged && run.apply(this, given));
  };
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
