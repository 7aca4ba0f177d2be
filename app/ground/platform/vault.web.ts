import {browserStore} from './browserStore.ts';

type Sealed = {iv: Uint8Array<ArrayBuffer>; bytes: ArrayBuffer};

const KEY = ' key';
const inStore = browserStore('vault');

/**
 * Small texts, encrypted with a key that the browser uses for this page but never hands out: a copy of the profile's files
 * or of the database is worth nothing elsewhere.
 */
export const vault = {
  async read(name: string): Promise<string | undefined> {
    const sealed = await inStore<Sealed | string | undefined>('readonly', store => store.get(name));
    // Something will be written soon, and a page that is left meanwhile loses it: the key takes longest.
    if (!sealed && globalThis.crypto?.subtle) void secretKey().catch(() => {});
    if (!sealed || typeof sealed === 'string') return sealed;
    const bytes = await crypto.subtle.decrypt({name: 'AES-GCM', iv: sealed.iv}, await secretKey(), sealed.bytes);
    return new TextDecoder().decode(bytes);
  },

  async write(name: string, text: string) {
    const sealed = await seal(text);
    await inStore('readwrite', store => store.put(sealed, name));
  },

  async remove(name: string) {
    await inStore('readwrite', store => store.delete(name));
  },
};

async function seal(text: string): Promise<Sealed | string> {
  // Browsers encrypt only for pages that came over TLS or from this computer. In a home network the text stays as it is.
  if (!globalThis.crypto?.subtle) return text;
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const bytes = await crypto.subtle.encrypt({name: 'AES-GCM', iv}, await secretKey(), new TextEncoder().encode(text));
  return {iv, bytes};
}

async function secretKey() {
  const find = () => inStore<CryptoKey | undefined>('readonly', store => store.get(KEY));
  const known = await find();
  if (known) return known;
  const fresh = await crypto.subtle.generateKey({name: 'AES-GCM', length: 256}, false, ['encrypt', 'decrypt']);
  // Another tab may have been faster: its key stays, and `add` fails.
  await inStore('readwrite', store => store.add(fresh, KEY)).catch(() => {});
  return (await find())!;
}
