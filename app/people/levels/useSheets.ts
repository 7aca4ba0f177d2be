import {useEffect, useState} from 'react';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {userZyDataStore} from '../../ground/account/index.ts';

/** Another number each time when a paper was left, handed in, or paid for late: what a page shows of it has to be asked for again. */
export function useSheets() {
  const [sheets, setSheets] = useState(0);
  useEffect(() => {
    const lookAgain = () => setSheets(count => count + 1);
    const done = emitter.addListener('answerSheetDone', () => {
      lookAgain();
      // It may have changed what the user may do.
      void userZyDataStore.getUserData().catch(() => {});
    });
    const paid = emitter.addListener('paidLater', ({busType}) => void (busType === 'LevelExamPayBus' && lookAgain()));
    return () => {
      done.remove();
      paid.remove();
    };
  }, []);
  return sheets;
}
