import {useEffect, useState} from 'react';
import {aloneAmongTabs} from '../platform/amongTabs';

/**
 * Whether this page may go on, since no other tab has a page of this name open. For pages that keep a long text: two of them would
 * each write over what the other has kept.
 */
export function useAlone(name: string) {
  const [isAlone, setAlone] = useState(false);
  useEffect(() => {
    const closing = new AbortController();
    const {signal} = closing;
    const stay = () => {
      setAlone(true);
      return new Promise<void>(resolve => signal.addEventListener('abort', () => resolve()));
    };
    // A page that is closed while it waits doesn't get its turn.
    aloneAmongTabs(name, signal, stay).catch(() => {});
    return () => closing.abort();
  }, [name]);
  return isAlone;
}
