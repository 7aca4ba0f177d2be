import {useEffect, useState} from 'react';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {userZyDataStore} from '../../ground/account/index.ts';

/** Another number each time when a paper was left or handed in: what a page shows of it has to be asked for again. */
export function useSheets() {
  const [sheets, setSheets] = useState(0);
  useEffect(() => {
    const done = emitter.addListener('answerSheetDone', () => {
      setSheets(count => count + 1);
      // It may have changed what the user may do.
      void userZyDataStore.getUserData().catch(() => {});
    });
    return () => done.remove();
  }, []);
  return sheets;
}
