import {useContext} from 'react';
import {SafeAreaInsetsContext} from 'react-native-safe-area-context';

/** What the phone's own bar at the bottom edge takes: contents stay above it, grounds reach below it. */
export const useBottomInset = () => useContext(SafeAreaInsetsContext)?.bottom ?? 0;
