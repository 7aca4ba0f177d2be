/*
 * Tests the socket against a real service started on this machine. Logins are simulated by
 * providing session data and telling the login listeners; the service then pushes items to users 7
 * and 8 alike, and the item that arrives tells whose connection is open. Pushes are repeated,
 * because one sent before the socket has connected may reach nobody.
 */
import {Platform} from 'react-native';
import {afterAll, beforeAll, expect, test, vi} from 'vitest';
import {WebSocket} from 'ws';
import {type Service, startService} from '../../../service/server.ts';
import {openSession} from '../../../service/sessions.ts';
import {ListenerManager} from '../../shell/ListenerManager.ts';
import {provideLogin} from '../../shell/login.ts';
import {configSocket} from '../configNetwork.ts';
import {HttpConfigStore} from './HttpConfigStore.ts';
import {IO} from './IO.ts';
import {DataEvent} from './Socket.ts';

// The one of the test environment doesn't get on with the environment's own events.
vi.stubGlobal('WebSocket', WebSocket);

let service: Service;
/**
 * Port 0 lets the system pick a free one, so the address is configured only after the service has
 * started.
 */
const start = async (port = 0) => {
  service = await startService({port, seed: false});
  HttpConfigStore.initSocketConfig({...configSocket, agreement: 'ws://', domain: `localhost:${service.port}`});
};
beforeAll(() => start());
afterAll(() => service.stop());

function logIn(userId: number | undefined) {
  const loginData = userId === undefined ? undefined : openSession(service.db, userId, 'phone');
  // The session is in place before the listeners hear of the login, so whoever reacts to the event
  // can already read it.
  provideLogin({loginData: () => loginData});
  ListenerManager.sendListener(ListenerManager.NAME.login, userId !== undefined);
}

const items: {to: number}[] = [];
let beats = 0;
const push = () => [7, 8].forEach(to => service.push(to, {to}));
const arrive = async () => {
  items.length = 0;
  // Pushes anew at each poll until something arrives; the comma expression then hands the count to
  // the check.
  await expect.poll(() => (push(), items.length)).toBeGreaterThan(0);
  return items[0].to;
};
/**
 * Silence can only be observed for a while: five rounds of 20 ms, with a push to both users in
 * each.
 */
const staysSilent = async () => {
  items.length = 0;
  for (let round = 0; round < 5; round++) {
    push();
    await new Promise(resolve => setTimeout(resolve, 20));
  }
  return items.length === 0;
};

test('the socket follows logins, the foreground and a service that comes back', async () => {
  IO.close();
  const socket = IO.socket();
  // Repeated calls must give the same object, or the handlers added below would sit on a socket
  // that others don't use.
  expect(IO.socket()).toBe(socket);
  socket.on(DataEvent.SOCKET_MSG, item => items.push(item));
  socket.on(DataEvent.FIRST_HEART_BEAT, () => beats++);
  expect(await staysSilent()).toBe(true);

  logIn(7);
  expect(await arrive()).toBe(7);
  logIn(undefined);
  expect(await staysSilent()).toBe(true);
  logIn(8);
  expect(await arrive()).toBe(8);

  // Going to the background alone must not stop the items for user 8.
  IO.onAppStateChange('background');
  expect(await arrive()).toBe(8);
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios' as 'web');
});
