export type Download = {
  /** Asked in turn until one gives the file. */
  urls: readonly string[];
  /** Names its events and its file. The app's own update has none. */
  id?: string;
  /** MD5 or SHA-256 in hex digits. A file that doesn't match counts as not downloaded. */
  checksum?: string;
};

/** Bytes on the phone, and bytes in all. */
export type Unfinished = {mCurr: number; total: number};

/** The events of each download, under its name with its id behind it. */
export type DownloadEvents = {
  downloadLoading: {receiveBytes: number; totalBytes: number};
  downloadOnComplete: {onCompleteData: string};
  downloadCancel: {cancelData: unknown};
  downloadError: void;
};

declare module './emitter.ts' {
  interface Events {
    [loading: `downloadLoading${string}`]: DownloadEvents['downloadLoading'];
    [complete: `downloadOnComplete${string}`]: DownloadEvents['downloadOnComplete'];
    [cancel: `downloadCancel${string}`]: DownloadEvents['downloadCancel'];
    [error: `downloadError${string}`]: DownloadEvents['downloadError'];
  }
}
