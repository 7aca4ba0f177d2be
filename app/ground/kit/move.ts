import {Animated, Easing, type EasingFunction, Platform} from 'react-native';
import {isStill} from './motion/still.ts';

export {isStill};

/** Browsers have no animation driver of their own for these. */
export const nativeDriver = Platform.OS !== 'web';

/** Moves a value; for users who want no motion it arrives at once. `onEnd` runs when it has arrived, not when it was stopped. */
export function move(
  value: Animated.Value,
  toValue: number,
  {
    duration = 180,
    easing = Easing.out(Easing.cubic),
    onEnd,
  }: {duration?: number; easing?: EasingFunction; onEnd?(): void} = {},
) {
  const animation = Animated.timing(value, {
    toValue,
    duration: isStill() ? 0 : duration,
    easing,
    useNativeDriver: nativeDriver,
  });
  animation.start(({finished}) => finished && onEnd?.());
  return animation;
}
