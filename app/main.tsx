import {Suspense, lazy} from 'react';
import {Text, View} from 'react-native';
import {NavigationContainer} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {createBottomTabNavigator} from '@react-navigation/bottom-tabs';
import {makeAutoObservable} from 'mobx';
import {observer} from 'mobx-react-lite';
const Lazy = lazy(() => import('./page.tsx'));
const s = makeAutoObservable({n: 1});
const Stack = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();
const Home = observer(() => (
  <View>
    <Text>home {s.n}</Text>
  </View>
));
const T = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="排盘" component={Home} />
  </Tabs.Navigator>
);
export function App() {
  return (
    <NavigationContainer>
      <Suspense>
        <Stack.Navigator>
          <Stack.Screen name="Home" component={T} />
          <Stack.Screen name="l" component={Lazy} />
        </Stack.Navigator>
      </Suspense>
    </NavigationContainer>
  );
}
