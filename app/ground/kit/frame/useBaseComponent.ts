import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect} from 'react';
import {Statistics} from '../../shell/statistics.ts';

/**
 * Makes the calling view a page, whose visits are told under its name. Tells whether it lies on others: a tab has nothing to go
 * back to.
 */
export function useBaseComponent(name = 'BaseComponent') {
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    const start = () => Statistics.pageStart(name);
    start();
    const pressed = navigation?.addListener('tabPress' as never, start);
    return () => {
      pressed?.();
      Statistics.pageEnd(name);
    };
  }, [name, navigation]);
  return {isStackPage: navigation?.getState()?.type !== 'tab'};
}
