/*
 * Builds the app's navigation: a stack whose first screen is the tab navigator and whose other
 * screens are the registered pages. Both sets are read from the page registry during drawing, so
 * pages have to be registered before that. The container's ref is handed to the router, through
 * which code outside the components can navigate.
 */
import {createBottomTabNavigator} from '@react-navigation/bottom-tabs';
import {createNavigationContainerRef, NavigationContainer} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {Suspense} from 'react';
import {getStackPages, getTabPages} from '../shell/pages.ts';
import {router} from '../shell/router.ts';
import {linking} from './linking.ts';
import {PageLoading} from '../kit/PageLoading.tsx';
import {TabBar} from './TabBar.tsx';

const Stack = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();
const container = createNavigationContainerRef();

function Home() {
  // Only an explicit false hides a tab; an entry without `isShow` is shown.
  const tabs = Object.entries(getTabPages()).filter(([, entry]) => entry.isShow !== false);
  return (
    <Tabs.Navigator backBehavior="none" screenOptions={{headerShown: false, lazy: true}} tabBar={TabBar}>
      {tabs.map(([name, entry]) => (
        <Tabs.Screen key={name} name={name} component={entry.page} />
      ))}
    </Tabs.Navigator>
  );
}

/** The home tabs and, above them, every registered page. */
export function MainNavigator({onReady}: {onReady?: () => void}) {
  return (
    <NavigationContainer
      ref={container}
      linking={linking}
      documentTitle={{formatter: () => 'Ruvazu'}}
      onReady={() => {
        // The router gets the container before the caller's `onReady` runs, so that callback can
        // already navigate through it. Earlier the container couldn't carry out a navigation.
        router.setAppNavigation(container);
        onReady?.();
      }}
    >
      <Stack.Navigator
        initialRouteName="Home"
        screenOptions={{headerShown: false, animation: 'slide_from_right'}}
        screenLayout={({children}) => <Suspense fallback={<PageLoading />}>{children}</Suspense>}
      >
        <Stack.Screen name="Home" component={Home} />
        {Object.entries(getStackPages()).map(([name, {screen, navigationOptions}]) => (
          <Stack.Screen key={name} name={name} component={screen} options={navigationOptions} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>
  );
}
