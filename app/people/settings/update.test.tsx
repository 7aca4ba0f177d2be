/*
 * Walks through the update check on the settings page, from a made-up release manifest to the
 * offer of the app store.
 */
import {Keyboard, Platform} from 'react-native';
import {expect, test, vi} from 'vitest';
import {UpdateChecker} from '../../entrance/updates/index.ts';
import {getVersion} from '../../ground/shell/device.ts';
import {startApp} from '../../testing/app.ts';
import {openPage, press, see} from '../../testing/screen.tsx';
import {initSettings} from './index.ts';

const {told} = await startApp();
// Registers homeSet, which openPage needs below.
initSettings();

test('whoever looks for an update on a phone is offered the newer release', async () => {
  Object.assign(Platform, {OS: 'android'});
  // Browsers don't know where theirs is.
  Object.assign(Keyboard, {metrics: () => undefined});
  // A data URL serves the manifest without a network. The closing # turns anything appended to it
  // into a fragment, which leaves the JSON intact.
  const manifest = encodeURIComponent(JSON.stringify({versionCode: 900, versionName: '9.0.0'}));
  vi.spyOn(UpdateChecker, 'getUrls').mockResolvedValueOnce([`data:application/json,${manifest}#`]);
  await openPage('homeSet');
  const {versionName} = await getVersion();
  // The row is found by its title and version run together, so the version must have arrived
  // first.
  await see(`检查更新${versionName}`);
  await press(`检查更新${versionName}`);
  await see('前往应用商店更新');
  expect(told).toEqual([]);
});
