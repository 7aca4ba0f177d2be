import {parentPort} from 'node:worker_threads';
import {
  MediaStreamTrack,
  RTCPeerConnection,
  RTCRtpCodecParameters,
  RTCRtpHeaderExtensionParameters,
  type RtpPacket,
} from 'werift';
import type {Order, Report} from './Relay.ts';

/** Every browser and phone speaks these two. */
const codecs = {
  audio: [new RTCRtpCodecParameters({mimeType: 'audio/opus', clockRate: 48_000, channels: 2})],
  video: [
    new RTCRtpCodecParameters({
      mimeType: 'video/VP8',
      clockRate: 90_000,
      rtcpFeedback: [{type: 'nack'}, {type: 'nack', parameter: 'pli'}],
    }),
  ],
};
/** The header by which a receiver tells sound from picture. */
const mid = () => new RTCRtpHeaderExtensionParameters({uri: 'urn:ietf:params:rtp-hdrext:sdes:mid'});
const headerExtensions = {audio: [mid()], video: [mid()]};

/** Packets come at least 20 times a second, also of a camera that is off. */
const SILENCE = 2500;
/** Many viewers may ask for a whole picture at once; each one costs the broadcaster as much as a second of film. */
const KEY_FRAME_PAUSE = 400;
/** After so long without a word somebody has gone. Phones report every few seconds what they receive. */
const GONE = 20_000;
/** So long may a phone take to come after its offer. */
const ARRIVAL = 15_000;

/**
 * Kilobits a second. With less, browsers take half a minute until the picture is sharp; few viewers can receive more than the
 * most.
 */
const BITRATE = 'x-google-start-bitrate=900;x-google-max-bitrate=1500';

type Kind = 'audio' | 'video';
type Peer = {id: string; connection: RTCPeerConnection; heardAt: number};
type Viewer = Peer & Record<Kind, MediaStreamTrack>;
type Place = {sequence: number; time: number; at: number};

const rooms = new Map<string, Room>();
/** Ends the connection of this id. */
const ends = new Map<string, () => void>();

const tell = (report: Report) => parentPort!.postMessage(report);

/** One broadcast: what its publisher sends goes to all viewers, who stay when the publisher comes back on another connection. */
class Room {
  private publisher: Peer | undefined;
  private readonly viewers = new Set<Viewer>();
  private readonly name: string;
  private readonly last: Partial<Record<Kind, Place>> = {};
  private asking: ReturnType<typeof setTimeout> | undefined;
  private askedAt = 0;
  private heardAt = 0;
  private isLive = false;
  private askPublisher = () => {};

  constructor(name: string) {
    this.name = name;
  }

  publish(peer: Peer) {
    const former = this.publisher;
    this.publisher = peer;
    if (former) ends.get(former.id)?.();
    peer.connection.onTrack.subscribe(track => {
      const kind = track.kind as Kind;
      const continued = this.continue(kind);
      if (kind === 'video') {
        const {receiver} = peer.connection.getTransceivers().find(each => each.receiver.tracks.includes(track))!;
        this.askPublisher = () => void receiver.sendRtcpPLI(track.ssrc!);
      }
      track.onReceiveRtp.subscribe(packet => {
        if (this.publisher !== peer) return;
        this.heardAt = peer.heardAt = Date.now();
        if (kind === 'video' && !this.isLive) {
          this.isLive = true;
          // Phones that received nothing had nothing to report.
          for (const viewer of this.viewers) viewer.heardAt = Date.now();
          this.askForKeyFrame();
          tell({kind: 'live', room: this.name});
        }
        continued(packet);
        for (const viewer of this.viewers) viewer[kind].writeRtp(packetFor(packet));
      });
    });
  }

  /** A new connection counts from numbers of its own, which viewers would take for packets that came late. */
  private continue(kind: Kind) {
    let shift: {sequence: number; time: number} | undefined;
    const rate = kind === 'video' ? 90 : 48;
    return ({header}: RtpPacket) => {
      const before = this.last[kind];
      shift ??= before
        ? {
            sequence: before.sequence + 1 - header.sequenceNumber,
            time: before.time + Math.max(1, Date.now() - before.at) * rate - header.timestamp,
          }
        : {sequence: 0, time: 0};
      header.sequenceNumber = (header.sequenceNumber + shift.sequence) & 0xffff;
      header.timestamp = (header.timestamp + shift.time) >>> 0;
      this.last[kind] = {sequence: header.sequenceNumber, time: header.timestamp, at: Date.now()};
    };
  }

  watch(viewer: Viewer) {
    this.viewers.add(viewer);
    for (const {sender} of viewer.connection.getTransceivers()) {
      sender.onRtcp.subscribe(() => void (viewer.heardAt = Date.now()));
      if (sender.kind === 'video') sender.onPictureLossIndication.subscribe(() => this.askForKeyFrame());
    }
    viewer.connection.connectionStateChange.subscribe(state => {
      // A viewer who joins between two key frames would see nothing until the next one.
      if (state === 'connected') this.askForKeyFrame();
    });
  }

  private askForKeyFrame() {
    if (this.asking) return;
    this.asking = setTimeout(
      () => {
        this.asking = undefined;
        this.askedAt = Date.now();
        this.askPublisher();
      },
      Math.max(0, this.askedAt + KEY_FRAME_PAUSE - Date.now()),
    );
  }

  leave(id: string) {
    if (this.publisher?.id === id) this.publisher = undefined;
    for (const viewer of this.viewers) if (viewer.id === id) this.viewers.delete(viewer);
    this.check();
  }

  /** A picture that has stopped is lost, whatever its connection says. */
  check() {
    if (this.isLive && (!this.publisher || Date.now() - this.heardAt > SILENCE)) {
      this.isLive = false;
      tell({kind: 'lost', room: this.name});
    }
    if (this.isLive) for (const {id, heardAt} of this.viewers) if (Date.now() - heardAt > GONE) ends.get(id)?.();
    if (this.publisher && Date.now() - this.publisher.heardAt > GONE) ends.get(this.publisher.id)?.();
    if (!this.publisher && !this.viewers.size) rooms.delete(this.name);
  }
}

function packetFor(packet: RtpPacket) {
  const copy = packet.clone();
  // They are numbered anew for each connection.
  copy.header.extensions = [];
  return copy;
}

setInterval(() => rooms.forEach(room => room.check()), 500);

async function connect({id, room: name, sdp, isPublisher}: Extract<Order, {sdp: string}>) {
  const connection = new RTCPeerConnection({
    codecs,
    headerExtensions,
    iceServers: [],
    // Browsers on this machine; its other addresses are found.
    iceAdditionalHostAddresses: ['127.0.0.1'],
  });
  const room = rooms.get(name) ?? new Room(name);
  rooms.set(name, room);
  const end = () => {
    if (!ends.delete(id)) return;
    clearTimeout(late);
    room.leave(id);
    void connection.close();
    tell({kind: 'left', id});
  };
  ends.set(id, end);
  const late = setTimeout(end, ARRIVAL);
  connection.connectionStateChange.subscribe(state => {
    if (state === 'connected') clearTimeout(late);
    if (state === 'closed' || state === 'failed' || state === 'disconnected') end();
  });
  try {
    if (isPublisher) room.publish({id, connection, heardAt: Date.now()});
    else {
      const [audio, video] = (['audio', 'video'] as const).map(kind => new MediaStreamTrack({kind}));
      for (const track of [audio, video]) connection.addTransceiver(track, {direction: 'sendonly'});
      room.watch({id, connection, heardAt: Date.now(), audio, video});
    }
    await connection.setRemoteDescription({type: 'offer', sdp});
    await connection.setLocalDescription(await connection.createAnswer());
    const answer = connection.localDescription!.sdp;
    tell({
      kind: 'answer',
      id,
      sdp: isPublisher ? answer.replace(/a=rtpmap:(\d+) VP8\/90000\r\n/, `$&a=fmtp:$1 ${BITRATE}\r\n`) : answer,
    });
  } catch (error) {
    end();
    tell({kind: 'answer', id, fault: String(error)});
  }
}

parentPort!.on('message', (order: Order) => {
  if ('sdp' in order) void connect(order);
  else ends.get(order.end)?.();
});
// Strangers choose what arrives here. A fault breaks their connection, and none of the others.
process.on('uncaughtException', error => console.error('The relay goes on after a fault:', error));
process.on('unhandledRejection', error => console.error('The relay goes on after a fault:', error));
