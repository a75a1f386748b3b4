// These two must come first: other modules need the gestures and the configuration as soon as they load.
import './src/root/gestures';
import './src/root/configure';
import { registerRootComponent } from 'expo';
import { enableScreens } from 'react-native-screens';
import { App } from './src/root/App';

enableScreens(true); // otherwise the browser keeps painting the pages behind the current one
registerRootComponent(App);
