import {Config} from '../../shell/Config.ts';
import {currentLogin} from '../../shell/login.ts';
import {DomainUtil} from '../DomainUtil.ts';
import {identityCookie} from '../request.ts';
import {HttpConfigStore} from '../HttpConfigStore.ts';

export const DataEvent = {
  /** One pushed item, as a record. */
  SOCKET_MSG: 'SOCKET_MSG',
  /** The connection is alive. */
  FIRST_HEART_BEAT: 'FIRST_HEART_BEAT',
} as const;
type DataEvent = (typeof DataEvent)[keyof typeof DataEvent];

type Frame = {item: object} | {heartbeat: number};
type Listener = (item?: any) => void;

/** How the service closes a socket whose session has ended. */
const NO_SESSION = 4401;
const SHORTEST_PAUSE = 1000;
const LONGEST_PAUSE = 60_000;

/** The service's road to this phone. The app only listens. */
export class Socket {
  private readonly listeners: Record<DataEvent, Listener[]> = {SOCKET_MSG: [], FIRST_HEART_BEAT: []};
  private connection: {web: WebSocket; identity: string; alive: Promise<void>} | undefined;
  /** From `open` to `close`: a connection that fails or is lost comes back by itself. */
  private isWanted = false;
  private pause = SHORTEST_PAUSE;
  private timer: ReturnType<typeof setTimeout> | undefined;

  on(event: DataEvent, listener: Listener) {
    this.listeners[event].push(listener);
  }

  /** Settles with the first heartbeat. A socket that is open for this login stays as it is. */
  open(): Promise<void> {
    const identity = identityCookie(currentLogin.loginData());
    if (!identity) return Promise.reject({message: '用户未登录'});
    if (this.connection?.identity !== identity) this.close();
    this.isWanted = true;
    this.connection ??= this.connect(identity);
    return this.connection.alive;
  }

  close() {
    this.isWanted = false;
    this.lose();
  }

  private connect(identity: string) {
    const {agreement, domain, path, timeout} = HttpConfigStore.getSocketConfig();
    const web = new WebSocket(agreement + DomainUtil.getDomain(Config.network.domainKey, domain) + path);
    const isCurrent = () => this.connection?.web === web;
    // In a message and not in the address, which would end up in logs. Android goes on connecting what was closed before.
    web.onopen = () => isCurrent() && web.send(identity);
    this.expectBeat(timeout);
    const alive = new Promise<void>((resolve, reject) => {
      let beats = 0;
      web.onmessage = ({data}) => {
        // A message that was on its way when the socket closed may be for a user who has left.
        if (!isCurrent()) return;
        const frame: Frame = JSON.parse(data);
        if ('item' in frame) return this.emit(DataEvent.SOCKET_MSG, frame.item);
        this.expectBeat(frame.heartbeat * 2);
        if (beats++) return;
        this.pause = SHORTEST_PAUSE;
        resolve();
        this.emit(DataEvent.FIRST_HEART_BEAT);
      };
      web.onclose = ({code, reason}) => {
        reject({message: reason || `code ${code}`});
        if (!isCurrent()) return;
        if (code === NO_SESSION) {
          this.isWanted = false;
          void currentLogin.checkSession(false);
        }
        this.lose();
      };
    });
    return {web, identity, alive};
  }

  /** A phone that changes networks is told of no close: only the silence shows it. */
  private expectBeat(within: number) {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.lose(), within);
  }

  private lose() {
    clearTimeout(this.timer);
    const {web} = this.connection ?? {};
    this.connection = undefined;
    web?.close();
    if (!this.isWanted) return;
    // A failed attempt comes back here, after an ever longer pause.
    this.timer = setTimeout(() => this.open().catch(() => {}), this.pause);
    this.pause = Math.min(this.pause * 2, LONGEST_PAUSE);
  }

  private emit(event: DataEvent, item?: object) {
    for (const listener of this.listeners[event]) listener(item);
  }
}
