import type {StyleProp, TextStyle} from 'react-native';
import {AdaptorText} from '../../ground/kit/AdaptorText.tsx';
import {getSkin} from '../../ground/skins/index.ts';
import {timestampFormat} from './timestampFormat.ts';

/** How long ago something happened. It is read anew whenever the row is drawn, and doesn't follow the clock in between. */
export function TimePlugIn({time, style}: {time: number | string | Date; style?: StyleProp<TextStyle>}) {
  const {timePluginViewColor2: backgroundColor, timePluginTextColor2: color} = getSkin().timePluglnStyle.timeStyle;
  return <AdaptorText style={[{backgroundColor, color}, style]}>{timestampFormat(Number(time), true)}</AdaptorText>;
}
