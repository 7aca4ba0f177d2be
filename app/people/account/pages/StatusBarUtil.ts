import {Dimensions, Platform, StatusBar} from 'react-native';

const UNKNOWN_ON_ANDROID = 30;
const TALL_HEIGHTS = [780, 844, 852, 926, 932];

/** Measures of the phone's bars for phones that don't report them. */
export const StatusBarUtil = {
  getResolvedDimensions() {
    const window = Dimensions.get('window');
    return window.width || window.height ? window : Dimensions.get('screen');
  },

  /** A phone with a notch, by the size of its window. */
  isIPhoneX() {
    if (Platform.OS === 'web') return false;
    const {width, height} = StatusBarUtil.getResolvedDimensions();
    const size = [width, height].sort((a, b) => a - b).join();
    return (Platform.OS === 'ios' && size === '375,812') || size === '414,896' || TALL_HEIGHTS.includes(height);
  },

  getStatusBarHeight() {
    if (Platform.OS === 'android') return StatusBar.currentHeight || UNKNOWN_ON_ANDROID;
    if (Platform.OS !== 'ios') return 0;
    return StatusBarUtil.isIPhoneX() ? 46 : 20;
  },

  getBottomSpace: () => (StatusBarUtil.isIPhoneX() ? 25 : 0),
};
