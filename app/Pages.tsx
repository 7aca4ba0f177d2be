import {MainNavigator} from './entrance/home/MainNavigator.tsx';
import {AppProvider} from './ground/kit/theme/index.ts';

/** The navigator, in the app's language and theme. */
export const Pages = ({firstTab}: {firstTab: string}) => (
  <AppProvider>
    <MainNavigator firstTab={firstTab} />
  </AppProvider>
);
