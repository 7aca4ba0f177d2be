import {Platform} from 'react-native';
import {serviceAddress} from '../../ground/platform/address.ts';
import {Config} from './Config.ts';
import {getVersion} from '../../ground/shell/device.ts';

const mirrors = process.env.EXPO_PUBLIC_UPDATE_HOSTS;

export const UpdateConfig = {
  update: {isOpen: true},
  hotUpdate: {isOpen: true},
  /** Hosts of the update server, the preferred one first. Everything that comes from them is checked, so they may be anybody's. */
  domains: (mirrors ? mirrors.split(',') : serviceAddress.hosts) as readonly string[],
  filePath: {hardPath: '/release/zy/ly/lyGoogle/update/', hotPath: '/release/zy/ly/lyGoogle/hotUpdate/'},
  updateFileName: {
    hardFile: {ios: 'updateIOS1', android: 'update1'},
    hotFile: {ios: 'updateIOS1', android: 'update1'},
  },
  fileType: 'json',
};

/** The version can't change while the app runs, so the lists are built once. */
let lists: Promise<{hard: string[]; hot: string[]}> | undefined;

async function build() {
  const {versionName} = await getVersion();
  const {domains, filePath, updateFileName, fileType} = UpdateConfig;
  const {agreement, agreementIOS} = Config.network;
  const os = Platform.OS === 'ios' ? 'ios' : 'android';
  const scheme = os === 'ios' ? agreementIOS : agreement;
  return {
    hard: domains.map(host => `${scheme}${host}${filePath.hardPath}${updateFileName.hardFile[os]}.${fileType}`),
    hot: domains.map(
      host => `${scheme}${host}${filePath.hotPath}${updateFileName.hotFile[os]}_${versionName}.${fileType}`,
    ),
  };
}

const built = () => {
  lists ??= build();
  // A version that can't be read now may be readable later.
  lists.catch(() => (lists = undefined));
  return lists;
};

export const getHardUrls = async () => (await built()).hard;
export const getHotUrls = async () => (await built()).hot;
