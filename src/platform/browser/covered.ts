import type { ViewStyle } from 'react-native';

/** Hides a page that others cover. It stays in the layout, so its lists keep their scroll position. */
export const coveredStyle: ViewStyle = { opacity: 0, pointerEvents: 'none' };
