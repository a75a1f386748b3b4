import { Platform, StyleSheet, View, type ViewProps } from 'react-native';

/** In browsers, the second tap of a double tap can only be ignored if it is handled as a click. */
const onTap = (onPress: () => void) =>
  Platform.OS === 'web'
    ? { onClick: onPress }
    : { onStartShouldSetResponder: () => true, onResponderRelease: onPress };

/**
 * Fills the screen behind a menu or a sheet: a press on it closes that. A button would be the first thing to get the
 * focus, and nobody could see it.
 */
export const Backdrop = ({ onPress, ...props }: ViewProps & { onPress: () => void }) => (
  <View {...props} {...onTap(onPress)} style={StyleSheet.absoluteFill} />
);
