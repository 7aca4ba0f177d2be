import {vault} from '../platform/vault';
import {insist} from '../shell/insist.ts';
import type {LoginInfo} from './loginStore.ts';

const NAME = 'login';
/** Milliseconds, after which a storage that has failed is tried again. Pauses between writes grow to the longest. */
const PAUSE = 1000;
const LONGEST = 60_000;

/** The login as this run last wrote it. Protected storage is slow, and a reader must see a change at once. */
let known: {info: Partial<LoginInfo> | undefined} | undefined;
/** Names the login that this run last read or wrote. In the browser another tab may have put its own in the same place. */
let token: string | undefined;
/** Writes follow each other, or a late one would bring back a user who has logged out. */
let writing: Promise<unknown> = Promise.resolve();

/**
 * The login that outlives the app's runs. Phones and browsers may refuse their protected storage for a while, which doesn't mean
 * that nothing is kept there.
 */
export const storedLogin = {
  /** Fails when the storage still doesn't open at the second try: the app can't wait for it. */
  async read(): Promise<Partial<LoginInfo> | undefined> {
    if (known) return known.info;
    const text = await insist(() => vault.read(NAME));
    // Somebody may have logged in or out while the storage was being read.
    if (known) return (known as {info?: Partial<LoginInfo>}).info;
    const info = text ? JSON.parse(text) : undefined;
    token = tokenOf(info) ?? token;
    return info;
  },

  /** Settles when the storage can be read. Its user stands there as a guest until then, so no pause grows. */
  readable: () => untilDone(storedLogin.read, PAUSE),

  /** Puts a login into the storage before it holds. */
  keep(info: Partial<LoginInfo>) {
    const text = JSON.stringify(info);
    inTurn(() => vault.write(NAME, text));
    return writing;
  },

  write(info: Partial<LoginInfo>) {
    known = {info};
    token = tokenOf(info);
    const text = JSON.stringify(info);
    inTurn(() => vault.write(NAME, text));
  },

  /** Leaves the login of another tab alone. */
  remove() {
    const own = token;
    const removed = {info: undefined};
    known = removed;
    inTurn(async () => {
      if ((await vault.read(NAME).then(readToken, () => own)) === own) await vault.remove(NAME);
      // A login that another tab keeps from now on serves this one too.
      if (known === removed) known = undefined;
    });
  },

  /** Settles when everything is written. */
  written: () => writing,
};

const tokenOf = (info?: Partial<LoginInfo>) => info?.userIdentity?.loginData?.autoLoginToken;
const readToken = (text?: string) => (text ? tokenOf(JSON.parse(text)) : undefined);

function inTurn(work: () => Promise<void>) {
  // Until it is done the former copy is there. Without it the next start would bring back who has left.
  writing = writing.then(() => untilDone(work));
}

async function untilDone(work: () => Promise<unknown>, longest = LONGEST) {
  for (let pause = PAUSE; ; pause = Math.min(pause * 2, longest)) {
    try {
      return void (await work());
    } catch {
      await new Promise(resolve => setTimeout(resolve, pause));
    }
  }
}
