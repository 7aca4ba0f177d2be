import {vault} from '../platform/vault';
import type {LoginInfo} from './loginStore.ts';

const NAME = 'login';

/** The login as this run last wrote it. Protected storage is slow, and a reader must see a change at once. */
let known: {info: Partial<LoginInfo> | undefined} | undefined;
/** Names the login that this run last read or wrote. In the browser another tab may have put its own in the same place. */
let token: string | undefined;
/** Writes follow each other, or a late one would bring back a user who has logged out. */
let writing: Promise<unknown> = Promise.resolve();

/** The login that outlives the app's runs. */
export const storedLogin = {
  async read(): Promise<Partial<LoginInfo> | undefined> {
    if (known) return known.info;
    const text = await vault.read(NAME);
    // Somebody may have logged in or out while the storage was being read.
    if (known) return (known as {info?: Partial<LoginInfo>}).info;
    const info = text ? JSON.parse(text) : undefined;
    token = tokenOf(info) ?? token;
    return info;
  },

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
      const kept = own && (await vault.read(NAME).then(readToken, () => undefined));
      if (!kept || kept === own) await vault.remove(NAME);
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
  // A failed write leaves the former copy; the record in memory holds all the same.
  writing = writing.then(work).catch(() => {});
}
