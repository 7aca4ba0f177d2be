import {registerRootComponent} from 'expo';
import {App} from './main.tsx';

registerRootComponent(App);
