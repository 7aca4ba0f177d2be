type Connection = {saveData?: boolean};

/**
 * Has the browser keep the app, so that it opens without a network. Browsers do so only for pages that came over TLS or from this
 * computer. While the app is being developed, an earlier version would stand in the way.
 */
export function keepApp(language: string) {
  const {connection} = navigator as {connection?: Connection};
  if (__DEV__ || connection?.saveData) return;
  void navigator.serviceWorker?.register(`/worker.js?${language}`).catch(() => {});
}

/** Settles when the browser has kept it, and anything of it comes without the line. Some browsers never do. */
export const appKept = async () => void (await (navigator.serviceWorker?.ready ?? new Promise(() => {})));
