import {addNetworkStateListener, getNetworkStateAsync, NetworkStateType} from 'expo-network';

/** What the phone says of its connection now. One that can't be asked is taken for connected: the request will tell. */
export async function connectionNow() {
  const {isConnected = true, type} = await getNetworkStateAsync().catch(() => ({isConnected: true, type: undefined}));
  return {isConnected, isCellular: type === NetworkStateType.CELLULAR};
}

/** Told each time the phone finds a connection. */
export const onConnected = (handler: () => void) =>
  addNetworkStateListener(({isConnected}) => {
    if (isConnected) handler();
  });

/** Told each time the connection is found or lost. */
export const onConnectionChange = (handler: (isConnected: boolean) => void) =>
  addNetworkStateListener(({isConnected = true}) => handler(isConnected));
