import {Dimensions, Platform} from 'react-native';
import {phone} from '../platform/device';
import {getUniqueID as deviceId, initScreenHeight} from './device.ts';

const {width, height} = Dimensions.get('window');

/** What the reusable modules know of the phone; none of it changes while the app runs. */
export const isIOS = Platform.OS === 'ios';
export const isAndroid = Platform.OS === 'android';
export const isIPhoneX = isIOS && width === 375 && height === 812;
export const isIPhoneXR = isIOS && width === 414 && height === 896;
export const isAndroid5 = isAndroid && (phone.apiLevel === 21 || phone.apiLevel === 22);
export const overAndroid5 = isAndroid && phone.apiLevel >= 20;
export const isMI11 = () => phone.model.includes('M2011K2C');

type IdParts = {prefix: string; suffix: string; privateKey?: string};

let uniqueId: string | undefined;

/** The device's id between the parts of the first caller. */
export const getUniqueID = ({prefix, suffix}: IdParts) => (uniqueId ??= prefix + deviceId() + suffix);

export const initBase = initScreenHeight;
export const getDeviceToken = async () => '';
export const emptyFun = () => {};
