import type {MqttClient as Library} from 'mqtt';
import {AppState} from 'react-native';
import {emitter, ListenerManager} from '../../shell/ListenerManager.ts';
import {currentLogin} from '../../shell/login.ts';
import {ClientUtil} from './ClientUtil.ts';
import {EmqToken} from './EmqToken.ts';
import {QoS, State} from './states.ts';

declare module '../../platform/emitter.ts' {
  interface Events {
    mqttConnect: unknown;
    mqttMessage: {topic: string; message: string};
    mqttDisconnect: unknown;
    mqttError: unknown;
  }
}

/** Intervals are seconds. */
type MqttClientConfig = {
  emqServerScheme: string;
  emqServerHost: string;
  emqServerPort: number | string;
  clientId?: string;
  cleanSession?: boolean;
  keepAliveInterval?: number;
  timeout?: number;
  autoReconnect?: boolean;
  /** Marks the client as one whose name follows the logged user. */
  username?: string;
};
type Names = {clientId: string; username: string};

/** What the client tells the whole app. */
export const MqttEvent = {
  connect: 'mqttConnect',
  /** With `topic` and `message`. */
  message: 'mqttMessage',
  disconnect: 'mqttDisconnect',
  error: 'mqttError',
} as const;
type MqttEvent = (typeof MqttEvent)[keyof typeof MqttEvent];

/** The path at which brokers take MQTT over WebSocket. */
const PATH = '/mqtt';

const listeners = new Map<MqttEvent, {remove(): void}[]>();

/** The connection to the broker: one for the process, and only for a logged-in user. */
export class MqttClient {
  private static config: MqttClientConfig | undefined;
  private static current: MqttClient | undefined;

  static init(config: MqttClientConfig) {
    MqttClient.config = config;
  }

  private static configured() {
    if (!MqttClient.config) throw new Error('undefined is not an object MqttClient -> mqttClientConfig');
    return MqttClient.config;
  }

  state: number = State.NOT_INIT;
  private readonly config = MqttClient.configured();
  private readonly options: Names = {clientId: this.config.clientId ?? '', username: this.config.username ?? ''};
  private readonly subscriptions: {remove(): void}[] = [];
  private library: Library | undefined;
  private connecting: Promise<string> | undefined;
  private isClosing = false;

  /** Returns the existing client unless a new one is asked for. */
  constructor(isNew = false) {
    if (MqttClient.current && !isNew) return MqttClient.current;
    this.subscriptions.push(
      emitter.addListener(ListenerManager.NAME.login, isLogged => (isLogged ? this.onLogin() : this.onLogout())),
      AppState.addEventListener('change', state => this.onAppState(state)),
    );
    this.state = State.NOT_CONNECT;
    MqttClient.current = this;
  }

  /** Calls that come while a connection is being made share it. */
  connect(options?: Partial<Names>, isGuestAllowed = false): Promise<string> {
    if (!currentLogin.isLogged() && !isGuestAllowed) {
      this.state = State.NOT_LOGIN;
      return Promise.reject('用户未登录');
    }
    Object.assign(this.options, options);
    if (this.connecting) return this.connecting;
    const connecting: Promise<string> = this.establish(() => this.connecting === connecting).finally(() => {
      if (this.connecting === connecting) this.connecting = undefined;
    });
    this.connecting = connecting;
    return connecting;
  }

  connectUseName(username: string) {
    return this.connect({username});
  }

  isConnected() {
    return this.state === State.CONNECT_SUCCESS;
  }

  subscribe(topic: string, qos: QoS = QoS.EXACTLY_ONCE) {
    return this.use(library => library.subscribe(topic, {qos}));
  }

  unsubscribe(topic: string) {
    return this.unsubscribeTopics([topic]);
  }

  unsubscribeTopics(topics: readonly string[]) {
    return this.use(library => library.unsubscribe([...topics]));
  }

  publish(topic: string, payload: string, qos: QoS = QoS.EXACTLY_ONCE, retain = false) {
    return this.use(library => library.publish(topic, payload, {qos, retain}));
  }

  disconnect() {
    // Also one that is down at the moment, and would come back by itself.
    this.library?.end();
    if (!this.isConnected()) return false;
    this.state = State.DISCONNECT;
    return true;
  }

  /** Also leaves a connection that was made under another name. */
  reConnect() {
    this.disconnect();
    return this.connect();
  }

  /** Answers at once; the client is gone when its connection has ended. */
  async close() {
    this.isClosing = this.disconnect();
    return 'success';
  }

  onListener(event: MqttEvent, listener: (payload: any) => void) {
    const subscription = emitter.addListener(event, listener);
    listeners.set(event, [...(listeners.get(event) ?? []), subscription]);
    return subscription;
  }

  /** Removes every listener of that event. */
  removeListener(event: MqttEvent) {
    for (const subscription of listeners.get(event) ?? []) subscription.remove();
    listeners.delete(event);
  }

  /** `isWanted` turns false when the user logs out on the way. */
  private async establish(isWanted: () => boolean) {
    this.options.clientId ||= ClientUtil.getClientId();
    this.options.username ||= ClientUtil.getUserName();
    const names = {...this.options};
    const password = await EmqToken.getUserToken(names.username).catch(failure =>
      Promise.reject(isWanted() ? failure : '用户未登录'),
    );
    if (this.isConnected()) return 'success';
    const library = isWanted() && (await this.open({...names, password}));
    if (!library || !isWanted()) {
      if (library) library.end();
      throw '用户未登录';
    }
    this.listen(library);
    return 'success';
  }

  /** The library is loaded by those editions alone that use it. */
  private async open(options: Names & {password: string}) {
    const {connectAsync} = await import('mqtt');
    const {emqServerScheme, emqServerHost, emqServerPort, ...config} = this.config;
    const {cleanSession = false, keepAliveInterval = 30, timeout = 60, autoReconnect = false} = config;
    const connecting = connectAsync(
      `${emqServerScheme}${emqServerHost}:${emqServerPort}${PATH}`,
      {
        ...options,
        clean: cleanSession,
        keepalive: keepAliveInterval,
        connectTimeout: timeout * 1000,
        reconnectPeriod: autoReconnect ? 5000 : 0,
        // Its own timers run in a worker, for pages in the background; there this client is disconnected.
        timerVariant: 'native',
      },
      false,
    );
    return connecting.catch(error => {
      this.state = State.CONNECT_ERROR;
      throw error.message;
    });
  }

  private listen(library: Library) {
    this.library?.end(true);
    this.library = library;
    const tell = (event: MqttEvent, state: number, payload?: unknown) => {
      // An earlier connection may end after its successor has begun.
      if (this.library !== library) return;
      this.state = state;
      emitter.emit(event, payload);
    };
    const connected = (payload?: unknown) => tell(MqttEvent.connect, State.CONNECT_SUCCESS, payload);
    library.on('connect', connected);
    library.on('message', (topic, message) => {
      // A message that was on its way when the connection ended may be for a user who has left.
      if (this.library === library && this.isConnected())
        emitter.emit(MqttEvent.message, {topic, message: String(message)});
    });
    library.on('error', error => tell(MqttEvent.error, State.CONNECT_ERROR, error));
    library.on('close', () => {
      tell(MqttEvent.disconnect, State.DISCONNECT);
      if (this.isClosing) this.release();
    });
    connected();
  }

  private release() {
    for (const event of Object.values(MqttEvent)) this.removeListener(event);
    for (const subscription of this.subscriptions) subscription.remove();
    this.library?.removeAllListeners();
    this.library = undefined;
    if (MqttClient.current === this) MqttClient.current = undefined;
  }

  /** Answers whether the work was done. Without a connection it only asks for a new one. */
  private use(work: (library: Library) => void) {
    if (!this.library || !this.isConnected()) {
      emitter.emit(MqttEvent.disconnect, '已断开链接');
      this.reConnect().catch(() => {});
      return false;
    }
    try {
      work(this.library);
      return true;
    } catch {
      return false;
    }
  }

  private onLogin() {
    const {username} = this.options;
    if (!this.isConnected() || !this.config.username || username === ClientUtil.getUserName()) return;
    this.forgetUser();
    this.reConnect().catch(() => {});
  }

  private onLogout() {
    this.connecting = undefined;
    this.disconnect();
    this.forgetUser();
  }

  private forgetUser() {
    Object.assign(this.options, {clientId: '', username: ''});
  }

  private onAppState(state: string) {
    if (state === 'background') this.disconnect();
    if (state === 'active' && !this.isConnected() && currentLogin.isLogged()) this.connect().catch(() => {});
  }
}

/** To be called before the first client is made. */
export function initMqttClient(config: MqttClientConfig, token: Parameters<typeof EmqToken.init>[0]) {
  EmqToken.init(token);
  MqttClient.init(config);
}
