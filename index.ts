import './src/root/gestures';
import './src/root/configure';
import { registerRootComponent } from 'expo';
import { enableScreens } from 'react-native-screens';
import { App } from './src/root/App';

enableScreens(true); // or pages that are not in front stay painted in the browser
registerRootComponent(App);
