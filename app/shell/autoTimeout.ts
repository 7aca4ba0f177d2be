/** Runs a function once after the delay as its owner's own. */
export const autoTimeout = <Owner>(owner: Owner, run: (this: Owner) => void, _unused?: unknown, delay = 0) =>
  setTimeout(() => run.call(owner), delay);
