import {webcrypto} from 'node:crypto';
import {IDBFactory} from 'fake-indexeddb';
import {afterAll, vi} from 'vitest';
import {builtinEnvironments} from 'vitest/runtime';
import {WebSocket} from 'ws';

// The test files of a worker share its process: to start one and load jsdom costs more than most tests do. Each file begins here
// with an app that has just been started in a new browser, so nothing passes from one file to the next.
const {Request, URL, WebSocket: ownSocket} = globalThis;
const browser = await builtinEnvironments.jsdom.setup!(globalThis, {});

// The browser's own socket doesn't get on with the events around it.
class Socket extends WebSocket {
  constructor(address: string) {
    super(address);
    // Without a listener this one ends the process, where a phone's is content with `onclose`.
    this.on('error', () => {});
  }
}
Object.assign(globalThis, {WebSocket: Socket, indexedDB: new IDBFactory()});
vi.stubGlobal('crypto', webcrypto);
// The database copies what it keeps, and Node can't copy this browser's files. They never change.
const {structuredClone: copy} = globalThis;
vi.stubGlobal('structuredClone', (value: unknown) => (value instanceof Blob ? value : copy(value)));

// It lays nothing out and has no size, by which texts are scaled.
Object.assign(globalThis, {
  ResizeObserver: class {
    observe() {}
    unobserve() {}
    disconnect() {}
  },
});
// Its user reads what the pages are written in.
Object.defineProperty(navigator, 'languages', {value: ['zh-CN']});
window.matchMedia = () => ({matches: false, addEventListener() {}, removeEventListener() {}}) as never;
for (const [side, value] of Object.entries({clientWidth: 375, clientHeight: 667})) {
  Object.defineProperty(document.documentElement, side, {value});
}

afterAll(async () => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  await browser.teardown(globalThis);
  // React Native notes there that it listens for fingers. In the next browser it has to begin anew.
  Reflect.deleteProperty(globalThis, '__reactResponderSystemActive');
  Object.assign(globalThis, {Request, URL, WebSocket: ownSocket});
});
