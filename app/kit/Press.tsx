import type {ReactNode} from 'react';
import {Platform, Pressable, type PressableProps, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {space} from '../skins/look.ts';

export type PressProps = Omit<PressableProps, 'style' | 'children' | 'hitSlop'> & {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** How much of it is left to see under a finger. */
  activeOpacity?: number;
  /** Shown while a finger is on it, in place of the dimming. */
  pressedStyle?: StyleProp<ViewStyle>;
  /** For a control that is drawn smaller than a finger: it takes presses this far around itself. */
  reach?: number;
};

/** Whatever reacts to a finger: it shows that it is pressed, and is never too small to hit. Without text it needs an `aria-label`. */
export function Press({style, activeOpacity = 0.6, pressedStyle, reach, disabled, children, ...rest}: PressProps) {
  return (
    <Pressable
      role="button"
      aria-disabled={disabled ?? undefined}
      disabled={disabled}
      hitSlop={reach}
      {...rest}
      style={({pressed}) => [
        reach === undefined ? styles.press : styles.small,
        style,
        pressed && (pressedStyle ?? {opacity: activeOpacity}),
      ]}
    >
      {/* Browsers take presses only where something is drawn. */}
      {reach !== undefined && Platform.OS === 'web' && (
        <View style={{position: 'absolute', top: -reach, right: -reach, bottom: -reach, left: -reach}} />
      )}
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  press: {minWidth: space.touch, minHeight: space.touch, justifyContent: 'center'},
  small: {justifyContent: 'center'},
});
