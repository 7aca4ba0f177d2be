// The browser edition has no package that could name its version.
// oxlint-disable-next-line no-restricted-imports
import app from '../../../app.json';
import {randomId} from './randomId';

const {name, version, android} = app.expo;

/** Words that all browsers say of themselves tell nobody anything. */
const COMMON = /^Mozilla\/5\.0 |AppleWebKit\/\S+ \(KHTML, like Gecko\) /g;

/** The browser's name, for the people who read reports. */
export const phone = {brand: '', model: navigator.userAgent.replace(COMMON, '').slice(0, 100), apiLevel: 0};

export const installed = {versionName: version, versionCode: 1, bundleId: android.package, displayName: name};

const KEY = 'deviceId';

export function deviceId() {
  const fresh = randomId();
  try {
    const known = localStorage.getItem(KEY);
    if (!known) localStorage.setItem(KEY, fresh);
    return known ?? fresh;
  } catch {
    // The user lets pages keep nothing.
    return fresh;
  }
}
