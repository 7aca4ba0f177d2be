import {Platform, useWindowDimensions} from 'react-native';
import {COLUMN} from '../../ground/shell/screen.ts';

/** How large a broadcast is shown. Browsers keep the app in a column, which a picture that lies across may leave. */
export function useStageSize(isPictureAcross: boolean) {
  const window = useWindowDimensions();
  const fills = Platform.OS === 'web' && isPictureAcross && window.width > window.height;
  const width = Platform.OS === 'web' && !fills ? Math.min(window.width, COLUMN) : window.width;
  return {width, height: window.height, isAcross: width > window.height, fills};
}
