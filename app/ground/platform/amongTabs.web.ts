/**
 * Does this work while no other tab does work of this name, and waits for its turn until `signal` ends. Only pages at a secure
 * address have such locks; without them nobody waits.
 */
export const aloneAmongTabs = async <T>(name: string, signal: AbortSignal, work: () => Promise<T>): Promise<T> =>
  navigator.locks ? await navigator.locks.request(name, {signal}, work) : await work();
