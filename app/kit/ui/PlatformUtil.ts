import {Dimensions} from 'react-native';

/** The screen in layout units. */
export const PlatformUtil = {
  getScreenWidth: () => Dimensions.get('window').width,
  getScreenHeight: () => Dimensions.get('window').height,
};
