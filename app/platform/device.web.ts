// The browser edition has no package that could name its version.
// oxlint-disable-next-line no-restricted-imports
import app from '../../app.json';

const {name, version, android} = app.expo;

/** A browser has no brand or model that anything here depends on. */
export const phone = {brand: '', model: '', apiLevel: 0};

export const installed = {versionName: version, versionCode: 1, bundleId: android.package, displayName: name};

const KEY = 'deviceId';

export function deviceId() {
  const known = localStorage.getItem(KEY);
  if (known) return known;
  // Not crypto.randomUUID: pages served without TLS don't have it.
  const fresh = Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join(
    '',
  );
  localStorage.setItem(KEY, fresh);
  return fresh;
}
