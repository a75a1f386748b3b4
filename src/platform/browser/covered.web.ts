import type { ViewStyle } from 'react-native';

/** Neither drawn nor reached. The first alone would do, and saves most; older browsers only know the second. */
export const covered = { contentVisibility: 'hidden', visibility: 'hidden' } as ViewStyle;
