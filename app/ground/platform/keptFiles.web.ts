import {browserStore} from './browserStore.ts';

const KEPT = 'kept:';

/** The browser puts large files on the disk, and reads of them what is asked for. */
const inStore = browserStore('files');
const find = (address: string) => inStore<Blob | undefined>('readonly', store => store.get(address));
/** The browser holds a file for each address that it gives, so it gives one for each. */
const given = new Map<string, string>();

export async function fileAt(path: string): Promise<Blob> {
  if (!path.startsWith(KEPT)) return (await fetch(path)).blob();
  const file = await find(path);
  if (!file) throw new Error(`Nothing is kept at ${path}`);
  return file;
}

export const keptFiles = {
  async keep(address: string, path: string) {
    const file = await fileAt(path);
    // Else a browser may clear a site's files when the disk is full.
    void navigator.storage?.persist?.().catch(() => {});
    await inStore('readwrite', store => store.put(file, address));
  },

  async remove(address: string) {
    const shown = given.get(address);
    if (shown) URL.revokeObjectURL(shown);
    given.delete(address);
    await inStore('readwrite', store => store.delete(address));
  },

  async shown(address: string): Promise<string | undefined> {
    const file = given.has(address) ? undefined : await find(address);
    if (file && !given.has(address)) given.set(address, URL.createObjectURL(file));
    return given.get(address);
  },

  picture: (address: string): Promise<Blob | string | undefined> => find(address),
};
