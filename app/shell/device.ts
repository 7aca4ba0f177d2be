import {Platform} from 'react-native';
import {deviceId, installed} from '../platform/device';

export type Version = {versionName: string; versionCode: number};

let uniqueId: string | undefined;

/** The device's own id: the same for as long as the app is installed. */
export const getUniqueID = () => (uniqueId ??= deviceId());
export const getBundleId = () => installed.bundleId;
export const getVersion = async (): Promise<Version> => installed;
/** The version of the script bundle. */
export const getHotVersion = async () => '1.0.0';
/** Where the package was offered. */
export const getChannel = async () => (Platform.OS === 'android' && process.env.EXPO_PUBLIC_CHANNEL) || '';
