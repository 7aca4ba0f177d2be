import type {IncomingMessage, Server} from 'node:http';
import type {Duplex} from 'node:stream';
import {WebSocketServer} from 'ws';
import {openBroker} from './broker.ts';
import type {Database} from '../database.ts';
import {whenSessionsEnd} from '../sessions.ts';
import type {Push} from './push.ts';
import {openSockets} from './sockets.ts';

/** The two roads of pushed items, message socket and MQTT, on the port of the requests. */
export async function openPush(server: Server, db: Database) {
  const sockets = openSockets(db);
  const broker = await openBroker(db);
  const handshake = new WebSocketServer({noServer: true, maxPayload: 64 * 1024});
  const roads = new Map([
    ['/websocket', sockets.accept],
    ['/mqtt', broker.accept],
  ]);

  server.on('upgrade', (request: IncomingMessage, stream: Duplex, head: Buffer) => {
    const accept = roads.get((request.url ?? '').split('?')[0]);
    if (accept) handshake.handleUpgrade(request, stream, head, accept);
    else stream.destroy();
  });

  whenSessionsEnd(db, ids => {
    sockets.end(ids);
    broker.end(ids);
  });

  const {toRoom, enter, leave, peopleIn, isOnline} = sockets;
  const push: Push = Object.assign(
    (userId: number, item: object) => {
      sockets.push(userId, item);
      broker.push(userId, item);
    },
    {toRoom, enter, leave, peopleIn, isOnline},
  );
  return {
    push,
    async close() {
      sockets.close();
      await broker.close();
      for (const client of handshake.clients) client.terminate();
    },
  };
}
