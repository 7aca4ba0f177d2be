import {BackHandler, Platform} from 'react-native';

/** Ends the app where the system lets an app end itself. */
export function exitApp() {
  if (Platform.OS === 'android') BackHandler.exitApp();
  // A page that the user opened by hand can't be closed by a script: leave it instead.
  if (Platform.OS === 'web') location.replace('about:blank');
}

export function restartApp() {
  if (Platform.OS === 'web') location.reload();
  else void import('expo').then(({reloadAppAsync}) => reloadAppAsync());
}
