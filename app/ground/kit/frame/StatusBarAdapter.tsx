import {useLayoutEffect} from 'react';
import {Platform, StatusBar, type StatusBarProps, View} from 'react-native';
import {LinearGradientColor} from '../../shell/LinearGradientColor.ts';

const CLEAR = '#00000000';
const height = Platform.OS === 'ios' ? 20 : (StatusBar.currentHeight ?? 0);

/** Room for the status bar. With a colour of its own it tints the top of the app's ground as long as it is there. */
export function StatusBarAdapter({backgroundColor, ...rest}: StatusBarProps & {backgroundColor?: string}) {
  useLayoutEffect(() => {
    if (!backgroundColor) return;
    const owner = {};
    LinearGradientColor.change([backgroundColor, backgroundColor, CLEAR, CLEAR], owner);
    return () => LinearGradientColor.pre(owner);
  }, [backgroundColor]);
  return (
    <View style={{height, backgroundColor}}>
      <StatusBar {...rest} />
    </View>
  );
}
