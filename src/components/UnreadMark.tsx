import { StyleSheet, View } from 'react-native';
import { strings } from '@/resources/strings';

/** Says "Unread" in the accessible name of a row that only looks unread by its font or colour. */
export const UnreadMark = () => (
  // Not flattened away on phones, which would lose the label.
  <View role="img" aria-label={strings.labels.unread} collapsable={false} style={styles.mark} />
);

const styles = StyleSheet.create({
  // Screen readers skip what has no size.
  mark: { position: 'absolute', width: 1, height: 1 },
});
