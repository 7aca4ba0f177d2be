import type {Metrics} from 'react-native-safe-area-context';

/** Browsers tell covered edges only once something stands on the page; few have any. */
export const firstMetrics: Metrics = {
  frame: {x: 0, y: 0, width: innerWidth, height: innerHeight},
  insets: {top: 0, right: 0, bottom: 0, left: 0},
};
