/** Only some browsers tell by what way they are connected. */
type Connection = {type?: string};

export async function connectionNow() {
  const {connection} = navigator as {connection?: Connection};
  return {isConnected: navigator.onLine, isCellular: connection?.type === 'cellular'};
}

export function onConnected(handler: () => void) {
  // The timer that ends the listening may outlive its page.
  const page = window;
  page.addEventListener('online', handler);
  return {remove: () => page.removeEventListener('online', handler)};
}

export function onConnectionChange(handler: (isConnected: boolean) => void) {
  const [found, lost] = [() => handler(true), () => handler(false)];
  window.addEventListener('online', found);
  window.addEventListener('offline', lost);
  return {
    remove() {
      window.removeEventListener('online', found);
      window.removeEventListener('offline', lost);
    },
  };
}
