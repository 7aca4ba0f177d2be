import {Alert, Platform} from 'react-native';

/** The system's own dialog, for what must be seen even where the app's overlays are not drawn. */
export function alert(message: string) {
  if (Platform.OS === 'web') window.alert(message);
  else Alert.alert('', message);
}
