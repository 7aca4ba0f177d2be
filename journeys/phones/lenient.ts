/** Answers what is asked of it as given, and takes every other call without doing anything. */
export const lenient = <Known extends object>(known: Known): Known =>
  new Proxy(known, {
    get(target, name) {
      if (name in target) return Reflect.get(target, name);
      // Nobody may take it for a promise, or for a class.
      return typeof name === 'symbol' || name === 'then' || /^[A-Z]/.test(name) ? undefined : () => undefined;
    },
  });
