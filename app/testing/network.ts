import {onTestFinished, vi} from 'vitest';

const reach = globalThis.fetch;

/** The way to the service is free again. At the end of a test it is so by itself. */
export const goOnline = () => void vi.stubGlobal('fetch', reach);

/** Requests go this way from now on. */
export function reroute(fetch: typeof reach) {
  onTestFinished(goOnline);
  vi.stubGlobal('fetch', fetch);
}

export const goOffline = () => reroute(() => Promise.reject(new TypeError('offline')));

/** The service answers, but something is wrong with it. */
export const breakService = () =>
  reroute(async () => new Response(JSON.stringify({errorCode: 500, errorMessage: '服务器异常，请稍后再试'})));

/** The service hears everything, and none of its replies arrives. */
export const loseReplies = () =>
  reroute(async (...request) => {
    await reach(...request);
    throw new TypeError('offline');
  });

/** Replies wait on their way until the function that this answers is called. */
export function holdReplies() {
  let held = 0;
  let release = () => {};
  const gate = new Promise<void>(resolve => (release = resolve));
  reroute(async (...request) => {
    const reply = await reach(...request);
    held++;
    await gate;
    return reply;
  });
  return Object.assign(release, {held: () => held});
}
