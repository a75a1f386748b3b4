import { useWindowDimensions } from 'react-native';

/** How much larger than usual the member wants the type. */
export const useFontScale = (): number => useWindowDimensions().fontScale;
