/** Only some browsers tell by what way they are connected. */
type Connection = {type?: string};

export async function connectionNow() {
  const {connection} = navigator as {connection?: Connection};
  return {isConnected: navigator.onLine, isCellular: connection?.type === 'cellular'};
}

/** Whoever looks for the service may outlive the page in tests. */
const page = window;

export function onConnected(handler: () => void) {
  page.addEventListener('online', handler);
  return {remove: () => page.removeEventListener('online', handler)};
}

export function onConnectionChange(handler: (isConnected: boolean) => void) {
  const [found, lost] = [() => handler(true), () => handler(false)];
  page.addEventListener('online', found);
  page.addEventListener('offline', lost);
  return {
    remove() {
      page.removeEventListener('online', found);
      page.removeEventListener('offline', lost);
    },
  };
}
