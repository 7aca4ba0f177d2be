/*
 * Brings a view in by the motion that `by` names and takes it out by the same motion reversed. One
 * value between 0 and 1 drives them all, and a change of `leaving` sends it to the other end.
 * Without `by` no motion is applied.
 */
import {useEffect, useState} from 'react';
import {Animated} from 'react-native';
import {useScreen} from '../../shell/screen.ts';
import type {ArrivingProps} from './arrival.ts';
import {move} from '../move.ts';

export function Arriving({by, leaving, duration, style, ...rest}: ArrivingProps) {
  const window = useScreen();
  // The window's size stands in until the view has been measured.
  const [size, setSize] = useState(window);
  const [shown] = useState(() => new Animated.Value(0));
  useEffect(() => void move(shown, leaving ? 0 : 1, {duration}), [leaving, duration, shown]);

  const from = (start: number, end: number) => shown.interpolate({inputRange: [0, 1], outputRange: [start, end]});
  const arrival =
    by &&
    {
      fade: {opacity: shown},
      grow: {opacity: shown, transform: [{scale: from(0.94, 1)}]},
      rise: {transform: [{translateY: from(size.height, 0)}]},
      slide: {transform: [{translateX: from(size.width, 0)}]},
    }[by];
  return (
    <Animated.View
      style={[style, arrival]}
      onLayout={event => setSize({...window, ...event.nativeEvent.layout})}
      {...rest}
    />
  );
}
