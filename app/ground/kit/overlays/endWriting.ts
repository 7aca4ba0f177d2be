import {Keyboard, Platform} from 'react-native';

const isWriting = () =>
  Platform.OS === 'web' ? document.activeElement?.matches('input, textarea') : Keyboard.isVisible();

/** Puts the keyboard away. Answers whether there was one. */
export function endWriting() {
  if (!isWriting()) return false;
  Keyboard.dismiss();
  return true;
}
