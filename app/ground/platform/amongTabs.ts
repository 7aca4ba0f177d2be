/** A phone runs the app once. */
export const aloneAmongTabs = <T>(_name: string, _signal: AbortSignal, work: () => Promise<T>) => work();
