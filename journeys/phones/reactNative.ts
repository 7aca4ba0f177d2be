/*
 * Builds the table of native modules that React Native's JavaScript looks up on a phone, with
 * working storage and sockets where the app depends on the answers, and fixed values elsewhere.
 * Answers go back through callbacks and promises, or as events through `emit`. Each module is
 * wrapped by `lenient` at the end, so a method that isn't listed does nothing instead of failing.
 * `stored` is the caller's own map, changed in place, and the returned `close` ends the sockets
 * that were opened.
 */
import {lenient} from './lenient.ts';
import {networking} from './networking.ts';
import {INSETS, SIZE} from './Screen.ts';

type Phone = {
  isIOS: boolean;
  /** What the app has stored on an earlier run. */
  stored: Map<string, string>;
  emit(event: string, ...payload: unknown[]): void;
  /** Tells where an address of the service leads to. */
  address(asked: string): string;
};

const constants = <Values extends object>(values: Values, more = {}) => ({getConstants: () => values, ...more});

/** React Native's own modules, and those of packages that are made like them. Phones don't have any others either. */
export function reactNativeModules({isIOS, stored, emit, address}: Phone) {
  const window = {...SIZE, scale: 3, fontScale: 1};
  const sockets = new Map<number, WebSocket>();
  const modules: Record<string, object> = {
    PlatformConstants: constants({
      Version: 35,
      osVersion: '18.0',
      interfaceIdiom: 'phone',
      reactNativeVersion: {major: 0, minor: 88, patch: 0},
    }),
    DeviceInfo: constants({Dimensions: {window, screen: window}, isEdgeToEdge: true}),
    SourceCode: constants({scriptURL: 'file:///main.jsbundle'}),
    AppState: constants(
      {initialAppState: 'active'},
      {getCurrentAppState: (tell: Function) => tell({app_state: 'active'})},
    ),
    StatusBarManager: constants({HEIGHT: INSETS.top}),
    I18nManager: constants({isRTL: false}),
    UIManager: constants({}, {getConstantsForViewManager: () => ({})}),
    BlobModule: constants({BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: null}),
    ImageLoader: {getSize: async () => [100, 100], prefetchImage: async () => true},
    RNCSafeAreaContext: constants({initialWindowMetrics: {insets: INSETS, frame: {x: 0, y: 0, ...SIZE}}}),
    RNCAsyncStorage: {
      // The answer holds a pair for each name asked, in the same order, with null for one that was
      // never stored. An empty string stays an empty string, because `??` replaces only what is
      // missing.
      multiGet: (names: string[], answer: Function) =>
        answer(
          null,
          names.map(name => [name, stored.get(name) ?? null]),
        ),
      multiSet(pairs: [string, string][], answer: Function) {
        for (const [name, value] of pairs) stored.set(name, value);
        answer(null);
      },
      multiRemove(names: string[], answer: Function) {
        for (const name of names) stored.delete(name);
        answer(null);
      },
      getAllKeys: (answer: Function) => answer(null, [...stored.keys()]),
    },
    NativeMicrotasksCxx: {queueMicrotask},
    NativeDOMCxx: {linkRootNode: () => ({})},
    NativePerformanceCxx: {now: () => performance.now(), getSupportedPerformanceEntryTypes: () => []},
    // Everything has moved as soon as it begins to.
    [isIOS ? 'NativeAnimatedTurboModule' : 'NativeAnimatedModule']: {
      // The end is told in a later turn, after the call that starts the animation has returned. An
      // animation without a `toValue` ends at 0.
      startAnimatingNode: (_id: number, _node: number, to: {toValue?: number}, ended: Function) =>
        setTimeout(() => ended({finished: true, value: to.toValue ?? 0, offset: 0})),
    },
    WebSocketModule: {
      connect(url: string, protocols: string[] | null, _options: object, id: number) {
        // The app picks the id, and every event carries it back, so that several sockets can be
        // told apart.
        const socket = new WebSocket(address(url), protocols ?? []);
        sockets.set(id, socket);
        socket.onopen = () => emit('websocketOpen', {id, protocol: socket.protocol});
        socket.onmessage = ({data}) => emit('websocketMessage', {id, type: 'text', data});
        socket.onclose = ({code, reason}) => emit('websocketClosed', {id, code, reason});
        socket.onerror = () => emit('websocketFailed', {id, message: 'The connection broke'});
      },
      send: (text: string, id: number) => sockets.get(id)?.send(text),
      // Code and reason aren't passed on: the socket closes without them, and an unknown id is
      // passed over.
      close: (_code: number, _reason: string, id: number) => sockets.get(id)?.close(),
    },
    Networking: networking({isIOS, emit, address}),
    RNPermissions: constants({available: []}, {check: async () => 'denied', request: async () => 'granted'}),
  };
  const plain =
    'NativeReactNativeFeatureFlagsCxx Appearance AccessibilityInfo AccessibilityManager IntentAndroid LinkingManager ' +
    'DeviceEventManager KeyboardObserver SoundManager RNSModule RNViewShot RNCWebViewModule WebRTCModule';
  // These start out empty: `lenient` below lets the app call their methods, which then do nothing.
  for (const name of plain.split(' ')) modules[name] = {};
  const close = () => sockets.forEach(socket => socket.close());
  return {modules: Object.fromEntries(Object.entries(modules).map(([name, known]) => [name, lenient(known)])), close};
}
