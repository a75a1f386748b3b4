// Browsers bring the field that has the focus into view by themselves.
export { ScrollView as KeyboardAwareScrollView, View as KeyboardStickyView } from 'react-native';
