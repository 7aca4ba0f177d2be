import {useEffect, useEffectEvent} from 'react';
import {get, put} from '../shell/storage.ts';

const KEY = 'codePause';

/** The service sends no second code to an address at once, also if its page was left or the app was closed meanwhile. */
export const keepPause = (account: string, seconds: number) =>
  put(KEY, account, Date.now() + seconds * 1000, seconds * 1000);

/** Tells the seconds that are left of the pause, as soon as the address is typed. */
export function usePause(account: string, onFound: (left: number) => void) {
  const found = useEffectEvent(onFound);
  useEffect(() => {
    if (!account) return;
    let isTyped = true;
    get<number>(KEY, account).then(
      end => isTyped && found(Math.ceil((end - Date.now()) / 1000)),
      () => {},
    );
    return () => void (isTyped = false);
  }, [account]);
}
