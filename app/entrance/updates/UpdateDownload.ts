import {connectionNow} from '../../ground/platform/connection';
import {getUpdateDataLoader, isIOS} from '../../ground/shell/device.ts';
import * as downloads from '../../ground/shell/downloads.ts';
import {Log} from '../../ground/shell/Log.ts';
import {DOWNLOADED, showInstall, showProgress} from './dialogs.tsx';
import {UPDATE_TYPE} from './manifests.ts';
import {isGenuine} from './signature.ts';
import {UpdateChecker} from './UpdateChecker.ts';

export type UpdateOrder = {
  /** The addresses of the file; each is tried. */
  urls: readonly string[];
  version?: unknown;
  /** Tested before the download counts as complete. */
  checksum?: string;
  /** Names the script bundle to the loader. */
  bundle?: unknown;
  /** Leaves the user no way to put it off. */
  isDisplayNo?: boolean;
  /** Asks before the app installs or restarts. */
  askFirst?: boolean;
  text?: string;
};
/** A silent one gets an update ready before anybody asks for it. */
type Mode = 'foreground' | 'background' | 'silent';

const MOST_RETRIES = 3;
const RETRY = 5000;
const NEXT_ADDRESS = 1000;
const CANCELLED = 200;

/** A new script bundle waits for the next start. */
export let hotUpdated = false;

/** What the phone does for an update. */
const phone = {...downloads, connectionNow, getUpdateDataLoader, isIOS, isGenuine};

export type Phone = typeof phone;

/** The download of an update of the app itself, of which there is one at a time. */
export class UpdateDownload {
  isRunning = false;
  private readonly phone: Phone;
  private dialog: ReturnType<typeof showProgress> | undefined;
  private retry: ReturnType<typeof setTimeout> | undefined;
  /** Counts the attempts, so that what an abandoned one still reports is not taken for the present one's. */
  private attempt = 0;

  constructor(own: Phone = phone) {
    this.phone = own;
  }

  async start(order: UpdateOrder, mode: Mode, retries = 0) {
    const isSilent = mode === 'silent';
    if (isSilent && !(await this.isForFree())) return;
    clearTimeout(this.retry);
    const attempt = ++this.attempt;
    const current =
      <Values extends unknown[]>(handle: (...values: Values) => unknown) =>
      (...values: Values) =>
        void (attempt === this.attempt && handle(...values));

    // Whoever presses while a silent one runs takes it over, and sees how far it is.
    this.isRunning = !isSilent;
    this.dialog?.close();
    this.dialog = mode === 'foreground' ? showProgress({text: order.text, onPress: () => this.cancel()}) : undefined;
    this.phone.download(
      order.urls,
      order.version,
      order.checksum,
      order.bundle,
      current((received, total) => this.progressed(order, received, total)),
      current((reason, tried) => this.failed(order, mode, retries, reason === 'iosDownloadError' ? tried : undefined)),
      current(() =>
        setTimeout(
          current(() => this.end()),
          CANCELLED,
        ),
      ),
      current(result => this.completed(order, mode, result, attempt).catch(() => this.end())),
    );
  }

  /** Also ends the wait for another attempt. */
  cancel() {
    this.attempt++;
    this.stopPhone();
    this.end();
  }

  /** Bundles and packages are downloaded in different ways. */
  private stopPhone() {
    this.phone.ioscancel();
    this.phone.cancel();
  }

  private end() {
    clearTimeout(this.retry);
    this.isRunning = false;
    this.dialog?.close();
    this.dialog = undefined;
  }

  private progressed({text}: UpdateOrder, received: number, total: number) {
    if (!Number.isFinite(received) || !Number.isFinite(total)) return;
    this.dialog?.update({text, receiveBytes: received, totalBytes: total, onPress: () => this.cancel()});
  }

  /** `tried` counts the addresses where each attempt takes the next one. */
  private failed(order: UpdateOrder, mode: Mode, retries: number, tried?: number) {
    const byAddress = tried !== undefined;
    const again = byAddress ? tried < order.urls.length : retries < MOST_RETRIES;
    const isSeen = mode === 'foreground';
    this.stopPhone();
    if (!again) {
      this.end();
      if (isSeen) Log.warn('下载失败，请检查网络后再试');
      return;
    }
    if (isSeen) Log.warn(`下载失败，正在进行第 ${byAddress ? tried : retries + 1} 次重试`);
    const next = () => void this.start(order, mode, byAddress ? retries : retries + 1);
    this.retry = setTimeout(next, byAddress ? NEXT_ADDRESS : RETRY);
  }

  private async completed(order: UpdateOrder, mode: Mode, result: string, attempt: number) {
    const isBundle = result === 'iosHotUpdated' || result === 'hotUpdated';
    const genuine = await this.isOurs(result, isBundle).catch(() => false);
    if (attempt !== this.attempt) return;
    const isSilent = mode === 'silent';
    if (!genuine) {
      this.end();
      if (!isSilent) showInstall(order.isDisplayNo, undefined, DOWNLOADED.forged);
      return;
    }
    const isUsable = !isBundle || (await this.installBundle(order.bundle));
    this.end();
    if (!isUsable) return;
    if (result === 'hotUpdated') hotUpdated = true;
    if (isSilent) return;
    if (result === 'iosHotUpdated') return showInstall(order.isDisplayNo, this.phone.restartAPP, DOWNLOADED.iosBundle);
    const installPackage = () =>
      void this.phone.installAPP(result).catch(() => showInstall(order.isDisplayNo, undefined, DOWNLOADED.unusable));
    const install = isBundle ? this.phone.restartAPP : installPackage;
    if (order.askFirst) showInstall(order.isDisplayNo, install, isBundle ? DOWNLOADED.bundle : DOWNLOADED.package);
    else install();
  }

  /** Mirrors and networks can put any file in place of ours, and old ones of ours: nothing runs that isn't signed and newer. */
  private async isOurs(result: string, isBundle: boolean) {
    if (!(await UpdateChecker.isNewer(isBundle ? UPDATE_TYPE.HOT : UPDATE_TYPE.HARD))) return false;
    if (!isBundle) return this.phone.isGenuine(UPDATE_TYPE.HARD, UpdateChecker.serverVersionManifest, result);
    const path = await this.phone.getUpdateDataLoader().getBundlePath();
    return this.phone.isGenuine(UPDATE_TYPE.HOT, UpdateChecker.serverHotVersionManifest, `${path}.td`);
  }

  /** Nobody pays for bytes that they haven't asked for. */
  private async isForFree() {
    const {isConnected, isCellular} = await this.phone.connectionNow();
    return isConnected && !isCellular;
  }

  private async installBundle(bundle: unknown) {
    const version = UpdateChecker.serverHotVersionManifest?.version;
    if (!version) return false;
    try {
      await this.phone.iosCopyPicture();
      return (await this.phone.getUpdateDataLoader().setJsBundleName(version, bundle)) !== false;
    } catch {
      return false;
    }
  }
}
