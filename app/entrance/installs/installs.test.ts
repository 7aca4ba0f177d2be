/*
 * Counts one installation against the test service, first offline and then online, and reads the
 * service's own table to see what arrived.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline} from '../../testing/network.ts';
import {addInstallNum} from './index.ts';

const {service} = await startApp();
const counted = () => service.db.all('SELECT device FROM installation').length;

test('an installation that could not be told is counted at the next start, and once only', async () => {
  goOffline();
  await addInstallNum();
  expect(counted()).toBe(0);
  goOnline();
  await addInstallNum();
  expect(counted()).toBe(1);
  // With the row gone, a second report would show as a new one.
  service.db.run('DELETE FROM installation');
  await addInstallNum();
  expect(counted()).toBe(0);
});
