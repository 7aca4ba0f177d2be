/** Runs a function once after the delay as its owner's own. The delay is the last argument: some callers leave the empty one out. */
export const autoTimeout = <Owner>(
  owner: Owner,
  run: (this: Owner) => void,
  empty?: number | null,
  delay = empty ?? 0,
) => setTimeout(() => run.call(owner), delay);
