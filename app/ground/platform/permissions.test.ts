/*
 * Runs permissions.ts as Android 34 with a library that refuses everything, and checks both the
 * statuses returned and the codes told to listeners.
 */
import {expect, test, vi} from 'vitest';
import {emitter} from './emitter.ts';
import {check, permissions, request, requestMultiple} from './permissions.ts';

// Vitest lifts the mocks above the imports, as it must here: permissions.ts reads the platform and
// its version once, while it loads.
vi.mock('react-native', () => ({Platform: {OS: 'android', Version: 34}}));
vi.mock('react-native-permissions', () => {
  const name = (_: object, permission: string) => permission;
  return {
    PERMISSIONS: {ANDROID: new Proxy({}, {get: name}), IOS: {}},
    check: async () => 'denied',
    request: async () => 'blocked',
    requestMultiple: async (asked: string[]) => Object.fromEntries(asked.map(permission => [permission, 'blocked'])),
  };
});

test('what Android grants to nobody any more counts as missing, not as refused', async () => {
  const {camera, writeStorage, readStorage} = permissions;
  const told: object[] = [];
  emitter.addListener('requestPermission', codes => told.push(codes));
  expect([await check(camera), await check(writeStorage)]).toEqual(['denied', 'unavailable']);
  expect([await request(camera), await request(readStorage)]).toEqual(['blocked', 'unavailable']);
  await requestMultiple([camera, writeStorage]);
  // The checks tell nobody, so three requests give three entries. "unavailable" is no refusal and
  // is told as "0".
  expect(told).toEqual([{[camera]: '-1'}, {[readStorage]: '0'}, {[camera]: '-1', [writeStorage]: '0'}]);
});
