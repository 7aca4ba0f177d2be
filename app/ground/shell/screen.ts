import {Dimensions, PixelRatio, Platform, useWindowDimensions} from 'react-native';

/** On a desk and on tablets the app stands in a column as wide as a phone. */
export const COLUMN = 480;

export const getScreenWidth = () => Math.min(Dimensions.get('window').width, COLUMN);
const getScreenHeight = () => Dimensions.get('window').height;

/** The room that the app has, also after the window has changed. */
export function useScreen() {
  const {width, height} = useWindowDimensions();
  return {width: Math.min(width, COLUMN), height};
}

const screen = Dimensions.get(Platform.OS === 'web' ? 'screen' : 'window');

/** Read once: style sheets keep their numbers, so a later change of the window must not reach half of them. */
export const metrics = {
  width: getScreenWidth(),
  height: getScreenHeight(),
  /** Texts go by the upright phone: in a browser the window is low when it lies on its side or shows a keyboard. */
  phoneHeight: Math.max(getScreenHeight(), screen.width, screen.height),
  fontScale: Dimensions.get('window').fontScale || 1,
  ratio: PixelRatio.get(),
};
