import {NativeModules, Platform} from 'react-native';
import {installed} from './device';
import {bundlePath, fileMatches} from './downloads';

/** The version of a package's own script bundle. */
const OWN_BUNDLE = '1.0.0';

type UpdateDataLoader = {
  getVersion(): Promise<typeof installed>;
  getBundleVersion(): Promise<string>;
  getBundlePath(): Promise<string>;
  checkFileMd5(path: string, md5: string): Promise<boolean>;
  /** Whether the bundle runs from the next start on. */
  setJsBundleName(version: string, bundle: unknown): Promise<boolean>;
  deleteBundle(): Promise<void>;
  deleteIdentification(): Promise<void>;
};

/** A package runs the bundle that it was built with; only an edition with a loader of its own can replace it. */
const ownBundle: UpdateDataLoader = {
  getVersion: async () => installed,
  getBundleVersion: async () => OWN_BUNDLE,
  getBundlePath: bundlePath,
  checkFileMd5: fileMatches,
  setJsBundleName: async () => false,
  deleteBundle: async () => {},
  deleteIdentification: async () => {},
};

const NAME = 'UpdateDataLoader';

/** An edition may bring its own loader, named after its code. */
export const getUpdateDataLoader = (edition = ''): UpdateDataLoader =>
  NativeModules[edition + NAME] ?? NativeModules[NAME] ?? ownBundle;

/** Whether a new script bundle could run on this phone. */
export const replacesBundles = (edition: string) => getUpdateDataLoader(edition) !== ownBundle;

/** Tells the phone's own part that this bundle runs. One that never says so is taken for broken, and the one before it comes back. */
export async function markBundleStarted(edition: string) {
  if (Platform.OS === 'ios') await getUpdateDataLoader(edition).deleteIdentification();
  else await NativeModules.startCheck?.deleteFile();
}
