/** Told each time the browser finds a connection. */
export function onConnected(handler: () => void) {
  window.addEventListener('online', handler);
  return {remove: () => window.removeEventListener('online', handler)};
}
