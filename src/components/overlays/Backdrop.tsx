import { Platform, StyleSheet, View, type ViewProps } from 'react-native';

/** Uses click events in browsers, because `pressGuard` blocks them for the second tap of a double tap. */
const onTap = (onPress: () => void) =>
  Platform.OS === 'web'
    ? { onClick: onPress }
    : { onStartShouldSetResponder: () => true, onResponderRelease: onPress };

/**
 * Fills the screen behind a menu or a sheet, and closes it when pressed. Not a button, because an invisible element
 * would then get the initial focus.
 */
export const Backdrop = ({ onPress, ...props }: ViewProps & { onPress: () => void }) => (
  <View {...props} {...onTap(onPress)} style={StyleSheet.absoluteFill} />
);
