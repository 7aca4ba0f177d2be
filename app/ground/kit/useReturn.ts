import {NavigationContext} from '@react-navigation/native';
import {reaction} from 'mobx';
import {useContext, useEffect, useEffectEvent} from 'react';
import {isInForeground} from '../platform/foreground.ts';
import {visit} from '../shell/clock.ts';

/**
 * Runs when what a page shows may have changed meanwhile: the user comes back to it from another one, or to the app, or finds a
 * network, or a new day begins before their eyes.
 */
export function useReturn(back: () => void) {
  const navigation = useContext(NavigationContext);
  const returned = useEffectEvent(() => void ((navigation?.isFocused() ?? true) && back()));
  useEffect(() => {
    const forget = navigation?.addListener('focus', () => returned());
    const stop = reaction(visit, () => isInForeground() && returned());
    return () => {
      forget?.();
      stop();
    };
  }, [navigation]);
}
