import {observer} from 'mobx-react-lite';
import {type ReactNode, use, useState} from 'react';
import {
  type GestureResponderEvent,
  type LayoutChangeEvent,
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import {readable} from '../shell/I18n.ts';
import {space} from '../skins/look.ts';
import {answersKeys} from './press/answersKeys.ts';
import {voiceOf} from './ownVoice.tsx';
import {Drawn} from './press/drawn.ts';
import {Held} from './press/held.ts';
import {webStyle} from './webStyle.ts';

/** What comes later lies above, and would take the presses around a small control. So the line that holds one comes to the front. */
export const inFront = {zIndex: 1} as const;

type Sides = Record<'top' | 'right' | 'bottom' | 'left', number>;

export type PressProps = Omit<PressableProps, 'style' | 'children' | 'hitSlop'> & {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** The opacity while a finger is on it. */
  activeOpacity?: number;
  /** Shown while a finger is on it, in place of the dimming. */
  pressedStyle?: StyleProp<ViewStyle>;
  /**
   * For a control that is drawn smaller than a finger: it takes presses this far around itself, and further where a finger needs
   * more. Towards a neighbour each side has a number of its own, which holds. A line that holds such controls stands `inFront`.
   */
  reach?: number | Sides;
  /** Takes no press for the moment. Unlike `disabled` it leaves the focus where it is: browsers take it from what is off. */
  resting?: boolean;
};

/**
 * Every control that reacts to a finger is a `Press`: it shows that it is pressed, and is never too small to hit. Without text it
 * needs an `aria-label`.
 */
export const Press = observer(function Press({
  'aria-label': label,
  style,
  activeOpacity = 0.6,
  pressedStyle,
  reach,
  disabled,
  resting = false,
  children,
  onPress,
  onLongPress,
  onLayout,
  ...rest
}: PressProps) {
  const name = readable(label, true);
  const held = use(Held);
  const hold = resting ? undefined : (onLongPress ?? held);
  const [size, setSize] = useState<{width: number; height: number}>();
  const grows = typeof reach === 'number' && Platform.OS !== 'web';
  const measure = (event: LayoutChangeEvent) => {
    const {width, height} = event.nativeEvent.layout;
    if (width !== size?.width || height !== size.height) setSize({width, height});
    onLayout?.(event);
  };
  if (use(Drawn)) {
    return <View style={[reach === undefined ? styles.press : styles.small, style]}>{children}</View>;
  }
  return (
    <Pressable
      role="button"
      aria-disabled={disabled ?? undefined}
      disabled={disabled}
      hitSlop={typeof reach === 'number' ? around(reach, size) : reach}
      {...answersKeys}
      aria-label={name}
      {...voiceOf(name)}
      {...rest}
      {...(held && !onLongPress && saysMore(held))}
      onLayout={grows ? measure : onLayout}
      onPress={resting ? undefined : onPress}
      onLongPress={hold}
      {...(hold && byMenuKey(hold))}
      style={({pressed}) => [
        reach === undefined ? styles.press : styles.small,
        style,
        pressed && !resting && (pressedStyle ?? {opacity: activeOpacity}),
      ]}
    >
      {/* Browsers take presses only where something is drawn. */}
      {reach !== undefined && Platform.OS === 'web' && <View style={areaOf(reach)} />}
      {children}
    </Pressable>
  );
});

/** For whom there is no long press: the right button of a mouse, and the menu key. */
const byMenuKey = (hold: (event: GestureResponderEvent) => void): object =>
  Platform.OS === 'web'
    ? {
        onContextMenu(event: React.MouseEvent<HTMLElement, PointerEvent>) {
          if (event.nativeEvent.pointerType === 'touch') return;
          event.preventDefault();
          hold(event as never);
        },
      }
    : {};

/** The area around a control: as far as `reach`, or as a finger needs around a control of this size. */
function around(reach: number, size?: {width: number; height: number}): Sides {
  const {width, height} = size ?? {width: space.touch, height: space.touch};
  const across = Math.max(reach, (space.touch - width) / 2);
  const down = Math.max(reach, (space.touch - height) / 2);
  return {top: down, right: across, bottom: down, left: across};
}

const areaOf = (reach: number | Sides): ViewStyle =>
  typeof reach === 'number'
    ? {...styles.area, ...webStyle({width: `calc(100% + ${2 * reach}px)`, height: `calc(100% + ${2 * reach}px)`})}
    : {position: 'absolute', top: -reach.top, right: -reach.right, bottom: -reach.bottom, left: -reach.left};

/** Screen readers of phones name what a long press would do. */
const saysMore = (act: () => void) =>
  Platform.OS === 'web'
    ? {}
    : {accessibilityActions: [{name: 'longpress', label: readable('更多', true)}], onAccessibilityAction: act};

const styles = StyleSheet.create({
  press: {minWidth: space.touch, minHeight: space.touch, justifyContent: 'center'},
  small: {...inFront, justifyContent: 'center'},
  area: {
    position: 'absolute',
    top: '50%',
    left: '50%',
    minWidth: space.touch,
    minHeight: space.touch,
    transform: [{translateX: '-50%'}, {translateY: '-50%'}],
  },
});
