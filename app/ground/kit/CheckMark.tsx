import {View} from 'react-native';
import {Icon, type Picture} from './ui/Icon.tsx';
import {IconSource} from './ui/IconSource.tsx';
import {useTheme} from './ui/theme.ts';

const SIZE = {width: 15, height: 15};

/** Says of a row, or of all of them, whether it is selected. */
export function CheckMark({checked, image = IconSource.checked}: {checked: boolean; image?: Picture}) {
  const {theme_color} = useTheme();
  if (checked) return <Icon source={image} style={{...SIZE, tintColor: theme_color}} />;
  return <View style={{...SIZE, borderRadius: 8, borderWidth: 1, borderColor: '#CCCCCC'}} />;
}
