// react-native-gesture-handler must be imported before any component that uses gestures.
import 'react-native-gesture-handler';
