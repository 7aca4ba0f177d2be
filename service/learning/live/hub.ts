import {lookup} from 'node:dns/promises';
import type {Database} from '../../ground/database.ts';
import type {Services} from '../../ground/dispatch.ts';
import {noteReached, reachedIn} from '../../ground/jobs.ts';
import {isOpen, type Session, sessionOf} from '../../ground/sessions.ts';
import {elsewhere} from '../../ground/elsewhere.ts';
import type {Routes} from '../../ground/site.ts';
import {transact} from '../../ground/transact.ts';
import {banOf, BanStatus} from './bans.ts';
import {MediaServer} from './MediaServer.ts';
import {type Medium, Relay, TooMany} from './Relay.ts';
import {reachableAt} from './reachableAt.ts';
import {begin, breakOff, finish, LiveState, placeOf, type Room, tellRoom} from './rooms.ts';
import {isAdmitted, noteSeen, returnUnseen} from './tickets.ts';

type Connection = {userId: number; sessionId: number; roomId: number; isPublisher: boolean};

/** Enough for all devices of one person, and for a phone whose earlier connection hasn't been given up yet. */
const MOST_CONNECTIONS = 6;
const LOOK = 1000;
/** An offer names the ways to a device: a few kilobytes. */
const LONGEST_OFFER = 64 * 1024;
/**
 * Some programs add a part to sound and picture that they don't use. Many thousands of parts would keep everybody else's pictures
 * waiting.
 */
const MOST_PARTS = 3;
/** Each is tried, and may be anybody's address. */
const MOST_WAYS = 60;

function isOffer(body: unknown): body is string {
  const count = (line: RegExp) => (typeof body === 'string' ? (body.match(line)?.length ?? 0) : 0);
  const parts = count(/^m=/gm);
  return parts > 0 && parts <= MOST_PARTS && count(/^a=candidate/gm) <= MOST_WAYS;
}

/** `LIVE_PORTS=40000-40999` keeps pictures to ports that a firewall can open. */
function livePorts(given = process.env.LIVE_PORTS): [number, number] | undefined {
  if (!given) return undefined;
  const [first, last] = given.split('-').map(Number);
  if (!(first > 0 && last > first && last < 65_536)) throw new Error(`LIVE_PORTS has to be like 40000-40999: ${given}`);
  return [first, last];
}

const ALIVE = 'live';

export const ELSEWHERE = '您正在另一台设备上直播';

/** Knows who broadcasts and who watches now. The database keeps what must outlast a restart (`rooms.ts`). */
class LiveHub {
  private readonly connections = new Map<string, Connection>();
  private readonly counts = new Map<number, number>();
  private readonly services: Services;
  private readonly medium: Medium;
  private readonly timer: ReturnType<typeof setInterval>;

  constructor(services: Services) {
    this.services = services;
    const server = process.env.LIVE_MEDIA;
    const listener = {
      onRoom: (room: string, isLive: boolean) => this.hear(Number(room), isLive),
      onLeft: (id: string) => void this.connections.delete(id),
    };
    this.medium = server ? new MediaServer(server, listener) : new Relay(listener, livePorts());
    // Those that ran when we ended. Their broadcasters come back by themselves.
    const endedAt = reachedIn(services.db, ALIVE, Date.now());
    for (const {id} of this.running()) this.hear(id, false, endedAt);
    this.timer = setInterval(() => {
      this.count();
      this.endLoggedOut();
    }, LOOK);
  }

  private running = () =>
    this.services.db.all<Room>('SELECT * FROM liveRoom WHERE state = ? ORDER BY id', LiveState.STARTED);

  private hear(roomId: number, isLive: boolean, at = Date.now()) {
    try {
      transact(this.services, push => {
        const context = {...this.services, push};
        if (isLive) begin(context, roomId);
        else breakOff(context, roomId, at);
      });
      if (isLive) this.turnOutUnpaid(roomId);
    } catch (error) {
      console.error(`The state of live room ${roomId} was not kept:`, error);
    }
  }

  /** People may have come before a paid broadcast began, or still receive what the room showed before. */
  private turnOutUnpaid(roomId: number) {
    const {db, push} = this.services;
    const room = db.get<Room>('SELECT * FROM liveRoom WHERE id = ?', roomId);
    if (!room || room.price <= 0) return;
    const connected = [...this.connections.values()].filter(each => each.roomId === roomId);
    for (const userId of new Set([...push.peopleIn(placeOf(roomId)), ...connected.map(each => each.userId)]))
      if (!isAdmitted(db, room, userId)) this.empty(roomId, userId);
  }

  /** Two devices that broadcast into one room would drive each other out for ever. */
  isElsewhere({id, state, lostUntil}: Room, sessionId: number) {
    const isRunning = state === LiveState.STARTED && !lostUntil;
    const publisher = this.publisherOf(id);
    return isRunning && publisher !== undefined && publisher.sessionId !== sessionId;
  }

  publisherOf = (room: number) =>
    [...this.connections.values()].find(({roomId, isPublisher}) => roomId === room && isPublisher);

  async connect({id: sessionId, userId}: Session, roomId: number, sdp: string, isPublisher: boolean) {
    const answer = await this.medium.connect(String(roomId), sdp, isPublisher);
    if (isPublisher)
      for (const [id, each] of this.connections) if (each.roomId === roomId && each.isPublisher) this.end(id);
    this.connections.set(answer.id, {userId, sessionId, roomId, isPublisher});
    const watched = [...this.connections].filter(([, each]) => each.userId === userId && !each.isPublisher);
    for (const [id] of watched.slice(0, -MOST_CONNECTIONS)) this.end(id);
    return answer;
  }

  /** Ends a connection if it is this user's. */
  endOf(userId: number, id: string) {
    if (this.connections.get(id)?.userId === userId) this.end(id);
  }

  end(id: string) {
    if (this.connections.delete(id)) this.medium.end(id);
  }

  /** Puts somebody out of a room, or everybody, as soon as that is certain. */
  empty(roomId: number, userId?: number) {
    this.services.db.afterwards(() => this.emptyNow(roomId, userId));
  }

  private emptyNow(roomId: number, userId?: number) {
    for (const [id, each] of this.connections)
      if (each.roomId === roomId && (userId === undefined || each.userId === userId)) this.end(id);
    const {db, push} = this.services;
    if (userId === undefined) return;
    for (const {id} of db.all<{id: number}>('SELECT id FROM session WHERE userId = ?', userId))
      push.leave(placeOf(roomId), id);
  }

  /** Those who watch: everybody but the anchor. */
  countOf({id, userId}: Room) {
    const people = this.services.push.peopleIn(placeOf(id));
    return people.size - (people.has(userId) ? 1 : 0);
  }

  private count() {
    const {db, push} = this.services;
    try {
      const rooms = this.running();
      for (const room of rooms) {
        const {id, recordId} = room;
        const count = this.countOf(room);
        if (this.counts.get(id) === count) continue;
        this.counts.set(id, count);
        tellRoom(push, id, {kind: 'count', count});
        db.run('UPDATE liveRecord SET maxViews = ?1 WHERE id = ?2 AND maxViews < ?1', count, recordId);
      }
      for (const id of this.counts.keys()) if (!rooms.some(room => room.id === id)) this.counts.delete(id);
    } catch (error) {
      console.error('The viewers were not counted:', error);
    }
  }

  /** Nobody goes on broadcasting with a phone that its owner has logged out from elsewhere. */
  private endLoggedOut() {
    try {
      for (const [id, {isPublisher, sessionId}] of this.connections)
        if (isPublisher && !isOpen(this.services.db, sessionId)) this.end(id);
    } catch (error) {
      console.error('The sessions of the anchors were not checked:', error);
    }
  }

  async close() {
    clearInterval(this.timer);
    await this.medium.close();
  }
}

const hubs = new WeakMap<Database, LiveHub>();
export const hubOf = (db: Database) => hubs.get(db) ?? elsewhere();

/** Remembers up to when pictures were passed on: nobody has to pay for the time in which the service was down. */
export function noteAlive({db}: Pick<Services, 'db'>) {
  if (db.get('SELECT 1 FROM liveRoom WHERE state = ?', LiveState.STARTED)) noteReached(db, ALIVE, Date.now());
}

type Address = {roomId: string; id: string};

/** Sound and picture come and go by two small standards, WHIP and WHEP, which other programs speak too. */
export const liveRoutes: Routes = (site, services) => {
  const {db} = services;
  const hub = new LiveHub(services);
  hubs.set(db, hub);
  site.open.addHook('onClose', () => hub.close());
  site.open.addContentTypeParser(
    'application/sdp',
    {parseAs: 'string', bodyLimit: LONGEST_OFFER},
    async (_: unknown, offer: string) => offer,
  );

  const refusal = ({userId, id}: Session, room: Room | undefined, isPublisher: boolean) => {
    if (!room) return '没有找到这个直播间';
    if (room.state === LiveState.BANNED) return '直播被封禁了！';
    if (isPublisher) {
      if (room.userId !== userId) return '这不是您的直播';
      if (!room.recordId) return '直播已结束';
      return hub.isElsewhere(room, id) ? ELSEWHERE : undefined;
    }
    if (room.state !== LiveState.STARTED) return '直播已结束';
    const ban = banOf(db, room.recordId, userId);
    if (ban?.status === BanStatus.KICK) return ban.reason;
    return isAdmitted(db, room, userId) ? undefined : '这场直播付费后才能看';
  };

  for (const protocol of ['whip', 'whep']) {
    const isPublisher = protocol === 'whip';
    const path = `/live/${protocol}/:roomId(^\\d{1,9})`;

    site.forMembers<Address>('POST', path, async (_, request, reply) => {
      const {params, body, headers} = request;
      const session = sessionOf(db, {hash: headers.authorization?.slice('Bearer '.length)});
      if (!session) return reply.code(403).send({isSucc: -1, succText: '请先登录'});
      const roomId = Number(params.roomId);
      const room = db.get<Room>('SELECT * FROM liveRoom WHERE id = ?', roomId);
      const refused = refusal(session, room, isPublisher);
      if (refused) return reply.code(403).send({isSucc: -1, succText: refused});
      if (!isOffer(body)) return reply.code(400).send({isSucc: -1, succText: '请求无法识别'});
      const answer = await hub
        .connect(session, roomId, body, isPublisher)
        .catch((fault: unknown) => (fault instanceof TooMany ? 'tooMany' : undefined));
      const {recordId = null} = isPublisher ? {} : room!;
      if (answer === 'tooMany') {
        if (recordId) transact(services, push => returnUnseen({db, push}, recordId, session.userId));
        return reply.code(403).send({isSucc: -1, succText: '人太多了，稍后再来'});
      }
      if (!answer) return reply.code(400).send({isSucc: -1, succText: '设备的音视频无法识别'});
      if (recordId && room!.price > 0) noteSeen(db, recordId, session.userId);
      reply.header('Location', `/live/${protocol}/${roomId}/${answer.id}`);
      if (answer.links) reply.header('Link', answer.links);
      reply.header('Access-Control-Expose-Headers', 'Location, Link');
      const {address = ''} = await lookup(request.hostname, 4).catch(() => ({address: ''}));
      return reply.code(201).type('application/sdp').send(reachableAt(address, answer.sdp));
    });

    // The anchor ends the broadcast by this, also when the connection has gone before. One that is merely gone is waited for.
    site.forMembers<Address>('DELETE', `${path}/:id`, async (userId, {params}, reply) => {
      hub.endOf(userId, params.id);
      const roomId = Number(params.roomId);
      const isOwn = db.get('SELECT 1 FROM liveRoom WHERE id = ? AND userId = ?', roomId, userId) !== undefined;
      if (isPublisher && isOwn && !hub.publisherOf(roomId))
        transact(services, push => finish({...services, push}, roomId));
      return reply.code(200).send();
    });
  }
};
