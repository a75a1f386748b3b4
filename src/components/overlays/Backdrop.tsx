import { StyleSheet, View, type ViewProps } from 'react-native';

/**
 * Fills the screen behind a menu or a sheet: a press on it closes that. A button would be the first thing to get the
 * focus, and nobody could see it.
 */
export const Backdrop = ({ onPress, ...props }: ViewProps & { onPress: () => void }) => (
  <View
    {...props}
    onStartShouldSetResponder={() => true}
    onResponderRelease={onPress}
    style={StyleSheet.absoluteFill}
  />
);
