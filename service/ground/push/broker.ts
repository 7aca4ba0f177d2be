import {randomUUID} from 'node:crypto';
import {Aedes, type Client} from 'aedes';
import {createWebSocketStream, type WebSocket} from 'ws';
import type {Database} from '../database.ts';
import {tokenOwner} from './emq.ts';
import {isOpen} from '../sessions.ts';
import {LOG_OUT, MOST_UNREAD} from './sockets.ts';

/** The broker has no net of its own: a fault while it asks us something would end the service. */
function orNothing<T>(look: () => T): T | undefined {
  try {
    return look();
  } catch (error) {
    console.error('The broker asked in vain:', error);
  }
}

/** Brings the one item that is for those whose session has ended. */
const ENDED = '/zy/logOut/';

/** The MQTT broker: it brings each user their own pushed items, and takes nothing from anybody. */
export async function openBroker(db: Database) {
  /** Session and user behind each connection. */
  const owners = new WeakMap<object, {sessionId: number; userId: number}>();

  const clients = new Set<Client>();

  const broker = await Aedes.createBroker({
    // At once: the stream below says that it is full only when too much waits.
    drainTimeout: 1,
    preConnect(_client, packet, done) {
      // A second connection with the same client id would end the first one: a stranger's, or that of the browser's other tab.
      packet.clientId = randomUUID();
      // Features store what they push, so a queue for absent phones would only grow.
      packet.clean = true;
      delete packet.will;
      done(null, true);
    },
    authenticate(client, username = '', password, done) {
      const owner = orNothing(() => tokenOwner(db, username, String(password ?? '')));
      if (owner) {
        owners.set(client, owner);
        clients.add(client);
      }
      done(null, owner !== undefined);
    },
    authorizeSubscribe(client, subscription, done) {
      const own = subscription.topic === `/zy/+/${owners.get(client)?.userId}`;
      done(null, own ? subscription : null);
    },
    authorizePublish: (_client, _packet, done) => done(new Error('Only the service publishes')),
    authorizeForward(client, packet) {
      const owner = owners.get(client);
      if (packet.topic.startsWith(ENDED)) return packet;
      return owner && orNothing(() => isOpen(db, owner.sessionId)) ? packet : null;
    },
  });

  broker.on('clientDisconnect', client => void clients.delete(client));

  return {
    accept(socket: WebSocket) {
      const stream = createWebSocketStream(socket, {writableHighWaterMark: MOST_UNREAD});
      stream.on('error', () => socket.terminate());
      broker.handle(stream);
    },
    push(userId: number, item: object) {
      const message = {topic: `/zy/push/${userId}`, payload: JSON.stringify(item), qos: 2, retain: false, dup: false};
      broker.publish({cmd: 'publish', ...message} as Parameters<typeof broker.publish>[0], () => {});
    },
    /** Their phones log out, and say so. */
    end(sessionIds: readonly number[]) {
      for (const client of clients) {
        const {sessionId, userId} = owners.get(client)!;
        if (!sessionIds.includes(sessionId) || orNothing(() => isOpen(db, sessionId)) !== false) continue;
        const message = {
          topic: `${ENDED}${userId}`,
          payload: JSON.stringify(LOG_OUT),
          qos: 0,
          retain: false,
          dup: false,
        };
        client.publish({cmd: 'publish', ...message} as Parameters<typeof client.publish>[0], () => client.close());
      }
    },
    close: () => new Promise<void>(resolve => broker.close(resolve)),
  };
}
