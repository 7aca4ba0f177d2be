import {makeAutoObservable, runInAction} from 'mobx';
import {Platform} from 'react-native';
import {isIOS} from '../../ground/shell/device.ts';
import {downloadAPP, isDownloading, showDownload} from './downloads.ts';
import {UPDATE_TYPE} from './manifests.ts';
import {goPraise} from './RatingPrompt.ts';
import {UpdateChecker} from './UpdateChecker.ts';
import {getHardUrls} from './UpdateConfig.ts';

const {HARD} = UPDATE_TYPE;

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
  }

  /** Looks once more, and tells whether there was something to offer. */
  async offer() {
    await this.look();
    if (!this.newVersion || isDownloading()) return this.newVersion !== '';
    const {sha256: checksum, updateMode, whatsNew: text} = UpdateChecker.serverVersionManifest ?? {};
    const isDisplayNo = updateMode === 'force';
    // The package lies beside what describes it.
    const urls = (await getHardUrls()).map(url => url.replace(/\.json$/, '.apk'));
    const version = this.newVersion;
    showDownload({
      serviceVersion: version,
      text,
      isDisplayNo,
      isShowAppStore: !isIOS(),
      // iPhones take packages from their store alone.
      onPressNow: () =>
        void (isIOS()
          ? goPraise()
          : downloadAPP({urls, version, checksum, isDisplayNo, isShowProgress: true, askFirst: true})),
    });
    return true;
  }
}

export const UpdateManager = new Manager();
