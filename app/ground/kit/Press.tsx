import {observer} from 'mobx-react-lite';
import type {ReactNode} from 'react';
import {Platform, Pressable, type PressableProps, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {space} from '../skins/look.ts';
import {answersKeys} from './press/answersKeys.ts';

export type PressProps = Omit<PressableProps, 'style' | 'children' | 'hitSlop'> & {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** How much of it is left to see under a finger. */
  activeOpacity?: number;
  /** Shown while a finger is on it, in place of the dimming. */
  pressedStyle?: StyleProp<ViewStyle>;
  /** For a control that is drawn smaller than a finger: it takes presses this far around itself, or less towards a neighbour. */
  reach?: number | Record<'top' | 'right' | 'bottom' | 'left', number>;
};

/** Whatever reacts to a finger: it shows that it is pressed, and is never too small to hit. Without text it needs an `aria-label`. */
export const Press = observer(function Press({
  'aria-label': label,
  style,
  activeOpacity = 0.6,
  pressedStyle,
  reach,
  disabled,
  children,
  ...rest
}: PressProps) {
  const sides = typeof reach === 'number' ? {top: reach, right: reach, bottom: reach, left: reach} : reach;
  return (
    <Pressable
      role="button"
      aria-disabled={disabled ?? undefined}
      disabled={disabled}
      hitSlop={sides}
      {...answersKeys}
      aria-label={readable(label, true)}
      {...rest}
      style={({pressed}) => [
        sides ? styles.small : styles.press,
        style,
        pressed && (pressedStyle ?? {opacity: activeOpacity}),
      ]}
    >
      {/* Browsers take presses only where something is drawn. */}
      {sides && Platform.OS === 'web' && (
        <View
          style={{position: 'absolute', top: -sides.top, right: -sides.right, bottom: -sides.bottom, left: -sides.left}}
        />
      )}
      {children}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  press: {minWidth: space.touch, minHeight: space.touch, justifyContent: 'center'},
  small: {justifyContent: 'center'},
});
