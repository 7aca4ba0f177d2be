/*
 * Takes the app's one message socket through logins, the background and restarts of a real
 * service. Pushed items come back through `socketNews` into `items`, and the first of them tells
 * `receiver` whose connection is open. `openings` counts first heartbeats, which tells a new
 * connection from one that was kept. Each step starts from the state that the one before has left.
 */
import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {Platform} from 'react-native';
import {afterAll, beforeAll, expect, test, vi} from 'vitest';
import {WebSocket} from 'ws';
import {type Service, startService} from '../../../../service/server.ts';
import {openSession} from '../../../../service/ground/sessions.ts';
import {emitter, ListenerManager} from '../../shell/ListenerManager.ts';
import {provideLogin} from '../../shell/login.ts';
import {configNetwork, configSocket} from '../configNetwork.ts';
import {HttpConfigStore} from '../HttpConfigStore.ts';
import {IO} from './IO.ts';
import {DataEvent} from './Socket.ts';

// The one of the test environment doesn't get on with the environment's own events.
vi.stubGlobal(
  'WebSocket',
  class extends WebSocket {
    constructor(address: string) {
      super(address);
      // Without a listener this one ends the process, where a phone's is content with `onclose`.
      this.on('error', () => {});
    }
  },
);

/**
 * Shared by every start of the service, since user 8 must be known after a restart without logging
 * in again.
 */
const dataDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
let service: Service;
beforeAll(async () => {
  service = await startService({port: 0, dataDir, seed: false});
  const domain = `localhost:${service.port}`;
  const domainCheckConfig = {...configNetwork.domainCheckConfig, domains: [domain]};
  HttpConfigStore.init({...configNetwork, domainCheckConfig}, {...configSocket, agreement: 'ws://', domain});
});
afterAll(async () => {
  // Comes before the stop, or the socket would go on trying to reconnect.
  IO.close();
  await service.stop();
  rmSync(dataDir, {recursive: true});
});

function logIn(userId: number | undefined) {
  const loginData = userId === undefined ? undefined : openSession(service.db, userId, 'phone');
  // Must be in place before the login is announced: the listener opens the socket at once and
  // takes the identity from here.
  provideLogin({loginData: () => loginData});
  ListenerManager.sendListener(ListenerManager.NAME.login, userId !== undefined);
}

const items: {to: number}[] = [];
/**
 * Goes to both users each time, so whichever item arrives shows who is connected.
 */
const push = () => [7, 8].forEach(to => service.push(to, {to}));

/** The user for whom items arrive from now on; nobody when none come. */
async function receiver() {
  items.length = 0;
  // Pushes again every 20 ms, because a socket may still be opening. After 200 ms without an item
  // the answer is undefined.
  await vi
    .waitFor(() => (push(), expect(items.length).toBeGreaterThan(0)), {timeout: 200, interval: 20})
    .catch(() => {});
  return items[0]?.to;
}

test('the socket follows logins, the foreground and a service that comes back', async () => {
  IO.close();
  const socket = IO.socket();
  expect(IO.socket()).toBe(socket);
  let openings = 0;
  emitter.addListener(ListenerManager.NAME.socketNews, item => items.push(item as {to: number}));
  socket.on(DataEvent.FIRST_HEART_BEAT, () => openings++);
  expect(await receiver()).toBe(undefined);

  logIn(7);
  expect(await receiver()).toBe(7);
  logIn(undefined);
  expect(await receiver()).toBe(undefined);
  logIn(8);
  expect(await receiver()).toBe(8);
  // Telling it twice must not make anybody miss what is pushed meanwhile.
  ListenerManager.sendListener(ListenerManager.NAME.login, true);
  expect(await receiver()).toBe(8);
  // One opening for user 7 and one for user 8: the repeated login has kept the connection.
  expect(openings).toBe(2);

  IO.onAppStateChange('background');
  expect(await receiver()).toBe(8);
  // Only on iOS does going to the background close the socket, so the same call now has another
  // result.
  Object.assign(Platform, {OS: 'ios'});
  IO.onAppStateChange('background');
  expect(await receiver()).toBe(undefined);
  IO.onAppStateChange('active');
  expect(await receiver()).toBe(8);
  expect(openings).toBe(3);

  const {port} = service;
  // The same port again, as the socket's address was set once at the beginning.
  const restart = async () => (service = await startService({port, dataDir, seed: false}));
  await service.stop();
  await restart();
  await vi.waitFor(() => expect(openings).toBe(4));
  // It is away when the app comes to the front.
  await service.stop();
  IO.onAppStateChange('background');
  IO.onAppStateChange('active');
  // Leaves time for the attempt to fail while the service is away, so that the fifth opening comes
  // from the socket's own retry.
  await new Promise(resolve => setTimeout(resolve, 100));
  await restart();
  await vi.waitFor(() => expect(openings).toBe(5));
  expect(await receiver()).toBe(8);
});
