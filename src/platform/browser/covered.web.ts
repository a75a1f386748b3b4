import type { ViewStyle } from 'react-native';

/**
 * Hides a page that others cover, so that it's neither rendered nor focusable. `contentVisibility` would be enough, and saves
 * the most work, but older browsers ignore it.
 */
export const coveredStyle = { contentVisibility: 'hidden', visibility: 'hidden' } as ViewStyle;
