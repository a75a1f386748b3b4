import type { PropsWithChildren } from 'react';

// Browsers bring the field that has the focus into view by themselves.
export {
  Keyboard as KeyboardEvents, // tells nothing there
  KeyboardAvoidingView,
  ScrollView as KeyboardAwareScrollView,
  View as KeyboardStickyView,
} from 'react-native';
export const KeyboardProvider = ({ children }: PropsWithChildren) => children;
