import {BackHandler} from 'react-native';

/** Asks this listener first from now on; true keeps the key from all others. Returns how to stop. */
export function onBackKey(listener: () => boolean) {
  const subscription = BackHandler.addEventListener('hardwareBackPress', listener);
  return () => subscription.remove();
}
