import {randomUUID} from 'node:crypto';
import type {Answer, Listener, Medium} from './Relay.ts';
import {Watch} from './Watch.ts';

type Resource = {address: string; watch?: Watch};

/**
 * Hands broadcasts to a media server of the operator's, for rooms with thousands. Its address has places for room and protocol:
 * `http://media:8889/{room}/{protocol}`. Phones speak to us, because we know their rights.
 */
export class MediaServer implements Medium {
  private readonly server: string;
  private readonly listener: Listener;
  private readonly headers: Record<string, string>;
  private readonly resources = new Map<string, Resource>();

  constructor(server: string, listener: Listener, token = process.env.LIVE_MEDIA_TOKEN) {
    this.server = server;
    this.listener = listener;
    this.headers = token ? {Authorization: `Bearer ${token}`} : {};
  }

  async connect(room: string, sdp: string, isPublisher: boolean): Promise<Answer> {
    const {address, ...answer} = await this.ask(room, sdp, isPublisher ? 'whip' : 'whep');
    const id = randomUUID();
    // It doesn't tell whether pictures arrive, so we watch as everybody does.
    const watch = isPublisher
      ? new Watch(
          /^m=audio/m.test(sdp) ? 'audio' : 'video',
          offer => this.ask(room, offer, 'whep'),
          address => this.remove(address),
          isLive => this.listener.onRoom(room, isLive),
        )
      : undefined;
    this.resources.set(id, {address, watch});
    return {id, ...answer};
  }

  private async ask(room: string, sdp: string, protocol: 'whip' | 'whep') {
    const asked = this.server.replace('{room}', encodeURIComponent(`live-${room}`)).replace('{protocol}', protocol);
    const reply = await fetch(asked, {
      method: 'POST',
      headers: {...this.headers, 'Content-Type': 'application/sdp'},
      body: sdp,
      signal: AbortSignal.timeout(10_000),
    });
    if (!reply.ok) throw new Error(`The media server answers ${reply.status}`);
    // Whoever has answered may be another host than the one that was asked.
    const location = reply.headers.get('Location');
    const address = location ? new URL(location, reply.url).href : '';
    return {sdp: await reply.text(), address, links: reply.headers.get('Link') ?? undefined};
  }

  end(id: string) {
    const resource = this.resources.get(id);
    this.resources.delete(id);
    resource?.watch?.end();
    this.remove(resource?.address);
  }

  private remove(address: string | undefined) {
    if (address)
      fetch(address, {method: 'DELETE', headers: this.headers}).catch(error =>
        console.error('The media server was not told:', error),
      );
  }

  async close() {
    for (const {watch} of this.resources.values()) watch?.end();
  }
}
