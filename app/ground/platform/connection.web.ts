/** Only some browsers tell by what way they are connected. */
type Connection = {type?: string};

export async function connectionNow() {
  const {connection} = navigator as {connection?: Connection};
  return {isConnected: navigator.onLine, isCellular: connection?.type === 'cellular'};
}

export function onConnected(handler: () => void) {
  window.addEventListener('online', handler);
  return {remove: () => window.removeEventListener('online', handler)};
}
