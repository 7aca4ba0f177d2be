import {useEffect} from 'react';
import {announce} from '../platform/announce';
import {readable} from '../shell/I18n.ts';

/** Has screen readers say a text, and say it again whenever it changes. */
export function useAnnounced(text: string | undefined) {
  const said = readable(text, true);
  useEffect(() => {
    if (said) announce(said);
  }, [said]);
}
