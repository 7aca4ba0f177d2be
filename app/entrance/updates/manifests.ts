export const UPDATE_TYPE = {HARD: 'hardUpdate', HOT: 'hotUpdate'} as const;
export type UpdateType = (typeof UPDATE_TYPE)[keyof typeof UPDATE_TYPE];

type Manifest = {
  /** Ids of the user groups that it is for, with commas between them; without any it is for everybody. */
  groups?: string;
  updateMode?: string;
  /** What the offer lists, with commas between the lines. */
  whatsNew?: string;
  /** The file's checksum in hex, and our signature over it. Without both nothing is installed. */
  sha256?: string;
  signature?: string;
};

/** Describes a new app package. */
export type AndroidVersionManifest = Manifest & {versionName?: string; versionCode?: number; minVersionCode?: number};
/** Describes a new script bundle for an installed package. */
export type HotVersionManifest = Manifest & {version?: string; minContainerVersion?: string};

export type IVersionManifest = AndroidVersionManifest | HotVersionManifest;

/** The signed text. The version stands in it, so that an old file can't be offered as a new one. */
export function statementOf(
  type: UpdateType,
  {versionCode, version, sha256 = ''}: {versionCode?: number; version?: string; sha256?: string},
) {
  return `${type} ${(type === UPDATE_TYPE.HARD ? versionCode : version) ?? ''} ${sha256.toLowerCase()}`;
}
