import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {colours} from '../skins/look.ts';

/** Something new waits behind what it stands in. Screen readers say so. */
export const NewDot = ({style}: {style?: StyleProp<ViewStyle>}) => (
  <View role="img" aria-label={readable('有更新', true)} style={[styles.dot, style]} />
);

const styles = StyleSheet.create({
  dot: {flexShrink: 0, width: 8, height: 8, borderRadius: 4, backgroundColor: colours.red},
});
