import type { ViewProps } from 'react-native';
import { isForPreviousPage } from './doublePress';

/** Props for the view around all pages. They block presses that were meant for the previous page. */
export const pressGuard: ViewProps = {
  onStartShouldSetResponderCapture: ({ nativeEvent: { pageX, pageY } }) =>
    isForPreviousPage(pageX, pageY),
};
