/*
 * Wraps its children in an animated view that pinches, drags and double taps scale and shift. Two
 * animated values drive the drawing, while a plain state object keeps what the gesture handlers
 * must remember between touches. Moves write to the animated values directly; a release settles
 * the scale, stores the shift or counts a tap.
 */
import {type ReactNode, useState} from 'react';
import {Animated, PanResponder, StyleSheet} from 'react-native';
import {spreadOf, touchesOf} from './spread.ts';

const MOST = 4;
const DOUBLE_TAP = 300;

/** Two fingers enlarge what it holds, one moves it then, and a double tap does both and takes them back. */
export function Zoomable({children, onPress}: {children: ReactNode; onPress?(): void}) {
  const [scale] = useState(() => new Animated.Value(1));
  const [shift] = useState(() => new Animated.ValueXY());

  const [responder] = useState(() => {
    // Lives in the closure, so changes cause no render. A `spread` of 0 means that no pinch is
    // under way, a `tapped` of 0 that no tap is waiting.
    const state = {scale: 1, x: 0, y: 0, spread: 0, tapped: 0};
    const settle = (next: number) => {
      Object.assign(state, {scale: next, ...(next === 1 && {x: 0, y: 0})});
      Animated.spring(scale, {toValue: next, useNativeDriver: false, bounciness: 0}).start();
      if (next === 1) Animated.spring(shift, {toValue: {x: 0, y: 0}, useNativeDriver: false, bounciness: 0}).start();
    };
    return PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      // Sideways with one finger turns the page, unless something is enlarged.
      onMoveShouldSetPanResponder: event => touchesOf(event).length > 1 || state.scale > 1,
      // Another responder may take over only at rest, not while enlarged or during a pinch.
      onPanResponderTerminationRequest: () => state.scale === 1 && state.spread === 0,
      onPanResponderMove(event, {dx, dy}) {
        if (touchesOf(event).length > 1) {
          const spread = spreadOf(event);
          // Kept as the finger distance at scale 1: at scale 2 with 200 between the fingers it is
          // 100, so 300 gives scale 3 without a jump.
          state.spread ||= spread / state.scale;
          scale.setValue(Math.min(MOST, Math.max(0.8, spread / state.spread)));
        } else if (state.scale > 1 && !state.spread) shift.setValue({x: state.x + dx, y: state.y + dy});
      },
      onPanResponderRelease(_, {dx, dy}) {
        const isTap = Math.abs(dx) + Math.abs(dy) < 6 && !state.spread;
        if (state.spread) {
          state.spread = 0;
          // A pinch that ends below 1.1 goes back to 1 and to the middle.
          scale.stopAnimation(value => settle(value < 1.1 ? 1 : value));
        } else if (isTap && Date.now() - state.tapped < DOUBLE_TAP) {
          // Zero also silences the timer of the first tap, so a double tap doesn't call `onPress`.
          state.tapped = 0;
          settle(state.scale > 1 ? 1 : 2.5);
        } else if (isTap) {
          state.tapped = Date.now();
          setTimeout(() => state.tapped && Date.now() - state.tapped >= DOUBLE_TAP && onPress?.(), DOUBLE_TAP + 10);
        } else if (state.scale > 1) {
          // `dx` and `dy` start from 0 with each gesture, so the way moved is added once, at its
          // end.
          state.x += dx;
          state.y += dy;
        }
      },
    });
  });

  return (
    <Animated.View
      {...responder.panHandlers}
      style={[styles.fill, {transform: [{translateX: shift.x}, {translateY: shift.y}, {scale}]}]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({fill: {width: '100%', height: '100%', justifyContent: 'center'}});
