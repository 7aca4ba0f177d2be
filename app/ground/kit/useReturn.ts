import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect, useEffectEvent} from 'react';
import {AppState} from 'react-native';

/** Runs when the user comes back: to the page from another one, or to the app. */
export function useReturn(back: () => void) {
  const navigation = useContext(NavigationContext);
  const returned = useEffectEvent(() => void ((navigation?.isFocused() ?? true) && back()));
  useEffect(() => {
    const forget = navigation?.addListener('focus', () => returned());
    const app = AppState.addEventListener('change', state => state === 'active' && returned());
    return () => {
      forget?.();
      app.remove();
    };
  }, [navigation]);
}
