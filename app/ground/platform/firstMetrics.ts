/** The screen and its covered edges as they are at start, so that nothing has to wait for the first measuring. */
export {initialWindowMetrics as firstMetrics} from 'react-native-safe-area-context';
