import {LinearGradient} from 'expo-linear-gradient';
import type {ViewProps} from 'react-native';

type Several<T> = readonly [T, T, ...T[]];

/** Its stops go from the top down, each with its place between 0 and 1. */
export const VerticalGradient = ({stops, ...rest}: ViewProps & {stops: readonly [colour: string, place: number][]}) => (
  <LinearGradient
    colors={stops.map(([colour]) => colour) as unknown as Several<string>}
    locations={stops.map(([, place]) => place) as unknown as Several<number>}
    {...rest}
  />
);
