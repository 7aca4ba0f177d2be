/*
 * Builds the navigation that takes over from the waiting screen: a container, in it a native stack
 * with the home tabs at the bottom, and the registered pages above them. The layouts `aPage` and
 * `ATab` put each screen into `Content`, which covers loading, failure and the strip that tells
 * the age of what is shown. Each change of state goes to `keepPages`, which remembers the open
 * pages for a reload. When the container is ready, `router` receives it, so that code outside the
 * components can navigate.
 */
import {createBottomTabNavigator} from '@react-navigation/bottom-tabs';
import {createNavigationContainerRef, NavigationContainer, useIsFocused} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {observer} from 'mobx-react-lite';
import {type ComponentProps, type ReactNode, useState} from 'react';
import {StyleSheet} from 'react-native';
import {TabLabelTranslate} from '../../ground/shell/I18n.ts';
import {getStackPages, getTabPages} from '../../ground/shell/pages.ts';
import {router} from '../../ground/shell/router.ts';
import {asLinked, keepPages, linking} from './linking.ts';
import {Page} from '../../ground/kit/Page.tsx';
import {themeInUse} from '../../ground/skins/index.ts';
import {PageFocus} from '../../ground/kit/frame/PageFocus';
import {Reachable} from '../../ground/kit/overlays/Reachable.tsx';
import {PageLoading} from '../../ground/kit/frame/PageLoading.tsx';
import {Recovering} from '../../ground/kit/frame/Recovering.tsx';
import {SkipToTabs} from './SkipToTabs.tsx';
import {shownTabs, TabBar} from './TabBar.tsx';
import {WithAsOf} from './WithAsOf.tsx';
import {Meanwhile} from '../../ground/kit/Meanwhile.tsx';

const Stack = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();
const HOME = 'Home';
/** These show nothing that the service has told; the tabs answer for themselves. */
const OWN_CONTENT = [HOME, 'loginPage', '排盘'];
/**
 * Made once for the module, because the container and `router` must share the same ref across
 * renders.
 */
const container = createNavigationContainerRef();

type Seen = {isFocused(): boolean};
type PageProps = {
  children: ReactNode;
  route: {name: string; params?: object};
  navigation: Seen & {replace(name: string, params?: object): void};
  options: {title?: string};
};
/**
 * `isSeen` is left out because `Content` derives it from `navigation`.
 */
type ContentProps = Omit<ComponentProps<typeof WithAsOf>, 'isSeen'> & {route: {name: string}; navigation: Seen};

/** A page while its code comes, when that fails, and after that: below it stands as of when it is, if the service has told it. */
function Content({route, navigation, children, ...asOf}: ContentProps) {
  // `Recovering` has to be the outer one: a lazy page whose import fails throws while rendering,
  // and only a boundary above it can catch that. The failure gets a `Page` of its own, as the
  // broken page can't supply its frame.
  const content = (
    <Recovering frame={failure => <Page title="">{failure}</Page>}>
      <Meanwhile fallback={<PageLoading />}>{children}</Meanwhile>
    </Recovering>
  );
  // `WithAsOf` takes and clears what a press has fetched as soon as it mounts. Returning before it
  // leaves that for the page it was meant for.
  if (OWN_CONTENT.includes(route.name)) return content;
  // The focus is asked for when an answer arrives, not when the page was rendered, so a page that
  // has been covered meanwhile doesn't claim the answer.
  return (
    <WithAsOf isSeen={() => navigation.isFocused()} {...asOf}>
      {content}
    </WithAsOf>
  );
}

/**
 * A refresh replaces the route with itself, which mounts a new screen. `asLinked` cuts the data of
 * a page with a link down to what the link carries, so that it doesn't start again from what was
 * fetched before. No tab bar lies below, hence `isLowest`, which makes the strip leave room for
 * the bottom inset.
 */
const aPage = ({children, route, navigation, options}: PageProps) => (
  <PageFocus navigation={navigation} title={options.title}>
    <Content
      isLowest
      route={route}
      navigation={navigation}
      onRefresh={() => navigation.replace(route.name, asLinked(route))}
    >
      {children}
    </Content>
  </PageFocus>
);

/** In browsers the other tabs lie below the one that is seen, where the keyboard would come upon them. */
function ATab({children, route, navigation}: Omit<PageProps, 'options' | 'navigation'> & {navigation: Seen}) {
  // Tabs have no `replace`. Counting up changes the key of `Content`, for example from 0 to 1, and
  // React then discards the old subtree with its state and mounts the page anew.
  const [refreshed, setRefreshed] = useState(0);
  return (
    <Reachable reachable={useIsFocused()} style={styles.tab}>
      <SkipToTabs />
      <Content key={refreshed} route={route} navigation={navigation} onRefresh={() => setRefreshed(refreshed + 1)}>
        {children}
      </Content>
    </Reachable>
  );
}

/** The home tabs and, above them, every registered page. */
export const MainNavigator = observer(function MainNavigator({firstTab}: {firstTab: string}) {
  // The document title joins what there is: a page titled 真太阳时 gives "真太阳时 · Ruvazu", one without
  // a title just "Ruvazu".
  return (
    <NavigationContainer
      ref={container}
      linking={linking}
      onStateChange={keepPages}
      documentTitle={{formatter: options => [options?.title, 'Ruvazu'].filter(Boolean).join(' · ')}}
      onReady={() => router.setAppNavigation(container)}
    >
      <Stack.Navigator
        // Pages keep the theme that they were made with. The container keeps which ones are open.
        key={themeInUse.name}
        initialRouteName={HOME}
        screenOptions={{headerShown: false, animation: 'slide_from_right'}}
        screenLayout={aPage}
      >
        <Stack.Screen name={HOME}>{() => <HomeTabs first={firstTab} />}</Stack.Screen>
        {Object.entries(getStackPages()).map(([name, {screen, navigationOptions}]) => (
          <Stack.Screen key={name} name={name} component={screen} options={navigationOptions} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>
  );
});

/** The service's settings may still take a tab away. */
const HomeTabs = observer(function HomeTabs({first}: {first: string}) {
  // `first` counts only when the navigator mounts; a later value doesn't switch tabs. With `lazy`
  // a tab's page is mounted when it is first opened, and `backBehavior` keeps the back button from
  // walking through earlier tabs.
  return (
    <Tabs.Navigator
      initialRouteName={first}
      backBehavior="none"
      screenOptions={{headerShown: false, lazy: true}}
      screenLayout={tab => <ATab {...tab} />}
      tabBar={({state, navigation}) => (
        <TabBar
          selected={state.routes[state.index].name}
          onSelect={name => navigation.navigate(name)}
          onPressed={name => {
            // Events are addressed by a route's key, not by its name.
            const target = state.routes.find(route => route.name === name)!.key;
            // A custom tab bar has to emit `tabPress` itself. Screens that listen for it, such as
            // lists that scroll to their top, would otherwise hear nothing.
            navigation.emit({type: 'tabPress', target, canPreventDefault: true});
          }}
        />
      )}
    >
      {shownTabs().map(name => (
        <Tabs.Screen
          key={name}
          name={name}
          component={getTabPages()[name].page!}
          options={{title: TabLabelTranslate.translate(name)}}
        />
      ))}
    </Tabs.Navigator>
  );
});

const styles = StyleSheet.create({tab: {flex: 1}});
