/*
 * Runs the broker client against a service started for these tests, with a login that they switch
 * by hand. `logIn` and `logOut` replace the provided login and then tell the listeners. The client
 * is one for the process, so order matters: the first test ends by releasing it, and the second
 * goes on with its successor.
 */
import {afterAll, beforeAll, expect, test, vi} from 'vitest';
import {WebSocket} from 'ws';
import {type Service, startService} from '../../../../service/server.ts';
import {openSession} from '../../../../service/ground/sessions.ts';
import {ListenerManager} from '../../shell/ListenerManager.ts';
import {Config} from '../../shell/Config.ts';
import {provideLogin} from '../../shell/login.ts';
import {configMqtt, configNetwork, configSocket} from '../configNetwork.ts';
import {HttpConfigStore} from '../HttpConfigStore.ts';
import {initMqttClient, MqttClient, MqttEvent} from './MqttClient.ts';
import {State} from './states.ts';

// The one of the test environment doesn't get on with the environment's own events.
vi.stubGlobal('WebSocket', WebSocket);

let service: Service;
beforeAll(async () => {
  // The config is read in a field initializer, so this throws only as long as `initMqttClient`
  // hasn't run.
  expect(() => new MqttClient()).toThrow('undefined is not an object MqttClient -> mqttClientConfig');
  service = await startService({port: 0, seed: false});
  const host = `localhost:${service.port}`;
  const domainCheckConfig = {...configNetwork.domainCheckConfig, domains: [host]};
  Config.network.domains = [host];
  HttpConfigStore.init({...configNetwork, domainCheckConfig}, configSocket);
  initMqttClient({emqServerScheme: 'ws://', emqServerHost: 'localhost', emqServerPort: service.port}, configMqtt.token);
});
afterAll(() => service.stop());

function logIn(userId: number) {
  const loginData = openSession(service.db, userId, '');
  provideLogin({isLogged: () => true, userId: () => userId, loginData: () => loginData});
  ListenerManager.sendListener(ListenerManager.NAME.login, true);
}

function logOut() {
  provideLogin({isLogged: () => false, userId: () => undefined, loginData: () => undefined});
  ListenerManager.sendListener(ListenerManager.NAME.login, false);
}

test('pushed items follow the user who is logged in', async () => {
  const client = new MqttClient();
  expect(new MqttClient()).toBe(client);
  await expect(client.connect()).rejects.toBe('用户未登录');
  expect(client.state).toBe(State.NOT_LOGIN);

  const items: unknown[] = [];
  client.onListener(MqttEvent.message, ({topic, message}) => items.push([topic, JSON.parse(message)]));
  // Read anew at each connect: after the switch to 8 the same listener subscribes to `/zy/+/8`.
  let userId = 7;
  client.onListener(MqttEvent.connect, () => client.subscribe(`/zy/+/${userId}`));
  logIn(7);
  expect(await Promise.all([client.connectUseName('10_7'), client.connect()])).toEqual(['success', 'success']);
  // Goes to both users each time, so a subscription to the wrong topic would show among the items.
  const push = () => [7, 8].forEach(to => service.push(to, {to}));
  await expect.poll(() => (push(), items[0])).toEqual(['/zy/push/7', {to: 7}]);

  logOut();
  // Without a connection `use` answers false; the reconnect it tries is rejected, since nobody is
  // logged in.
  expect(client.subscribe('/zy/+/7')).toBe(false);
  items.length = 0;
  userId = 8;
  logIn(8);
  await client.connect();
  await expect.poll(() => (push(), items[0])).toEqual(['/zy/push/8', {to: 8}]);
  expect(items).not.toContainEqual(['/zy/push/7', {to: 7}]);

  expect(await client.close()).toBe('success');
  // `close` answers before the connection has ended. Until `release` has run, the constructor
  // still returns the old client.
  await expect.poll(() => new MqttClient() !== client).toBe(true);
  logOut();
});

test('a logout during the connection leaves none behind', async () => {
  const client = new MqttClient();
  logIn(7);
  const connecting = client.connect();
  // Drops `connecting` before the password request has settled, so `isWanted` turns false and
  // `establish` rejects.
  logOut();
  await expect(connecting).rejects.toBe('用户未登录');
  expect(client.isConnected()).toBe(false);
});
