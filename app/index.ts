import {registerRootComponent} from 'expo';
import {AppRegistry} from 'react-native';
import {App} from './main.tsx';

registerRootComponent(App);
// The name under which the phones' own part asks for the app.
AppRegistry.registerComponent('morvelapp', () => App);
