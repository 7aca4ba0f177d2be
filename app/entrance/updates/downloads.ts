/*
 * Carries out the downloads: updates of this app, packages of other apps, and pictures for the
 * album. All updates run through one `UpdateDownload`, so silent, background and foreground orders
 * meet in the same state. Taking up an offer checks the connection, closes the offer and then
 * starts the update. Other apps' packages bypass that object and go to `newDownload`.
 */
import type {OverlayHandle} from '../../ground/kit/overlay.tsx';
import {saveToAlbum} from '../../ground/platform/album';
import {connectionNow} from '../../ground/platform/connection';
import {installAPP, newCancel, newDownload} from '../../ground/shell/downloads.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import {askChoice, DOWNLOADED, newShowInstall, showInstall, showOffer} from './dialogs.tsx';
import type {DownloadModalProps} from './DownloadModal.tsx';
import {UpdateDownload, type UpdateOrder} from './UpdateDownload.ts';

const update = new UpdateDownload();
/**
 * The offer now on the screen, if there is one. `closeOffer` clears it, so a handle is not closed
 * twice.
 */
let offer: OverlayHandle | undefined;

export const isDownloading = () => update.isRunning;

function closeOffer() {
  offer?.close();
  offer = undefined;
}

/**
 * An earlier offer has to close first: its handle is overwritten below, and nothing here could
 * close it afterwards.
 */
export function showDownload({onPressLater, ...rest}: DownloadModalProps) {
  closeOffer();
  // Closes before it calls back, so an offer that the callback opens is not closed along with this
  // one.
  const later = () => {
    closeOffer();
    onPressLater?.();
  };
  offer = showOffer({...rest, onPressLater: later});
}

/** The present connection. A user without one is told so. */
async function findConnection() {
  const connection = await connectionNow();
  if (connection.isConnected) return connection;
  Log.warn(t('public.download.checkNet'));
}

/** Takes up the offer: with a progress dialog, or behind the app. */
export async function downloadAPP({isShowProgress = false, ...order}: UpdateOrder & {isShowProgress?: boolean}) {
  // Without a connection the offer stays open, and the user can take it up again later.
  if (!(await findConnection())) return;
  closeOffer();
  if (!isShowProgress) Log.warn(t('public.download.waitDownload'));
  await update.start(order, isShowProgress ? 'foreground' : 'background');
}

/** Gets an update ready without a word. */
export const silentDownload = (order: UpdateOrder) => update.start(order, 'silent');

/** Downloads another app's package; its file name is also the id of the download. */
export async function downloadRecommendAPP(
  task: {urls: readonly string[]},
  fileName: string,
  isDisplayNo: boolean,
  onProgress: (received: number, total: number, isRunning?: boolean) => void,
  md5: string,
  appName: string,
  onDone?: (path: string) => void,
  onError?: () => void,
  onDecline?: () => void,
) {
  const connection = await findConnection();
  if (!connection) return onDecline?.();
  // Kept as a function because on a cellular connection it has to wait for the user's "yes".
  const start = () =>
    newDownload(
      task,
      fileName,
      md5,
      (received, total) => onProgress(received, total, true),
      () => {
        newCancel(fileName);
        onError?.();
        Log.warn(`${appName}已暂停，请检查网络后重试`);
      },
      () => {},
      path => {
        // One of one means complete. The third argument is left out here, while every report
        // during the download passes true.
        onProgress(1, 1);
        const install = () =>
          void installAPP(path).catch(() => showInstall(isDisplayNo, undefined, DOWNLOADED.unusable));
        newShowInstall(isDisplayNo, install, appName);
        onDone?.(path);
      },
    );
  // A refusal ends in `onDecline`, just like a missing connection. The promise doesn't wait for
  // the answer.
  if (!connection.isCellular) return start();
  void askChoice({
    text: t('public.download.netCheck'),
    textYes: t('public.download.yes'),
    textNo: t('public.download.no'),
    isDisplayNo,
    onPressDo: start,
    onPressDoNot: onDecline,
  });
}

/** Saves a picture, given as its address or as PNG data, into the phone's album. */
export async function downloadImgToAlbum(picture: string) {
  // A failed save rejects, so the caller gets true only after a successful one.
  await saveToAlbum(picture);
  return true;
}
