import { StyleSheet, View } from 'react-native';
import { strings } from '@/resources/strings';

/** Invisible element that makes screen readers say "Unread" in a row where only the font or a colour shows it. */
export const UnreadMark = () => (
  // Without `collapsable={false}`, React Native would remove the empty view on phones, and its label with it.
  <View role="img" aria-label={strings.labels.unread} collapsable={false} style={styles.mark} />
);

const styles = StyleSheet.create({
  // Screen readers skip elements without a size.
  mark: { position: 'absolute', width: 1, height: 1 },
});
