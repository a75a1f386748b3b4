import type { ViewStyle } from 'react-native';

/** Something else lies over it. It is laid out all the same, so that its lists stay where their reader was. */
export const covered: ViewStyle = { opacity: 0, pointerEvents: 'none' };
