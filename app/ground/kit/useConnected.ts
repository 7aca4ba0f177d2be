import {useEffect, useState} from 'react';
import {connectionNow, onConnectionChange} from '../platform/connection';

/** Whether the phone has a network. `before` stands until it has told. */
export function useConnected(before: boolean) {
  const [isConnected, setConnected] = useState(before);
  useEffect(() => {
    void connectionNow().then(now => setConnected(now.isConnected));
    const changes = onConnectionChange(setConnected);
    return () => changes.remove();
  }, []);
  return isConnected;
}
