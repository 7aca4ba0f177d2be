/*
 * Checks `listenToBroker` with two users who log in one after the other on the same running app.
 * Pushes are repeated inside `waitFor`, because `onOpen` runs as soon as the subscription has been
 * requested, and an item sent before it takes effect may be lost.
 */
import {expect, test, vi} from 'vitest';
import {configMqtt} from '../../ground/network/configNetwork.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {startApp} from '../../testing/app.ts';
import {listenToBroker} from './listenToBroker.ts';

const {service, logIn, logOut} = await startApp();
Object.assign(configMqtt.client, {emqServerHost: 'localhost', emqServerPort: service.port});

test('the broker brings each user their own items, and tells when there may be some to catch up with', async () => {
  const items: unknown[] = [];
  emitter.addListener(ListenerManager.NAME.socketNews, item => items.push(item));
  const opened = vi.fn();
  await listenToBroker(opened);
  const first = logIn();
  await vi.waitFor(() => expect(opened).toHaveBeenCalledTimes(1));
  await vi.waitFor(() => {
    service.push(first, {for: 'first'});
    expect(items).toContainEqual({for: 'first'});
  });
  logOut();
  // Emptied in place, as the listener holds this very array.
  items.length = 0;
  const second = logIn();
  await vi.waitFor(() => {
    service.push(first, {for: 'first'});
    service.push(second, {for: 'second'});
    expect(items).toContainEqual({for: 'second'});
  });
  expect(items).not.toContainEqual({for: 'first'});
});
