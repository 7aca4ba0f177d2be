import type {ReactNode} from 'react';
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {useBottomInset} from '../ui/useBottomInset.ts';

/** What a sheet's content stands on: it reaches below the phone's own bar, the content doesn't, and it keeps to the screen. */
export function SheetBody({style, children}: {style: StyleProp<ViewStyle>; children: ReactNode}) {
  const {padding = 0, paddingBottom = padding} = StyleSheet.flatten(style) ?? {};
  const inset = useBottomInset();
  return <View style={[{flexShrink: 1}, style, {paddingBottom: Number(paddingBottom) + inset}]}>{children}</View>;
}
