/*
 * Loads a platform's built bundle into a separate node:vm context and drives it as a phone would.
 * The constructor takes surplus globals out of the context, puts the native modules in, evaluates
 * the bundle and starts saving the login; start() then runs the app and rest() waits until it is
 * quiet. What the app draws lands in `screen`, whose events go back through the renderer's
 * handler, while keyboard and other device events go through emit(). Errors from timers, error
 * logs and React Native's exception hook gather in `faults` instead of being thrown.
 */
import {readFileSync} from 'node:fs';
import {setTimeout as pause} from 'node:timers/promises';
import {createContext, runInContext, Script} from 'node:vm';
import {phoneBundle} from '../../scripts/build.ts';
import type {storedOf} from '../storedOf.ts';
import {stripEngine} from './engine.ts';
import {expoModules} from './expo.ts';
import {lenient} from './lenient.ts';
import {reactNativeModules} from './reactNative.ts';
import {Screen, SIZE} from './Screen.ts';

/** The address at which an edition looks for its service unless it is told otherwise. */
const BUILT_IN = /^(http|ws):\/\/localhost:8080/;

/** Longer than the app waits between two things that it does by itself. */
const QUIET = 60;
/**
 * Upper limit in milliseconds for one rest(). An app that never stops drawing makes the wait end
 * here without an error.
 */
const PATIENCE = 6000;

/** Runs the bundle of a phone edition as a phone does, on no more than the phone's script engine has. */
export class NativePhone {
  readonly screen = new Screen();
  /** Faults since somebody last looked. */
  readonly faults: unknown[] = [];
  /**
   * Kept after the bundle has run, because module() searches this text for module numbers.
   */
  private readonly code: string;
  private readonly realm: Record<string, any>;
  private readonly callable = new Map<string, () => any>();
  private readonly closeSockets: () => void;
  /** Whether nothing reaches the service. */
  isCut = false;
  /**
   * Requests that have neither been answered nor failed; rest() does not count time as quiet while
   * there are some.
   */
  private underWay = 0;

  constructor(
    platform: 'android' | 'ios',
    port: number,
    {login, marks}: ReturnType<typeof storedOf>,
    pressed?: object,
  ) {
    // Stripping must come before offer(): it deletes globals that are not in its table, and
    // setTimeout or `expo` would be among them.
    const context = createContext({});
    stripEngine(context);
    this.realm = runInContext('globalThis', context);
    const bundle = phoneBundle(platform);
    this.code = readFileSync(bundle, 'utf8');

    const address = (asked: string) => asked.replace(BUILT_IN, `$1://localhost:${port}`);
    const sendRequest = async (url: string, init: RequestInit) => {
      if (this.isCut) throw new TypeError('Network request failed');
      this.underWay++;
      // Counts down after a failure too, or rest() would use up its whole patience each time from
      // then on.
      return fetch(address(url), init).finally(() => this.underWay--);
    };
    const {modules, close} = reactNativeModules({
      isIOS: platform === 'ios',
      stored: new Map(marks),
      emit: (...event) => this.emit(...event),
      address,
    });
    this.closeSockets = close;
    this.screen.onKeyboard = height => {
      // A height of 336 puts the keyboard's top edge at 844 - 336 = 508; a height of 0 means that
      // it hides.
      const endCoordinates = {screenX: 0, screenY: SIZE.height - height, width: SIZE.width, height};
      for (const moment of ['Will', 'Did']) {
        this.emit(`keyboard${moment}${height ? 'Show' : 'Hide'}`, {endCoordinates, duration: 0, easing: 'keyboard'});
      }
    };
    this.offer(modules, expoModules(sendRequest as typeof fetch, pressed));
    new Script(this.code, {filename: bundle}).runInContext(context);
    // The vault is part of the bundle, so it can be reached only once the script has run.
    void this.module('vault').vault.write('login', login);
  }

  /** The modules that the phone's own part puts into the engine before the bundle runs. */
  private offer(modules: Record<string, object>, expo: object) {
    // Node's timers are objects; as numbers they suit the app, and clearTimeout still accepts
    // them.
    const timer =
      (set: typeof setTimeout | typeof setInterval) =>
      (run: (...given: unknown[]) => void, span?: number, ...given: unknown[]) =>
        Number(set(this.guarded(run), span, ...given));
    Object.assign(this.realm, {
      global: this.realm,
      setTimeout: timer(setTimeout),
      setInterval: timer(setInterval),
      clearTimeout: (id: number) => clearTimeout(id),
      clearInterval: (id: number) => clearInterval(id),
      requestAnimationFrame: (draw: (now: number) => void) => timer(setTimeout)(() => draw(performance.now()), 16),
      cancelAnimationFrame: (id: number) => clearTimeout(id),
      atob,
      btoa,
      TextEncoder,
      TextDecoder,
      nativePerformanceNow: () => performance.now(),
      nativeLoggingHook: (text: string, level: number) => level > 2 && this.faults.push(text),
      HermesInternal: {getRuntimeProperties: () => ({}), hasPromise: () => true, enablePromiseRejectionTracker() {}},
      RN$Bridgeless: true,
      RN$registerCallableModule: (name: string, load: () => unknown) => this.callable.set(name, load),
      RN$handleException: (error: unknown) => this.faults.push(error),
      __turboModuleProxy: (name: string) => modules[name] ?? null,
      nativeModuleProxy: modules,
      nativeFabricUIManager: lenient(this.screen.manager),
      expo,
    });
  }

  private guarded =
    <Given extends unknown[]>(run: (...given: Given) => void) =>
    (...given: Given) => {
      // Catches only what is thrown directly; a promise that `run` returns is not looked at.
      try {
        run(...given);
      } catch (error) {
        this.faults.push(error);
      }
    };

  private emit(event: string, ...payload: unknown[]) {
    // Until the bundle has registered its emitter, the whole chain ends in undefined and the event
    // is dropped.
    this.callable
      .get('RCTDeviceEventEmitter')?.()
      .emit(event, ...payload);
  }

  /** A module of the app, by something that it alone exports. */
  module(exported: string) {
    const at = this.code.indexOf(`exports.${exported} = `);
    // A module's definition ends in a line such as "},412,[3,7]", so the first one after the
    // export gives the number 412. An unknown export finds no match, and the destructuring throws.
    const [, id] = /^\},(\d+),\[/m.exec(this.code.slice(at))!;
    return this.realm.__r(Number(id));
  }

  /** Opens the app. */
  async start() {
    const registry = this.realm.RN$AppRegistry ?? this.callable.get('AppRegistry')!();
    registry.runApplication('main', {rootTag: 1, initialProps: {}, fabric: true});
    await this.rest();
  }

  /** Until nothing has been drawn or asked for a moment. */
  async rest() {
    const end = Date.now() + PATIENCE;
    // Six pauses without a change end the wait. A drawing noticed at the third sets `still` from
    // 20 to 0, then 10, so five more must follow.
    for (let still = 0, seen = -1; still < QUIET && Date.now() < end; still += 10) {
      await pause(10);
      if (seen !== this.screen.changes || this.underWay) still = 0;
      seen = this.screen.changes;
    }
  }

  stop() {
    this.closeSockets();
  }
}
