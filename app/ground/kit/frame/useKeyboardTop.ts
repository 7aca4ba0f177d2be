import {useEffect, useState} from 'react';
import {Keyboard, type KeyboardEvent, Platform} from 'react-native';

/** The height at which the keyboard begins on the screen. Browsers see to their pages themselves. */
export function useKeyboardTop() {
  // A page that opens while somebody is writing hears no word of it.
  const [top, setTop] = useState(() => Keyboard.metrics?.()?.screenY || Infinity);
  useEffect(() => {
    if (Platform.OS === 'web') return;
    const move = (event: KeyboardEvent, to: number) => {
      Keyboard.scheduleLayoutAnimation(event);
      setTop(to || Infinity);
    };
    const listeners = [
      // Android tells only afterwards.
      Keyboard.addListener(Platform.OS === 'ios' ? 'keyboardWillShow' : 'keyboardDidShow', event =>
        move(event, event.endCoordinates.screenY),
      ),
      Keyboard.addListener('keyboardWillHide', event => move(event, Infinity)),
      // A page that opened while the keyboard was leaving has missed the first word.
      Keyboard.addListener('keyboardDidHide', () => setTop(Infinity)),
    ];
    return () => listeners.forEach(listener => listener.remove());
  }, []);
  return top;
}
