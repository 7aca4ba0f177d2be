/*
 * Turns a picked or kept address into one blob, whose slices serve both reading and sending.
 */
import {fileAt} from './keptFiles.web.ts';

export type LocalFile = {
  size: number;
  read(start: number, end: number): Promise<Uint8Array>;
  digest?(): Promise<string>;
  body(start?: number, end?: number): Promise<{value: Blob; done(): void}>;
};

export async function openLocalFile(path: string, name: string, mime: string): Promise<LocalFile> {
  const blob = await fileAt(path);
  return {
    size: blob.size,
    read: async (start, end) => new Uint8Array(await blob.slice(start, end).arrayBuffer()),
    // Without bounds `slice` gives the whole blob; no temporary file arises, so `done` does
    // nothing.
    body: async (start, end) => ({value: new File([blob.slice(start, end)], name, {type: mime}), done() {}}),
  };
}
