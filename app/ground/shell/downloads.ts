import type {Download, DownloadEvents} from '../platform/Download.ts';
import {
  downloadedFile,
  downloadTo,
  fileMatches,
  startDownload,
  stopDownload,
  unfinishedDownload,
} from '../platform/downloads';
import {emitter} from '../platform/emitter.ts';
import {getUpdateDataLoader, isIOS} from './device.ts';

type Progress = (received: number, total: number) => void;
type OnError = (reason?: unknown, tried?: number) => void;
type OnCancel = (data: unknown) => void;
/** The path of a downloaded package, or the name of a script bundle's own ending. */
type OnDone = (result: string) => void;

/** Ends by id what a download's own caller, and the pages that look on, listen to. */
const callers = new Map<string, () => void>();
const onlookers = new Map<string, (() => void)[]>();

type Handlers = {[Name in keyof DownloadEvents]?: (payload: DownloadEvents[Name]) => void};

/** Each handler hears its event until the first that is no progress. */
function listen(id: string, handlers: Handlers) {
  const subscriptions = (Object.entries(handlers) as [keyof Handlers, (payload: any) => void][]).map(
    ([name, handler]) =>
      emitter.addListener(`${name}${id}`, payload => {
        if (name !== 'downloadLoading') stop();
        handler(payload);
      }),
  );
  const stop = () => subscriptions.forEach(subscription => subscription.remove());
  return stop;
}

function follow(id: string, onProgress: Progress, handlers: Handlers) {
  callers.get(id)?.();
  const downloadLoading = ({receiveBytes, totalBytes}: DownloadEvents['downloadLoading']) =>
    onProgress(receiveBytes, totalBytes);
  callers.set(id, listen(id, {downloadLoading, ...handlers}));
}

/**
 * Fetches an update of the app itself. A package counts only when it matches the checksum. iOS takes only script bundles: there
 * each call tries one address, and the caller decides whether to call again for the next.
 */
export function download(
  urls: readonly string[],
  version: unknown,
  checksum: string | undefined,
  bundle: unknown,
  onProgress: Progress,
  onError: OnError,
  onCancel: OnCancel,
  onDone: OnDone,
) {
  if (isIOS() || bundle !== undefined) return void downloadBundle(urls, onProgress, onError, onCancel, onDone);
  follow('', onProgress, {
    downloadError: () => onError(),
    downloadCancel: ({cancelData}) => onCancel(cancelData),
    downloadOnComplete: ({onCompleteData}) => onDone(onCompleteData),
  });
  void startDownload({urls, checksum});
}

type Fetch = (url: string, onProgress: Progress) => Promise<unknown>;

/** Downloads from one address after the other, a new one for each call after a failure. */
export function inRotation(fetch: Fetch) {
  let tried = 0;
  return async (
    urls: readonly string[],
    onProgress: Progress,
    onError: OnError,
    onCancel: OnCancel,
    onDone: OnDone,
  ) => {
    if (tried >= urls.length) tried = 0;
    let size = 0;
    try {
      await fetch(urls[tried], (received, total) => onProgress(received, (size = total)));
    } catch (error) {
      // A user who cancels has nothing against the address.
      if ((error as Error).name === 'AbortError') return onCancel(undefined);
      return onError('iosDownloadError', ++tried);
    }
    tried = 0;
    onProgress(size, size);
    onDone(isIOS() ? 'iosHotUpdated' : 'hotUpdated');
  };
}

let bundleDownload = new AbortController();

const downloadBundle = inRotation(async (url, onProgress) => {
  bundleDownload.abort();
  bundleDownload = new AbortController();
  const path = await getUpdateDataLoader().getBundlePath();
  await downloadTo(url, `${path}.td`, onProgress, bundleDownload.signal);
});

export const cancel = () => stopDownload();
export const ioscancel = () => bundleDownload.abort();

/** A file under an id of its own, such as another app's package. Its checksum is tested before it counts as there. */
export function newDownload(
  task: Pick<Download, 'urls'>,
  id: string,
  checksum: string | undefined,
  onProgress: Progress,
  onError: OnError,
  onCancel: OnCancel,
  onDone: OnDone,
) {
  follow(id, onProgress, {
    downloadError: () => onError(false),
    downloadCancel: ({cancelData}) => onCancel(cancelData),
    downloadOnComplete: ({onCompleteData}) => onDone(onCompleteData),
  });
  void startDownload({urls: task.urls, id, checksum});
}

export const newCancel = (id: string) => stopDownload(id);

/** Ends the listening of the download's caller, too. */
export function cancelListen(id: string) {
  callers.get(id)?.();
  callers.delete(id);
  endLooking(id);
}

function endLooking(id: string) {
  onlookers.get(id)?.forEach(stop => stop());
  onlookers.delete(id);
}

const lookOn = (id: string, handlers: Handlers) =>
  void onlookers.set(id, [...(onlookers.get(id) ?? []), listen(id, handlers)]);

/** For a page that finds the download running. */
export const isDownLoadListen = (id: string, onProgress: Progress) =>
  lookOn(id, {downloadLoading: ({receiveBytes, totalBytes}) => onProgress(receiveBytes, totalBytes)});
export const onCompleteListen = (id: string, onDone: OnDone) =>
  lookOn(id, {downloadOnComplete: ({onCompleteData}) => onDone(onCompleteData)});

/** The page goes away; its downloads go on. */
export const closeListen = () => [...onlookers.keys()].forEach(endLooking);

/** JSON text of the bytes that an unfinished download has on the phone and in all. */
export async function isExistsDownFile(_task: string, id: string) {
  const found = await unfinishedDownload(id);
  return found && JSON.stringify({mCurr: found.mCurr, total: found.total});
}

export const findFilePath = downloadedFile;

export const checkMd5 = (path: string, md5: string) => fileMatches(path, md5).catch(() => false);

/** The pictures of a bundle lie in the package. */
export const iosCopyPicture = async () => {};

export {installPackage as installAPP} from '../platform/otherApps';
export {restartApp as restartAPP} from '../platform/app.ts';
