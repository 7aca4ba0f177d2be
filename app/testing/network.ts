import {onTestFinished, vi} from 'vitest';

const reach = globalThis.fetch;

/** Puts something between the phone and the service, until it is taken away or the test ends. */
function between(road: typeof fetch) {
  vi.stubGlobal('fetch', road);
  const open = () => void vi.stubGlobal('fetch', reach);
  onTestFinished(open);
  return open;
}

/** The phone reaches nobody. As the other two here, it answers how to end that. */
export const goOffline = () => between(() => Promise.reject(new TypeError('offline')));

/** The service hears everything, and none of its replies arrives. */
export const loseReplies = () =>
  between(async (...request) => {
    await reach(...request);
    throw new TypeError('offline');
  });

/** Replies wait on their way. `held` counts them. */
export function holdReplies() {
  let held = 0;
  let open = () => {};
  const gate = new Promise<void>(resolve => (open = resolve));
  const end = between(async (...request) => {
    const reply = await reach(...request);
    held++;
    await gate;
    return reply;
  });
  const release = () => {
    end();
    open();
  };
  return Object.assign(release, {held: () => held});
}
