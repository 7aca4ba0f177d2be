import {addNetworkStateListener} from 'expo-network';

/** Told each time the phone finds a connection. */
export const onConnected = (handler: () => void) =>
  addNetworkStateListener(({isConnected}) => {
    if (isConnected) handler();
  });
