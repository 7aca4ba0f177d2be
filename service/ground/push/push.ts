import type {IncomingMessage, Server} from 'node:http';
import type {Duplex} from 'node:stream';
import {WebSocketServer} from 'ws';
import {openBroker} from './broker.ts';
import type {Database} from '../database.ts';
import {whenSessionsEnd} from '../sessions.ts';
import {openSockets} from './sockets.ts';

/** Delivers an item to the user's phones that are connected now; what must not be lost is stored by its feature as well. */
export type Push = {
  (userId: number, item: object): void;
  /** To everybody in a room, such as of a discussion or a live broadcast. */
  toRoom(room: string, item: object): void;
  /** Whoever may be there is the feature's to say. Who loses the connection has to come in again. */
  enter(room: string, sessionId: number): void;
  leave(room: string, sessionId: number): void;
  /** Whether the user has the app open. */
  isOnline(userId: number): boolean;
};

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

  const {toRoom, enter, leave, isOnline} = sockets;
  const push: Push = Object.assign(
    (userId: number, item: object) => {
      sockets.push(userId, item);
      broker.push(userId, item);
    },
    {toRoom, enter, leave, isOnline},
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
