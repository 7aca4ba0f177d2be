import {useContext, useEffect, useState} from 'react';
import {Keyboard, Platform} from 'react-native';
import {SafeAreaInsetsContext} from 'react-native-safe-area-context';

/**
 * What the phone's own bar at the bottom edge takes: contents stay above it, grounds reach below it. While the keyboard covers
 * the bar, nothing has to be left free for it.
 */
export function useBottomInset() {
  const inset = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  const [covered, setCovered] = useState(() => Keyboard.isVisible());
  useEffect(() => {
    // Android tells only afterwards.
    const shows = Platform.OS === 'ios' ? 'keyboardWillShow' : 'keyboardDidShow';
    const listeners = [
      Keyboard.addListener(shows, () => setCovered(true)),
      Keyboard.addListener('keyboardWillHide', () => setCovered(false)),
      // What opened while it was leaving has missed the first word.
      Keyboard.addListener('keyboardDidHide', () => setCovered(false)),
    ];
    return () => listeners.forEach(listener => listener.remove());
  }, []);
  return covered ? 0 : inset;
}
