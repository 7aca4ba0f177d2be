import type {Download, Unfinished} from './Download.ts';
import {emitter} from './emitter.ts';

/** The browser takes over and tells nothing more of it, so for the app the download ends here. */
export async function startDownload({urls, id = ''}: Download) {
  window.open(urls[0], '_blank', 'noopener');
  emitter.emit(`downloadCancel${id}`, {cancelData: id});
}

export const stopDownload = (_id = '') => {};
export const bundlePath = async () => '';
export const unfinishedDownload = async (_id: string): Promise<Unfinished | undefined> => undefined;
export const downloadedFile = async (_id: string): Promise<string | undefined> => undefined;
export const removeDownload = (_id: string) => {};
export const fileMatches = async (_path: string, _checksum: string) => false;

/** Script bundles are the server's business here: a browser loads the new one with the page. */
export async function downloadTo(
  _url: string,
  _path: string,
  _onProgress: (received: number, total: number) => void,
  _signal: AbortSignal,
) {
  throw new Error('A browser has no bundle to replace');
}
