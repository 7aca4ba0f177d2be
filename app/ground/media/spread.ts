import type {GestureResponderEvent} from 'react-native';

/** The positions of the fingers. */
export const touchesOf = ({nativeEvent}: GestureResponderEvent) => nativeEvent.touches ?? [];

/** How far the first two fingers are from each other. */
export function spreadOf(event: GestureResponderEvent) {
  const [a, b] = touchesOf(event);
  return Math.hypot(a.pageX - b.pageX, a.pageY - b.pageY);
}
