import {makeAutoObservable, runInAction} from 'mobx';
import {Platform} from 'react-native';
import type {RecommendedApp} from '../../../service/entrance/apps/index.ts';
import {openLink} from '../../ground/platform/links';
import {isAppInstalled, openApk} from '../../ground/platform/otherApps';
import {goPraise, isIOS} from '../../ground/shell/device.ts';
import {
  cancelListen,
  checkMd5,
  closeListen,
  findFilePath,
  installAPP,
  isDownLoadListen,
  isExistsDownFile,
  newCancel,
  onCompleteListen,
} from '../../ground/shell/downloads.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import {downloadRecommendAPP} from '../updates/index.ts';

const MEGABYTE = 1024 * 1024;

/** Packages on their way, by the names of their files. They go on after their page has gone. */
const inProcessDown = new Set<string>();

/** Another app of ours: in the store, on its way to this phone, or here. */
export class RecommendApkAction {
  readonly app: RecommendedApp;
  state: 'offered' | 'loading' | 'paused' | 'downloaded' | 'installed' = 'offered';
  received = 0;
  total = 0;
  private readonly since = Date.now();
  private before: number | undefined;
  private path = '';

  constructor(app: RecommendedApp) {
    this.app = app;
    makeAutoObservable(this, {app: false});
  }

  private get fileName() {
    return this.app.downloadUrl.split('/').at(-1)!;
  }

  private get task() {
    return {urls: [this.app.downloadUrl, this.app.downloadUrl]};
  }

  /** Megabytes */
  get sizes() {
    return [this.received, this.total].map(bytes => Math.trunc((bytes / MEGABYTE) * 100) / 100);
  }

  get part() {
    return this.total && this.received / this.total;
  }

  /** KB a second since the page was opened. */
  get speed() {
    return Math.trunc((this.received - (this.before ?? this.received)) / Math.max(1000, Date.now() - this.since));
  }

  /**
   * Looks what this phone has of it. That is also done when the app comes back to the front: meanwhile it may have been
   * installed.
   */
  async look() {
    const {packageName} = this.app;
    const isHere = isIOS() || (packageName !== '' && (await isAppInstalled(packageName)));
    if (isHere) return runInAction(() => (this.state = 'installed'));
    runInAction(() => this.state === 'installed' && (this.state = 'offered'));
    const path = await findFilePath(this.fileName);
    // A file of that name may be anybody's.
    if (path && (await checkMd5(path, this.app.MD5Code))) return this.downloaded(path);
    if (inProcessDown.has(this.fileName)) return this.progressed(0, 0);
    const found = await isExistsDownFile(JSON.stringify(this.task), this.fileName);
    if (!found) return;
    const {mCurr, total} = JSON.parse(found) as {mCurr: number; total: number};
    runInAction(() => Object.assign(this, {state: 'paused', received: mCurr, total}));
  }

  /** Follows a download that an earlier visit has begun. */
  follow() {
    isDownLoadListen(this.fileName, this.progressed);
    onCompleteListen(this.fileName, this.downloaded);
    return closeListen;
  }

  /** Opens the app, or gets it here. */
  downloadApp() {
    const {iosUrl, downloadPageUrl, packageName, MD5Code, appName} = this.app;
    if (this.state === 'installed') {
      if (isIOS()) void openLink(iosUrl || downloadPageUrl).catch(() => Log.warn(t('public.feedback.noMarketErr')));
      else openApk(packageName);
      return;
    }
    this.state = 'loading';
    inProcessDown.add(this.fileName);
    Log.warn(t('public.recommend.downloading'));
    void downloadRecommendAPP(
      this.task,
      this.fileName,
      false,
      this.progressed,
      MD5Code,
      appName,
      this.downloaded,
      this.paused,
      this.paused,
    );
  }

  stopDownload() {
    newCancel(this.fileName);
    cancelListen(this.fileName);
    this.follow();
    this.paused();
  }

  install() {
    void installAPP(this.path).catch(() => Log.warn(t('public.download.updateErrorText')));
  }

  /** In a browser this is the page where everybody gets it. */
  openStore() {
    const {packageName, iosUrl, downloadPageUrl} = this.app;
    void goPraise(Platform.OS === 'android' ? packageName : iosUrl, downloadPageUrl);
  }

  private paused = () => {
    inProcessDown.delete(this.fileName);
    runInAction(() => (this.state = 'paused'));
  };

  private progressed = (received: number, total: number) => {
    if (this.state === 'paused') return;
    runInAction(() => {
      this.state = 'loading';
      if (total <= 1) return;
      this.before ??= received;
      Object.assign(this, {received, total});
    });
  };

  private downloaded = (path: string) => {
    inProcessDown.delete(this.fileName);
    runInAction(() => Object.assign(this, {state: 'downloaded', path}));
  };
}
