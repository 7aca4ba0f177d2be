import {type StyleProp, View, type ViewStyle} from 'react-native';
import {PlatformUtil} from '../ui/PlatformUtil.ts';

/** The thin line between two rows. */
export const ListSeparator = ({height, style}: {height?: number; style?: StyleProp<ViewStyle>}) => (
  <View
    style={[
      {
        height: height || 1,
        width: PlatformUtil.getScreenWidth() - 30,
        alignSelf: 'center',
        backgroundColor: '#f6f6f6',
      },
      style,
    ]}
  />
);
