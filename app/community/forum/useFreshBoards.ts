import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect} from 'react';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {ownBoards} from './ownBoards.ts';

/** There may be other news whenever a page is come back to, and other boards after a login. */
export function useFreshBoards() {
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    const refresh = () => void ownBoards.load().catch(() => {});
    refresh();
    const login = emitter.addListener(ListenerManager.NAME.login, refresh);
    const forget = navigation?.addListener('focus', refresh);
    return () => {
      login.remove();
      forget?.();
    };
  }, [navigation]);
}
