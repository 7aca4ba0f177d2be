import {useEffect} from 'react';
import {useReturn} from '../../ground/kit/useReturn.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {ownBoards} from './ownBoards.ts';

const refresh = () => void ownBoards.load().catch(() => {});

/** There may be other news whenever a page is come back to, and other boards after a login. */
export function useFreshBoards() {
  useReturn(refresh);
  useEffect(() => {
    refresh();
    const login = emitter.addListener(ListenerManager.NAME.login, refresh);
    return () => login.remove();
  }, []);
}
