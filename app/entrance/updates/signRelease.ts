/**
 * Signs a release, so that phones install it:
 *
 *   openssl genpkey -algorithm ed25519 -out release.pem          once; keep it safe and out of the repository
 *   node app/entrance/updates/signRelease.ts release.pem                  prints EXPO_PUBLIC_RELEASE_KEY for the app's build
 *   node app/entrance/updates/signRelease.ts release.pem update1.json ruvazu.apk
 *
 * The last form writes the file's checksum and its signature into the manifest.
 */
import {createHash, createPrivateKey, createPublicKey, type KeyObject, sign} from 'node:crypto';
import {readFileSync, writeFileSync} from 'node:fs';
import {statementOf, UPDATE_TYPE} from './manifests.ts';

export const publicKeyOf = (key: KeyObject) =>
  Buffer.from(createPublicKey(key).export({format: 'jwk'}).x as string, 'base64url').toString('base64');

export function signed<M extends {versionCode?: number; version?: string}>(given: M, file: Uint8Array, key: KeyObject) {
  const type = given.versionCode === undefined ? UPDATE_TYPE.HOT : UPDATE_TYPE.HARD;
  const manifest = {...given, sha256: createHash('sha256').update(file).digest('hex')};
  const signature = sign(null, Buffer.from(statementOf(type, manifest)), key);
  return {...manifest, signature: signature.toString('base64')};
}

if (import.meta.main) {
  const [keyFile, manifestFile, packageFile] = process.argv.slice(2);
  const key = createPrivateKey(readFileSync(keyFile));
  if (!manifestFile) console.log(`EXPO_PUBLIC_RELEASE_KEY=${publicKeyOf(key)}`);
  else {
    const manifest = signed(JSON.parse(readFileSync(manifestFile, 'utf8')), readFileSync(packageFile), key);
    writeFileSync(manifestFile, `${JSON.stringify(manifest, null, 2)}\n`);
  }
}
