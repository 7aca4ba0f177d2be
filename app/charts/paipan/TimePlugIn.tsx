import {type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {getSkin} from '../../ground/skins/index.ts';
import {type} from '../../ground/skins/look.ts';
import {timestampFormat} from './timestampFormat.ts';

type Props = {
  /** Milliseconds */
  time: number | string | Date;
  theme?: string;
  viewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Keeps its size whatever the user's font step, and tells older days in full. */
  isPlain?: boolean;
};

/** How long ago something happened. It is read anew whenever the row is drawn, and doesn't follow the clock in between. */
export function TimePlugIn({time, theme, textStyle, isPlain = false, ...given}: Props) {
  const {timeStyle} = getSkin().timePluglnStyle;
  const [ground, ink] =
    theme === 'theme1'
      ? [timeStyle.timePluginViewColor, timeStyle.timePluginTextColor]
      : [timeStyle.timePluginViewColor2, timeStyle.timePluginTextColor2];
  // A style that is given without a value takes away the usual one.
  const box = 'viewStyle' in given ? given.viewStyle : styles.box;
  const Label = isPlain ? Text : AdaptorText;
  return (
    <View style={[{backgroundColor: ground}, box]}>
      <Label style={[{color: ink}, textStyle ?? styles.text]}>{timestampFormat(Number(time), !isPlain)}</Label>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {paddingVertical: 2, paddingHorizontal: 5, borderRadius: 2},
  text: {fontSize: type.caption},
});
