import {connectAsync} from 'mqtt';
import {afterAll, beforeAll, expect, test, vi} from 'vitest';
import {WebSocket} from 'ws';
import {flag, openAction, refuse} from '../action.ts';
import {actions} from '../../actions.ts';
import {type Service, startService} from '../../server.ts';
import {closeSessions, openSession, sessionOf} from '../sessions.ts';

const notice = {
  send: openAction({isRefused: flag()}, ({isRefused}, {push}) => {
    push(7, {isRefused});
    return isRefused ? refuse('不行') : {};
  }),
};

let service: Service;
beforeAll(async () => {
  Object.assign(actions, {notice});
  service = await startService({port: 0, seed: false});
});
afterAll(() => service.stop());

const cookieOf = (userId: number) => `bbsUserId=1;bbsUserHash=${openSession(service.db, userId, '').hash}`;

/** Everything that the socket brings until it is closed. */
function listen(path: string, first: string) {
  const socket = new WebSocket(`ws://localhost:${service.port}${path}`);
  const received: any[] = [];
  socket.on('open', () => socket.send(first));
  socket.on('message', message => received.push(JSON.parse(String(message))));
  const closed = new Promise<number>(resolve => socket.on('close', resolve));
  return {socket, received, closed};
}

test('an item reaches the phones of its user and of nobody else', async () => {
  const own = listen('/websocket', cookieOf(7));
  const second = listen('/websocket', cookieOf(7));
  const other = listen('/websocket', cookieOf(8));
  await expect.poll(() => [own, second, other].map(({received}) => received.length)).toEqual([1, 1, 1]);
  service.push(7, {pmId: 1});
  service.push(8, {pmId: 2});
  await expect
    .poll(() => [own, second, other].map(({received}) => received[1]))
    .toEqual([{item: {pmId: 1}}, {item: {pmId: 1}}, {item: {pmId: 2}}]);
  for (const {socket} of [own, second, other]) socket.terminate();
});

test('a user id without its session opens no socket', async () => {
  const {closed, received} = listen('/websocket', 'bbsUserId=7;bbsUserHash=guess;JSESSIONID=');
  expect(await closed).toBe(4401);
  expect(received).toEqual([]);
});

test('a phone whose session was ended elsewhere is told so and gets no more items; the one that ended it goes on', async () => {
  const own = openSession(service.db, 9, '');
  const stays = listen('/websocket', `bbsUserHash=${own.hash}`);
  const {closed, received} = listen('/websocket', cookieOf(9));
  await expect.poll(() => received.length + stays.received.length).toBe(2);
  closeSessions(service.db, 9, sessionOf(service.db, own)!.id);
  openSession(service.db, 8, '');
  service.push(9, {pmId: 3});
  expect(await closed).toBe(4401);
  expect(received.slice(1)).toEqual([{item: {pageName: 'logOut'}}]);
  expect(stays.received.slice(1)).toEqual([{item: {pmId: 3}}]);
  stays.socket.terminate();
});

async function post(body: string) {
  const headers = {'content-type': 'application/x-www-form-urlencoded'};
  const reply = await fetch(`http://localhost:${service.port}/`, {method: 'POST', headers, body});
  return (await reply.json()) as {isSucc: number; data?: {token: string}};
}

test('what a refused action pushed reaches nobody', async () => {
  const {socket, received} = listen('/websocket', cookieOf(7));
  await expect.poll(() => received.length).toBe(1);
  expect(await post('module=notice&action=send&isRefused=true')).toMatchObject({isSucc: -1});
  await post('module=notice&action=send');
  await expect.poll(() => received[1]).toEqual({item: {isRefused: false}});
  socket.terminate();
});

test('phones that do not read are cut off, while others get their items', async () => {
  const {data} = await brokerToken(cookieOf(7), '10_7');
  const [client, deafClient] = [await connect('10_7', data!.token), await connect('10_7', data!.token)];
  for (const each of [client, deafClient]) await each.subscribeAsync('/zy/+/7', {qos: 2});
  let brought = 0;
  client.on('message', () => brought++);
  const deaf = listen('/websocket', cookieOf(7));
  const healthy = listen('/websocket', cookieOf(7));
  await expect.poll(() => deaf.received.length + healthy.received.length).toBe(2);
  deaf.socket.pause();
  deafClient.stream.pause();
  const SENT = 400;
  for (let n = 1; n <= SENT; n++) {
    service.push(7, {text: 'x'.repeat(50_000)});
    await expect.poll(() => healthy.received.length, {interval: 1}).toBe(n + 1);
  }
  deaf.socket.resume();
  deafClient.stream.resume();
  expect(await deaf.closed).toBe(1006);
  await expect.poll(() => deafClient.connected).toBe(false);
  expect(deaf.received.length).toBeLessThan(SENT);
  await expect.poll(() => brought).toBe(SENT);
  healthy.socket.terminate();
  for (const each of [client, deafClient]) await each.endAsync(true);
});

test('a fault while somebody logs in ends their connection and not the service', async () => {
  const cookie = cookieOf(7);
  const {data} = await brokerToken(cookie, '10_7');
  vi.spyOn(console, 'error').mockReturnValue();
  service.db.run('ALTER TABLE session RENAME TO lost');
  expect(await listen('/websocket', cookie).closed).toBe(1006);
  await expect(connect('10_7', data!.token)).rejects.toThrow();
  service.db.run('ALTER TABLE lost RENAME TO session');
  const {socket, received} = listen('/websocket', cookie);
  await expect.poll(() => received.length).toBe(1);
  socket.terminate();
});

const brokerToken = (cookie: string, userName: string) =>
  post(`module=emq&action=getUserToken&userName=${userName}&cookie=${cookie}`);

const connect = (username: string, password: string) =>
  connectAsync(
    `ws://localhost:${service.port}/mqtt`,
    {username, password, clientId: '7_phone', reconnectPeriod: 0},
    false,
  );

test('the broker brings users their own items and takes nothing from them', async () => {
  const {data} = await brokerToken(cookieOf(7), '10_7');
  const client = await connect('10_7', data!.token);
  // Another tab has the same names.
  const other = await connect('10_7', data!.token);
  const received: string[] = [];
  client.on('message', (_topic, payload) => received.push(String(payload)));
  await client.subscribeAsync('/zy/+/7', {qos: 2});
  for (const foreign of ['/zy/+/8', '/zy/#', '#', '/zy/+/+']) {
    await expect(client.subscribeAsync(foreign), foreign).rejects.toThrow();
  }
  service.push(8, {pmId: 4});
  service.push(7, {pmId: 5});
  await expect.poll(() => received).toEqual(['{"pmId":5}']);

  const ended = new Promise<void>(resolve => client.once('close', () => resolve()));
  client.publish('/zy/push/7', 'forged');
  await ended;
  expect(received).toHaveLength(1);
  expect(other.connected).toBe(true);

  const last = new Promise<string>(resolve => other.once('message', (_topic, payload) => resolve(String(payload))));
  closeSessions(service.db, 7);
  expect(await last).toBe('{"pageName":"logOut"}');
  for (const each of [client, other]) await each.endAsync(true);
});

test('a broker password is issued to its own user alone, and opens no other name', async () => {
  const cookie = cookieOf(7);
  expect(await brokerToken(cookie, '10_8')).toMatchObject({isSucc: -1});
  const {data} = await brokerToken(cookie, '10_7');
  await expect(connect('10_8', data!.token)).rejects.toThrow();
  await expect(connect('10_7', '')).rejects.toThrow();
  closeSessions(service.db, 7);
  await expect(connect('10_7', data!.token)).rejects.toThrow();
});
