import {vault} from '../platform/vault';
import type {LoginInfo} from './loginStore.ts';

const NAME = 'login';

/** What this run last wrote. Protected storage is slow, and a reader must see a change at once. */
let known: {info: Partial<LoginInfo> | undefined} | undefined;
/** Writes follow each other, or a late one would bring back a user who has logged out. */
let writing: Promise<unknown> = Promise.resolve();

/** The login that outlives the app's runs. */
export const storedLogin = {
  async read(): Promise<Partial<LoginInfo> | undefined> {
    if (known) return known.info;
    const text = await vault.read(NAME);
    // Somebody may have logged in or out while the storage was being read.
    return known ? (known as {info?: Partial<LoginInfo>}).info : text ? JSON.parse(text) : undefined;
  },

  write(info: Partial<LoginInfo>) {
    known = {info};
    const text = JSON.stringify(info);
    inTurn(() => vault.write(NAME, text));
  },

  remove() {
    known = {info: undefined};
    inTurn(() => vault.remove(NAME));
  },

  /** Settles when everything is written. */
  written: () => writing,
};

function inTurn(work: () => Promise<void>) {
  // A failed write leaves the former copy; the record in memory holds all the same.
  writing = writing.then(work).catch(() => {});
}
