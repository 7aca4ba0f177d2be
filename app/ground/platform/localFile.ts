import {File, Paths} from 'expo-file-system';
import {fileAt} from './keptFiles';

export type LocalFile = {
  size: number;
  read(start: number, end: number): Promise<Uint8Array>;
  /** Its MD5 in hexadecimal digits, where the system is quicker at that than a script. */
  digest?(): Promise<string>;
  /** The part of a file that a form sends, or the whole. `done` when it has been sent. */
  body(start?: number, end?: number): Promise<{value: Blob; done(): void}>;
};

/** A file of the user's, by the address that a picker gave, or under which it is kept. */
export async function openLocalFile(path: string, name: string, mime: string): Promise<LocalFile> {
  const file = fileAt(path);
  const read = async (start: number, end: number) => {
    const handle = file.open();
    try {
      handle.offset = start;
      return await handle.readBytes(end - start);
    } finally {
      handle.close();
    }
  };
  // Forms of phones take files by their address.
  const formFile = (uri: string) => ({uri, name, type: mime}) as unknown as Blob;
  return {
    size: file.size ?? 0,
    read,
    digest: () => file.digest('MD5'),
    async body(start, end) {
      if (start === undefined || end === undefined) return {value: formFile(file.uri), done() {}};
      const part = new File(Paths.cache, `part-${Date.now()}-${start}`);
      part.create();
      await part.write(await read(start, end));
      return {value: formFile(part.uri), done: () => part.delete()};
    },
  };
}
