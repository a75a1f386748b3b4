import type { ViewProps } from 'react-native';
import { isForFormerPage } from './secondPress';

/** For the view around all pages: it keeps from them what was meant for the page before. */
export const pressGuard: ViewProps = {
  onStartShouldSetResponderCapture: ({ nativeEvent: { pageX, pageY } }) =>
    isForFormerPage(pageX, pageY),
};
