import {md5} from '@noble/hashes/legacy.js';
import {bytesToHex} from '@noble/hashes/utils.js';

/** Browsers keep what has a lasting address. Only what was found whole goes in here. */
const store = () => caches.open('pictures');

export async function keptPicture(url: string, _md5: string): Promise<string | undefined> {
  return (await (await store()).match(url)) && url;
}

export async function keepPicture(url: string, digest: string) {
  if (await keptPicture(url, digest)) return;
  const answer = await fetch(url);
  const picture = new Uint8Array(await answer.clone().arrayBuffer());
  if (answer.ok && bytesToHex(md5(picture)) === digest) await (await store()).put(url, answer);
}
