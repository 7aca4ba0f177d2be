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
    const moment = Platform.OS === 'ios' ? 'Will' : 'Did';
    const listeners = [
      Keyboard.addListener(`keyboard${moment}Show`, () => setCovered(true)),
      Keyboard.addListener(`keyboard${moment}Hide`, () => setCovered(false)),
    ];
    return () => listeners.forEach(listener => listener.remove());
  }, []);
  return covered ? 0 : inset;
}
