import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect, useEffectEvent} from 'react';

/** A press on the tab that is shown already means: what is new? */
export function useStartOver(start: () => void) {
  const navigation = useContext(NavigationContext);
  const pressed = useEffectEvent(() => void (navigation?.isFocused() && start()));
  useEffect(() => navigation?.addListener('tabPress' as never, () => pressed()), [navigation]);
}
