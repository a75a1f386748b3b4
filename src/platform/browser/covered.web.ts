import type { ViewStyle } from 'react-native';

/**
 * Hides a page that others cover, so that it's neither rendered nor focusable. `contentVisibility` saves the most work. Older
 * browsers ignore it, but understand `visibility`.
 */
export const coveredStyle = { contentVisibility: 'hidden', visibility: 'hidden' } as ViewStyle;
