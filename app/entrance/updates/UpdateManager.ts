import {makeAutoObservable, runInAction} from 'mobx';
import {Platform} from 'react-native';
import {isIOS, replacesBundles} from '../../ground/shell/device.ts';
import {downloadAPP, isDownloading, showDownload, silentDownload} from './downloads.ts';
import {UPDATE_TYPE} from './manifests.ts';
import {goPraise} from './RatingPrompt.ts';
import {UpdateChecker} from './UpdateChecker.ts';
import {getHardUrls, getHotUrls} from './UpdateConfig.ts';

const {HARD, HOT} = UPDATE_TYPE;

/** Whether a newer package is there for this phone. In the browser everybody has the newest one. */
class Manager {
  /** Its version's name, or nothing. */
  newVersion = '';

  constructor() {
    makeAutoObservable(this);
  }

  async look() {
    if (Platform.OS === 'web') return;
    const isDue = await UpdateChecker.check(HARD);
    const newVersion = isDue ? (UpdateChecker.serverVersionManifest?.versionName ?? '') : '';
    runInAction(() => (this.newVersion = newVersion));
  }

  /** At each start. Nobody is disturbed but who can't stay with what they have. */
  async begin() {
    await this.look();
    if (this.newVersion && UpdateChecker.serverVersionManifest?.updateMode === 'force') await this.offer();
    // iPhones take packages from their store alone.
    else if (this.newVersion && !isIOS()) await silentDownload(await this.order());
    else if (replacesBundles() && (await UpdateChecker.check(HOT))) await silentDownload(await bundleOrder());
  }

  /** Looks once more, and tells whether there was something to offer. */
  async offer() {
    await this.look();
    if (!this.newVersion || isDownloading()) return this.newVersion !== '';
    const {updateMode, whatsNew: text} = UpdateChecker.serverVersionManifest ?? {};
    const isDisplayNo = updateMode === 'force';
    const order = await this.order();
    showDownload({
      serviceVersion: this.newVersion,
      text,
      isDisplayNo,
      isShowAppStore: !isIOS(),
      onPressNow: () =>
        void (isIOS() ? goPraise() : downloadAPP({...order, isDisplayNo, isShowProgress: true, askFirst: true})),
    });
    return true;
  }

  private async order() {
    const urls = beside(await getHardUrls(), 'apk');
    return {urls, version: this.newVersion, checksum: UpdateChecker.serverVersionManifest?.sha256};
  }
}

async function bundleOrder() {
  const {version, sha256: checksum} = UpdateChecker.serverHotVersionManifest ?? {};
  return {urls: beside(await getHotUrls(), 'bundle'), version, checksum, bundle: version};
}

/** A file lies beside what describes it. */
const beside = (manifests: readonly string[], ending: string) => manifests.map(url => url.replace(/json$/, ending));

export const UpdateManager = new Manager();
