/** Told when something that was pressed needed code that didn't come, and nobody else has said so. */
export function onMissingCode(handler: () => void) {
  window.addEventListener('unhandledrejection', event => {
    if (event.reason?.name !== 'AsyncRequireError') return;
    event.preventDefault();
    handler();
  });
}
