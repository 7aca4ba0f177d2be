import {StyleSheet, View, type ViewProps, type ViewStyle} from 'react-native';
import {isStill} from './still.ts';

/** The browser moves it by itself, also while scripts are busy, which is when it is seen. */
export const Pulse = ({turn, style, ...rest}: ViewProps & {turn?: number}) => (
  <View style={[style, turn !== undefined && !isStill() && turns[turn]]} {...rest} />
);

const inTurn = (turn: number) =>
  ({
    animationKeyframes: {'0%': {opacity: 1}, '25%': {opacity: 0.2}, '50%': {opacity: 1}, '100%': {opacity: 1}},
    animationDuration: '1400ms',
    animationDelay: `${(2 - turn) * 200}ms`,
    animationIterationCount: 'infinite',
    animationTimingFunction: 'ease-in-out',
  }) as ViewStyle;

const turns = Object.values(StyleSheet.create({0: inTurn(0), 1: inTurn(1), 2: inTurn(2)}));
