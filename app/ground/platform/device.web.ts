// The browser edition has no package that could name its version.
// oxlint-disable-next-line no-restricted-imports
import app from '../../../app.json';
import {randomId} from './randomId';

const {name, version, android} = app.expo;

/** A browser has no brand or model that anything here depends on. */
export const phone = {brand: '', model: '', apiLevel: 0};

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
