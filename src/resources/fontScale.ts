import { useWindowDimensions } from 'react-native';

/** Returns the font scale that the member has set in the system. */
export const useFontScale = (): number => useWindowDimensions().fontScale;
