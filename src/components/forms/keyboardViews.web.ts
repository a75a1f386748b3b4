import type { PropsWithChildren } from 'react';

// Browsers scroll the focused field into view themselves.
export {
  Keyboard as KeyboardEvents, // emits no events in browsers
  KeyboardAvoidingView,
  ScrollView as KeyboardAwareScrollView,
  View as KeyboardStickyView,
} from 'react-native';
export const KeyboardProvider = ({ children }: PropsWithChildren) => children;
