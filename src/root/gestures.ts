// Has to be there before anything that can be swiped.
import 'react-native-gesture-handler';
