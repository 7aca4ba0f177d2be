import type {ViewProps} from 'react-native';

/** Out of nothing, out of a slightly smaller self, from the lower edge, or from the right one. */
export type Arrival = 'fade' | 'grow' | 'rise' | 'slide';

export type ArrivingProps = ViewProps & {
  /** Without it the content is there at once. */
  by?: Arrival;
  /** It goes the way that it came. */
  leaving: boolean;
  duration: number;
};
