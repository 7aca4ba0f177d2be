import type {WebSocket} from 'ws';
import type {Database} from '../database.ts';
import {credentialsOf} from '../form.ts';
import {isOpen, type Session, sessionOf} from '../sessions.ts';

const HEARTBEAT = 30_000;
const LOGIN_TIME = 10_000;
/** Close code for callers that show no open session. */
const NO_SESSION = 4401;

type Connection = {socket: WebSocket; session: Session; answered: boolean};

/**
 * The message sockets. A browser can't set headers on a WebSocket and its address would end up in logs, so a client shows
 * its session in its first message. The first heartbeat tells it that it is in.
 */
export function openSockets(db: Database) {
  const users = new Map<number, Set<Connection>>();

  const accept = (socket: WebSocket) => {
    const timer = setTimeout(() => socket.close(NO_SESSION), LOGIN_TIME);
    socket.once('close', () => clearTimeout(timer));
    socket.on('error', () => socket.terminate());
    socket.once('message', message => {
      clearTimeout(timer);
      const session = sessionOf(db, credentialsOf(String(message)));
      if (session) join({socket, session, answered: true});
      else socket.close(NO_SESSION);
    });
  };

  const join = (connection: Connection) => {
    const {socket, session} = connection;
    const own = users.get(session.userId) ?? new Set();
    users.set(session.userId, own.add(connection));
    socket.on('pong', () => (connection.answered = true));
    socket.once('close', () => {
      own.delete(connection);
      if (!own.size && users.get(session.userId) === own) users.delete(session.userId);
    });
    beat(connection);
  };

  const beat = ({socket}: Connection) => {
    socket.ping();
    socket.send(JSON.stringify({heartbeat: HEARTBEAT}));
  };

  const check = (connection: Connection) => {
    if (!isOpen(db, connection.session.id)) return connection.socket.close(NO_SESSION);
    if (!connection.answered) return connection.socket.terminate();
    connection.answered = false;
    beat(connection);
  };
  const beats = setInterval(() => users.forEach(own => own.forEach(check)), HEARTBEAT);

  return {
    accept,
    push(userId: number, item: object) {
      for (const {socket, session} of users.get(userId) ?? [])
        if (isOpen(db, session.id)) socket.send(JSON.stringify({item}));
    },
    close: () => clearInterval(beats),
  };
}
