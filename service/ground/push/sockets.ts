import type {WebSocket} from 'ws';
import type {Database} from '../database.ts';
import {credentialsOf} from '../form.ts';
import {SharedMap} from '../SharedMap.ts';
import {isOpen, type Session, sessionOf} from '../sessions.ts';
import {PATIENCE} from '../some.ts';

const HEARTBEAT = 30_000;
const LOGIN_TIME = 10_000;
/** Close code for callers that show no open session. */
const NO_SESSION = 4401;
/** The push to a phone whose session was ended elsewhere. */
export const LOG_OUT = {pageName: 'logOut'};
/** Bytes that wait for a phone that doesn't read them. It comes back, and asks for what it has missed. */
export const MOST_UNREAD = 1024 * 1024;

type Connection = {socket: WebSocket; session: Session; answered: boolean};

/** The users who have the app open, for processes that have no sockets. */
export const online = new SharedMap<true>('online');

/**
 * The message sockets. A browser can't set headers on a WebSocket and its address would end up in logs, so a client shows
 * its session in its first message. The first heartbeat tells it that it is in.
 */
export function openSockets(db: Database) {
  const users = new Map<number, Set<Connection>>();
  /** Sessions by the room that they are in. */
  const rooms = new Map<string, Set<number>>();
  /** Several tabs of a browser share one. */
  const sessions = new Map<number, Set<Connection>>();

  const accept = (socket: WebSocket) => {
    const timer = setTimeout(() => socket.close(NO_SESSION), LOGIN_TIME);
    socket.once('close', () => clearTimeout(timer));
    socket.on('error', () => socket.terminate());
    socket.once('message', message => {
      clearTimeout(timer);
      guard(socket, () => {
        const session = sessionOf(db, credentialsOf(String(message)));
        if (session) join({socket, session, answered: true});
        else socket.close(NO_SESSION);
      });
    });
  };

  const join = (connection: Connection) => {
    const {socket, session} = connection;
    const own = users.get(session.userId) ?? new Set();
    if (!own.size) online.set(String(session.userId), true);
    users.set(session.userId, own.add(connection));
    const sameSession = sessions.get(session.id) ?? new Set();
    sessions.set(session.id, sameSession.add(connection));
    socket.on('pong', () => (connection.answered = true));
    socket.once('close', () => {
      own.delete(connection);
      if (!own.size && users.get(session.userId) === own) {
        users.delete(session.userId);
        online.set(String(session.userId), null);
      }
      sameSession.delete(connection);
      if (sameSession.size) return;
      sessions.delete(session.id);
      for (const room of rooms.keys()) leave(room, session.id);
    });
    beat(connection);
  };

  const leave = (room: string, sessionId: number) => {
    const inside = rooms.get(room);
    inside?.delete(sessionId);
    if (!inside?.size) rooms.delete(room);
  };

  const beat = ({socket}: Connection) => {
    socket.ping();
    send(socket, {heartbeat: HEARTBEAT});
  };

  const check = (connection: Connection) =>
    guard(connection.socket, () => {
      if (!isOpen(db, connection.session.id)) return connection.socket.close(NO_SESSION);
      if (!connection.answered) return connection.socket.terminate();
      connection.answered = false;
      beat(connection);
    });
  const beats = setInterval(() => users.forEach(own => own.forEach(check)), HEARTBEAT);

  /** Messages to rooms, in their order, each with the sessions that have yet to get it. */
  const due: {message: string; to: number[]}[] = [];

  /** A line for thousands of viewers takes longer than everybody else should wait. */
  function deliver() {
    const end = performance.now() + PATIENCE;
    for (; due.length; due.shift()) {
      const [{message, to}] = due;
      while (to.length) {
        if (performance.now() > end) return void setImmediate(deliver);
        const id = to.pop()!;
        for (const {socket} of sessions.get(id) ?? []) guard(socket, () => isOpen(db, id) && send(socket, message));
      }
    }
  }

  return {
    accept,
    push(userId: number, item: object) {
      for (const {socket, session} of users.get(userId) ?? [])
        guard(socket, () => isOpen(db, session.id) && send(socket, {item}));
    },
    /** Their phones log out, and say so. */
    end(sessionIds: readonly number[]) {
      for (const id of sessionIds)
        for (const {socket} of sessions.get(id) ?? [])
          guard(socket, () => {
            if (isOpen(db, id)) return;
            send(socket, {item: LOG_OUT});
            socket.close(NO_SESSION);
          });
    },
    enter(room: string, sessionId: number) {
      // A session without a connection would hear nothing, and never leave.
      if (sessions.has(sessionId)) rooms.set(room, (rooms.get(room) ?? new Set()).add(sessionId));
    },
    leave,
    peopleIn: (room: string) =>
      new Set(
        [...(rooms.get(room) ?? [])].flatMap(id => [...(sessions.get(id) ?? [])].map(({session}) => session.userId)),
      ),
    isOnline: (userId: number) => users.has(userId),
    toRoom(room: string, item: object) {
      due.push({message: JSON.stringify({item}), to: [...(rooms.get(room) ?? [])]});
      if (due.length === 1) deliver();
    },
    close() {
      clearInterval(beats);
      due.length = 0;
    },
  };
}

function send(socket: WebSocket, message: object | string) {
  if (socket.bufferedAmount > MOST_UNREAD) socket.terminate();
  else socket.send(typeof message === 'string' ? message : JSON.stringify(message));
}

/** A fault, such as of the disk, costs one phone its connection and nobody the service. */
function guard(socket: WebSocket, work: () => void) {
  try {
    work();
  } catch (error) {
    console.error('A socket failed:', error);
    socket.terminate();
  }
}
