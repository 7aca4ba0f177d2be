import {useLayoutEffect, useState} from 'react';
import {Animated, Easing, type ViewProps} from 'react-native';
import {isStill, nativeDriver} from '../move.ts';

/** One of the three lines of the sign of waiting. A hexagram is read from the bottom: the line with the last turn begins. */
export function Pulse({turn, style, ...rest}: ViewProps & {turn?: number}) {
  const [opacity] = useState(() => new Animated.Value(1));
  // Runs again whenever the tab is shown: leaving it stops what moves on it.
  useLayoutEffect(() => {
    if (turn === undefined || isStill()) return;
    const fade = (toValue: number) =>
      Animated.timing(opacity, {
        toValue,
        duration: 350,
        easing: Easing.inOut(Easing.ease),
        useNativeDriver: nativeDriver,
      });
    const loop = Animated.loop(
      Animated.sequence([Animated.delay((2 - turn) * 200), fade(0.2), fade(1), Animated.delay(turn * 200 + 300)]),
    );
    loop.start();
    return () => loop.stop();
  }, [opacity, turn]);
  return <Animated.View style={[style, {opacity}]} {...rest} />;
}
