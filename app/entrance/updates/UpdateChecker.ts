import {LoginContext} from '../../ground/account/index.ts';
import {send} from '../../ground/network/request.ts';
import {getHotVersion, getVersion} from '../../ground/shell/device.ts';
import {type AndroidVersionManifest, type HotVersionManifest, UPDATE_TYPE, type UpdateType} from './manifests.ts';
import {getHardUrls, getHotUrls, UpdateConfig} from './UpdateConfig.ts';

type Installed = {versionName?: string; versionCode?: number};
type Offered = {versionCode?: number; minVersionCode?: number; version?: string; minContainerVersion?: string};

/** A mirror that stays silent must not keep the others from being asked. */
const PATIENCE = 10_000;

/** Whether a newer package or script bundle is due for this device and user. */
export const UpdateChecker = {
  /** The manifests fetched last. */
  serverVersionManifest: undefined as AndroidVersionManifest | undefined,
  serverHotVersionManifest: undefined as HotVersionManifest | undefined,

  async check(type: UpdateType) {
    const {isOpen} = type === UPDATE_TYPE.HARD ? UpdateConfig.update : UpdateConfig.hotUpdate;
    try {
      return isOpen && (await UpdateChecker.checkVersion(type)) && (await UpdateChecker.checkGroup(type));
    } catch {
      return false;
    }
  },

  async checkVersion(type: UpdateType) {
    const offered = await UpdateChecker.loadServiceVersion(type);
    return UpdateChecker.compareVersion(await UpdateChecker.getLocalVersion(type), offered) < 0;
  },

  getLocalVersion: async (type: UpdateType): Promise<Installed> =>
    type === UPDATE_TYPE.HARD ? getVersion() : {versionName: await getHotVersion()},

  getUrls: (type: UpdateType) => (type === UPDATE_TYPE.HARD ? getHardUrls() : getHotUrls()),

  async loadServiceVersion(type: UpdateType): Promise<(Installed & Offered) | undefined> {
    const manifest = await firstManifest(await UpdateChecker.getUrls(type));
    if (!manifest) return undefined;
    if (type === UPDATE_TYPE.HARD) {
      const {versionName, versionCode, minVersionCode} = (UpdateChecker.serverVersionManifest = manifest);
      return {versionName, versionCode, minVersionCode};
    }
    const {version, minContainerVersion} = (UpdateChecker.serverHotVersionManifest = manifest);
    return {version, versionName: version, minContainerVersion};
  },

  /** Below 0 when the installed version is older. One below the manifest's minimum makes the update a forced one. */
  compareVersion({versionCode, versionName}: Installed, offered?: Offered) {
    if (!offered) return 0;
    const {minVersionCode, minContainerVersion, version} = offered;
    if (versionCode && minVersionCode && versionCode < minVersionCode) {
      force(UpdateChecker.serverVersionManifest);
      return versionCode - minVersionCode;
    }
    if (versionCode && offered.versionCode && versionCode < offered.versionCode)
      return versionCode - offered.versionCode;
    const toMinimum = versionName && minContainerVersion ? compareDotted(versionName, minContainerVersion) : 0;
    if (toMinimum < 0) {
      force(UpdateChecker.serverHotVersionManifest);
      return toMinimum;
    }
    return versionName && version ? Math.min(compareDotted(versionName, version), 0) : 0;
  },

  /**
   * Compares the version alone, which is signed. The minimum isn't, so somebody could raise it to lead users back to an old
   * release.
   */
  async isNewer(type: UpdateType) {
    const {versionCode, version}: Offered = manifestOf(type) ?? {};
    return UpdateChecker.compareVersion(await UpdateChecker.getLocalVersion(type), {versionCode, version}) < 0;
  },

  async checkGroup(type: UpdateType) {
    const groups = manifestOf(type)?.groups;
    if (!groups) return true;
    const wanted = String(groups).split(/\s*,\s*/);
    return (await UpdateChecker.getLocalGroups()).some(group => wanted.includes(String(group)));
  },

  async getLocalGroups(): Promise<(string | number)[]> {
    const {groupIds} = LoginContext.getUserIdentity() ?? {};
    return typeof groupIds === 'string' ? groupsIn(groupIds) : (groupIds ?? []);
  },
};

const manifestOf = (type: UpdateType) =>
  type === UPDATE_TYPE.HARD ? UpdateChecker.serverVersionManifest : UpdateChecker.serverHotVersionManifest;

/** A JSON list, or the plain ids with commas between them. */
function groupsIn(text: string) {
  try {
    const groups = JSON.parse(text);
    if (Array.isArray(groups)) return groups;
  } catch {
    // The plain form.
  }
  return text ? text.split(/\s*,\s*/) : [];
}

function force(manifest?: {updateMode?: string}) {
  if (manifest) manifest.updateMode = 'force';
}

/** 1.0 is older than 1.0.0, but only the parts that both have decide between 2.0 and 1.0.1. */
export function compareDotted(installed: string, offered: string) {
  const [mine, theirs] = [installed, offered].map(version => version.split('.').map(part => Number.parseInt(part, 10)));
  for (const [place, part] of mine.entries()) {
    const difference = part - (theirs[place] ?? 0);
    // Not a number: nobody knows which is newer, and so nothing is due.
    if (difference !== 0) return difference || 0;
  }
  return theirs.length > mine.length ? -1 : 0;
}

async function firstManifest(urls: readonly string[]) {
  for (const url of urls) {
    const manifest = await fetchManifest(url).catch(() => undefined);
    if (manifest && typeof manifest === 'object' && !Array.isArray(manifest)) return manifest;
  }
}

async function fetchManifest(url: string) {
  const headers = {'Cache-Control': 'no-cache'};
  const {ok, text} = await send(`${url}?${Date.now()}`, {method: 'GET', headers}, PATIENCE);
  return ok ? JSON.parse(text) : undefined;
}
