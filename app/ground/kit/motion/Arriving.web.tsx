import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import type {Arrival, ArrivingProps} from './arrival.ts';
import {isStill} from './still.ts';

/** Moved by the browser itself: the code for animations is too much for the first screen, whose consent dialog arrives too. */
export function Arriving({by, leaving, duration, style, ...rest}: ArrivingProps) {
  const moving = by && !isStill() && [motion(by, leaving ? 'to' : 'from'), {animationDuration: `${duration}ms`}];
  return <View style={[style, moving as StyleProp<ViewStyle>]} {...rest} />;
}

const away = {
  fade: {opacity: 0},
  grow: {opacity: 0, transform: 'scale(0.94)'},
  rise: {transform: 'translateY(100%)'},
  slide: {transform: 'translateX(100%)'},
};

const made: Record<string, ViewStyle> = {};

/** A style sheet entry for each motion, made when it is first seen: the first screen has two of the eight. */
function motion(by: Arrival, end: 'from' | 'to') {
  const style = {
    animationKeyframes: {[end]: away[by]},
    animationTimingFunction: 'cubic-bezier(0.33, 1, 0.68, 1)',
    animationFillMode: 'both',
  };
  return (made[by + end] ??= StyleSheet.create({style: style as ViewStyle}).style);
}
