import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect} from 'react';
import {Platform} from 'react-native';
import {announce} from '../../platform/announce';
import {readable} from '../../shell/I18n.ts';
import {Statistics} from '../../shell/statistics.ts';

/**
 * Makes the calling view a page, whose visits are told under its name. Browsers and screen readers call it by its title. Tells
 * whether it lies on others: a tab has nothing to go back to.
 */
export function useBaseComponent(name = 'BaseComponent', title?: string) {
  const navigation = useContext(NavigationContext);
  const said = readable(title);
  useEffect(() => {
    if (!said) return;
    if (Platform.OS === 'web') return navigation?.setOptions({title: said});
    const say = () => announce(said);
    if (navigation?.isFocused()) say();
    return navigation?.addListener('focus', say);
  }, [said, navigation]);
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
