import {BackHandler, Platform} from 'react-native';

/** Ends the app; answers false where the system leaves that to the user, as iPhones and browsers do. */
export function exitApp() {
  if (Platform.OS !== 'android') return false;
  BackHandler.exitApp();
  return true;
}

export function restartApp() {
  if (Platform.OS === 'web') location.reload();
  else void import('expo').then(({reloadAppAsync}) => reloadAppAsync());
}
