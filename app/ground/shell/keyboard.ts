import {Keyboard, Platform, TextInput} from 'react-native';

export const nativeKeyboardDismiss = () => Keyboard.dismiss();

/** Brings the keyboard back for the field that still has the cursor. */
export function nativeKeyboardShow() {
  if (Platform.OS === 'ios') TextInput.State.currentlyFocusedInput()?.focus();
}
