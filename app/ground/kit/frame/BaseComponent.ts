import {NavigationContext} from '@react-navigation/native';
import {useContext, useEffect, useState} from 'react';
import {Statistics} from '../../shell/statistics.ts';

type Navigation = {navigate(name: string, params?: object): void; goBack(): void};

/** The navigation of the first page: it opens pages for those who don't stand on one. */
export let SuperNavigator: Navigation | undefined;
export const setSuperNavigator = (navigation: Navigation) => void (SuperNavigator = navigation);

/** What every page does besides showing itself: it has a name, under which its visits are told. */
export class BaseComponent {
  componentName = 'BaseComponent';

  constructor(navigation?: Navigation) {
    if (!SuperNavigator && navigation) setSuperNavigator(navigation);
  }

  setName(name: string) {
    this.componentName = name;
  }

  /** Shown, or its tab pressed again. */
  onPress = () => Statistics.pageStart(this.componentName);
  onRemoved = () => Statistics.pageEnd(this.componentName);
}

/** Makes the calling view a page of this name. Tells whether it lies on others: a tab has nothing to go back to. */
export function useBaseComponent(name?: string) {
  const navigation = useContext(NavigationContext);
  const [page] = useState(() => new BaseComponent(navigation));
  useEffect(() => {
    if (name) page.setName(name);
    page.onPress();
    const pressed = navigation?.addListener('tabPress' as never, page.onPress);
    return () => {
      pressed?.();
      page.onRemoved();
    };
  }, [page, name, navigation]);
  return {isStackPage: navigation?.getState()?.type !== 'tab'};
}
