import {useContext} from 'react';
import {SafeAreaInsetsContext} from 'react-native-safe-area-context';
import {useKeyboardTop} from './useKeyboardTop.ts';

/**
 * The height of the phone's own bar at the bottom edge: contents stay above it, grounds reach below it. While the keyboard covers
 * the bar, nothing has to be left free for it.
 */
export function useBottomInset() {
  const inset = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  return useKeyboardTop() < Infinity ? 0 : inset;
}
