import type {ReactNode} from 'react';
import {Pressable, type PressableProps, type StyleProp, StyleSheet, type ViewStyle} from 'react-native';
import {space} from '../skins/look.ts';

export type PressProps = Omit<PressableProps, 'style' | 'children'> & {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Shown while a finger is on it. */
  pressedStyle?: StyleProp<ViewStyle>;
};

/** Whatever reacts to a finger: it shows that it is pressed, and is never too small to hit. Without text it needs an `aria-label`. */
export function Press({style, pressedStyle = styles.pressed, disabled, ...rest}: PressProps) {
  return (
    <Pressable
      role="button"
      aria-disabled={disabled ?? undefined}
      disabled={disabled}
      {...rest}
      style={({pressed}) => [styles.press, style, pressed && pressedStyle]}
    />
  );
}

const styles = StyleSheet.create({
  press: {minWidth: space.touch, minHeight: space.touch, justifyContent: 'center'},
  pressed: {opacity: 0.6},
});
