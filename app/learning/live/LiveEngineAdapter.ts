import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {onConnected} from '../../ground/platform/connection';
import {
  canShowScreen,
  openCamera,
  openMicrophone,
  openScreen,
  PeerConnection,
  streamOf,
} from '../../ground/platform/webrtc';
import {currentLogin} from '../../ground/shell/login.ts';
import {LiveStreamQualityLevel} from './states.ts';

/** How a connection stands: on its way for the first time, running, broken and on its way again, or refused by the service. */
export type LinkState = 'opening' | 'running' | 'broken' | 'refused';

type Wish = {
  /** WHIP sends, WHEP receives. */
  protocol: 'whip' | 'whep';
  roomId: number;
  /** Puts into a new connection what is to be sent or received. */
  prepare(peer: RTCPeerConnection): void;
  onState(state: LinkState, words?: string): void;
  /** The service has answered, the first time or again. */
  onReached(): void;
  onQuality?(level: number): void;
  /** The other side sends nothing, so silence says nothing about the connection. */
  isQuiet?(): boolean;
};

const LOOK = 1000;
/**
 * Looks without a word from the other side after which a connection counts as broken: browsers take half a minute to say so. A
 * viewer hears fifty packets a second, a broadcaster one report in a few seconds.
 */
const SILENT_LOOKS = {whip: 6, whep: 3};
/** The same before the first word: a network that takes a second for each answer needs several of them. */
const OPENING_LOOKS = 12;
const PAUSE = 1000;
/**
 * A request over a lost network gets no answer. A busy service may need longer for its first connection, though, and would begin it
 * anew each time: so each attempt gets twice as long as the one before.
 */
const PATIENCE = 4000;
const LONGEST_PATIENCE = 16_000;
/** How long the service waits for a broadcast that has broken off. */
const MINUTE = 60_000;
/** Ways to the device are found at once, or not at all; a server that helps takes a moment longer. */
const GATHERING = 700;

/** Sound and picture between this device and the service. A broken connection comes back by itself until it is ended. */
export class MediaLink {
  private readonly wish: Wish;
  private peer: RTCPeerConnection | undefined;
  private resource = '';
  /** Servers that help a device out of its network, as the service names them with each answer. */
  private iceServers: RTCIceServer[] = [];
  private isWanted = true;
  private isTrying = false;
  /** The service has answered, and nothing was heard yet. */
  private isBeginning = false;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private looking: ReturnType<typeof setInterval> | undefined;
  private readonly found: {remove(): void};
  private attempt = new AbortController();
  private patience = PATIENCE;

  constructor(wish: Wish) {
    this.wish = wish;
    this.found = onConnected(() => {
      // A request over the lost network gets no answer.
      if (this.isTrying) this.attempt.abort();
      else this.again();
    });
    wish.onState('opening');
    void this.connect();
  }

  /** The service receives nothing, whatever this device believes. What has just begun may still be on its way. */
  missed() {
    if (!this.isBeginning) this.again();
  }

  private again() {
    if (!this.isWanted || this.isTrying) return;
    clearTimeout(this.timer);
    void this.connect();
  }

  /** Settles when the service has heard of the end. Until then it waits for a broadcaster to come back. */
  async end() {
    this.isWanted = false;
    this.found.remove();
    clearTimeout(this.timer);
    this.drop();
    const patience = this.wish.protocol === 'whip' ? MINUTE : 0;
    const end = Date.now() + patience;
    while (this.resource) {
      const reply = await this.ask('DELETE', this.resource).catch(() => undefined);
      if ((reply && reply.status < 500) || Date.now() >= end) return;
      await new Promise(done => setTimeout(done, PAUSE));
    }
  }

  senderOf = (kind: 'audio' | 'video') =>
    this.peer
      ?.getTransceivers()
      .map(({sender}) => sender)
      .find(({track}) => track?.kind === kind);

  private drop() {
    this.isBeginning = false;
    clearInterval(this.looking);
    this.peer?.close();
    this.peer = undefined;
  }

  private async connect() {
    this.isTrying = true;
    this.drop();
    const peer = new PeerConnection({iceServers: this.iceServers});
    this.peer = peer;
    try {
      this.wish.prepare(peer);
      await peer.setLocalDescription(await peer.createOffer());
      await gathered(peer);
      const {protocol, roomId} = this.wish;
      const reply = await this.ask('POST', `/live/${protocol}/${roomId}`, peer.localDescription!.sdp);
      const answer = await reply.text();
      if (reply.status === 403) return this.refuse(answer);
      if (!reply.ok) throw new Error(answer);
      this.patience = PATIENCE;
      this.resource = reply.headers.get('Location') ?? '';
      // They serve the next attempt: this connection has looked for its ways already.
      this.iceServers = iceServersIn(reply.headers.get('Link') ?? '');
      this.wish.onReached();
      // Ended while the answer was on its way.
      if (!this.isWanted) return void (await this.end());
      await peer.setRemoteDescription({type: 'answer', sdp: answer});
      this.watch(peer);
    } catch {
      this.breakOff(peer);
    } finally {
      this.isTrying = false;
    }
  }

  private refuse(answer: string) {
    this.isWanted = false;
    this.found.remove();
    this.drop();
    let words: string | undefined;
    try {
      words = JSON.parse(answer).succText;
    } catch {
      // The answer comes from a proxy between us and the service.
    }
    this.wish.onState('refused', words);
  }

  private breakOff(peer: RTCPeerConnection) {
    if (!this.isWanted || this.peer !== peer) return;
    this.drop();
    this.wish.onState('broken');
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.connect(), PAUSE);
  }

  /** Goes by the packets: a connection may call itself alive long after the last one. */
  private watch(peer: RTCPeerConnection) {
    let last = 0;
    let silent = 0;
    this.isBeginning = true;
    const {protocol} = this.wish;
    peer.addEventListener('connectionstatechange', () => {
      if (peer.connectionState === 'failed') this.breakOff(peer);
    });
    this.looking = setInterval(async () => {
      const {heard, level} = figuresOf(await peer.getStats());
      if (this.peer !== peer) return;
      silent = heard > last || this.wish.isQuiet?.() ? 0 : silent + 1;
      last = heard;
      if (heard && this.isBeginning) {
        this.isBeginning = false;
        this.wish.onState('running');
      }
      if (level !== undefined) this.wish.onQuality?.(level);
      if (silent >= (this.isBeginning ? OPENING_LOOKS : SILENT_LOOKS[protocol])) this.breakOff(peer);
    }, LOOK);
  }

  private ask(method: string, path: string, body?: string) {
    const headers: Record<string, string> = {Authorization: `Bearer ${currentLogin.loginData()?.hash ?? ''}`};
    if (body) headers['Content-Type'] = 'application/sdp';
    const attempt = new AbortController();
    this.attempt = attempt;
    const timer = setTimeout(() => {
      this.patience = Math.min(this.patience * 2, LONGEST_PATIENCE);
      attempt.abort();
    }, this.patience);
    const reply = fetch(DomainUtil.getUrl(path), {method, headers, body, signal: attempt.signal});
    return reply.finally(() => clearTimeout(timer));
  }
}

/** `<turn:media.example?transport=tcp>; rel="ice-server"; username="x"; credential="y"; credential-type="password"` */
export const iceServersIn = (links: string): RTCIceServer[] =>
  Array.from(links.matchAll(/<((?:stuns?|turns?):[^>]+)>([^<]*)/g), ([, urls, about]) => {
    const valueOf = (name: string) => new RegExp(`\\b${name}="([^"]*)"`).exec(about)?.[1];
    return {urls, username: valueOf('username'), credential: valueOf('credential')};
  });

async function gathered(peer: RTCPeerConnection) {
  const end = Date.now() + GATHERING;
  while (peer.iceGatheringState !== 'complete' && Date.now() < end) await new Promise(done => setTimeout(done, 20));
}

type Report = {
  type: string;
  kind?: string;
  timestamp: number;
  bytesReceived?: number;
  fractionLost?: number;
  roundTripTime?: number;
};

/** A number that grows with all that is heard from the other side, and how well one's own picture gets there. */
function figuresOf(stats: RTCStatsReport) {
  let heard = 0;
  let level: number | undefined;
  stats.forEach(({type, kind, timestamp, bytesReceived = 0, fractionLost = 0, roundTripTime = 0}: Report) => {
    if (type === 'inbound-rtp') heard += bytesReceived;
    if (type !== 'remote-inbound-rtp') return;
    heard += timestamp;
    if (kind !== 'video') return;
    const {GOOD, MEDIUM, BAD} = LiveStreamQualityLevel;
    level = fractionLost > 0.1 || roundTripTime > 1 ? BAD : fractionLost > 0.03 || roundTripTime > 0.4 ? MEDIUM : GOOD;
  });
  return {heard, level};
}

/** Asks for sound and picture, and gives them in one stream as soon as both are there. */
export const receive = (onStream: (stream: MediaStream) => void) => (peer: RTCPeerConnection) => {
  const tracks: MediaStreamTrack[] = [];
  for (const kind of ['audio', 'video'] as const) peer.addTransceiver(kind, {direction: 'recvonly'});
  peer.addEventListener('track', ({track}) => {
    if (tracks.push(track) === 2) onStream(streamOf(tracks));
  });
};

export const sendFrom = (stream: () => MediaStream) => (peer: RTCPeerConnection) => {
  const source = stream();
  for (const track of source.getTracks()) peer.addTransceiver(track, {direction: 'sendonly', streams: [source]});
};

export const endStream = (stream: MediaStream | undefined) => stream?.getTracks().forEach(track => track.stop());

export {canShowScreen, openCamera, openMicrophone, openScreen};
