import {useState} from 'react';
import {Platform, View, type ViewProps} from 'react-native';
import {useKeyboardTop} from './useKeyboardTop.ts';

/** Keeps its content out of the keyboard's way. It begins at the top of the screen. */
export function AboveKeyboard({style, ...rest}: ViewProps) {
  const [height, setHeight] = useState(0);
  const paddingBottom = Math.max(0, height - useKeyboardTop());
  return (
    <View
      {...rest}
      onLayout={Platform.OS === 'web' ? undefined : ({nativeEvent}) => setHeight(nativeEvent.layout.height)}
      style={paddingBottom ? [style, {paddingBottom}] : style}
    />
  );
}
