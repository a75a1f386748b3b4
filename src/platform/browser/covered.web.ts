import type { ViewStyle } from 'react-native';

/** Neither rendered nor focusable. `contentVisibility` alone would do and saves the most work; older browsers ignore it. */
export const coveredStyle = { contentVisibility: 'hidden', visibility: 'hidden' } as ViewStyle;
