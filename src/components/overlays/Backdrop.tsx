import { StyleSheet, View, type ViewProps } from 'react-native';

/** A browser also tells the click to whatever the menu belongs to, such as a post that opens when pressed. */
const endsHere = { onClick: (event: { stopPropagation: () => void }) => event.stopPropagation() };

/**
 * Fills the screen behind a menu or a sheet: a press on it closes that. A button would be the first thing to get the
 * focus, and nobody could see it.
 */
export const Backdrop = ({ onPress, ...props }: ViewProps & { onPress: () => void }) => (
  <View
    {...props}
    {...endsHere}
    onStartShouldSetResponder={() => true}
    onResponderRelease={onPress}
    style={StyleSheet.absoluteFill}
  />
);
