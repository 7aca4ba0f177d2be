import {randomUUID} from 'node:crypto';
import type {Listener, Medium} from './Relay.ts';

const LOOK = 2000;

/**
 * Hands broadcasts to a media server of the operator's, for rooms with thousands. Its address has places for room and protocol:
 * `http://media:8889/{room}/{protocol}`. Phones speak to us, because we know their rights.
 */
export class MediaServer implements Medium {
  private readonly server: string;
  private readonly listener: Listener;
  private readonly resources = new Map<string, string>();
  private readonly live = new Set<string>();
  private readonly timer: ReturnType<typeof setInterval>;

  /** It doesn't tell when pictures stop: a broadcaster whose phone has left the room has stopped sending, too. */
  constructor(server: string, listener: Listener, isThere: (room: string) => boolean) {
    this.server = server;
    this.listener = listener;
    this.timer = setInterval(() => {
      for (const room of this.live) {
        if (isThere(room)) continue;
        this.live.delete(room);
        listener.onRoom(room, false);
      }
    }, LOOK);
  }

  async connect(room: string, sdp: string, isPublisher: boolean) {
    const address = this.server
      .replace('{room}', encodeURIComponent(`live-${room}`))
      .replace('{protocol}', isPublisher ? 'whip' : 'whep');
    const headers = {'Content-Type': 'application/sdp'};
    const reply = await fetch(address, {method: 'POST', headers, body: sdp, signal: AbortSignal.timeout(10_000)});
    if (!reply.ok) throw new Error(`The media server answers ${reply.status}`);
    const id = randomUUID();
    const resource = reply.headers.get('Location');
    if (resource) this.resources.set(id, new URL(resource, address).href);
    if (isPublisher) {
      this.live.add(room);
      this.listener.onRoom(room, true);
    }
    return {id, sdp: await reply.text()};
  }

  end(id: string) {
    const resource = this.resources.get(id);
    this.resources.delete(id);
    if (resource)
      fetch(resource, {method: 'DELETE'}).catch(error => console.error('The media server was not told:', error));
  }

  async close() {
    clearInterval(this.timer);
  }
}
