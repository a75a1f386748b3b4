/*
 * Stateless pill with a fixed label; the parent decides whether to render it.
 */
import { View } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import { QVText } from '../QVText';

/** Badge for a group with new posts since the member's last visit. */
export function NewBadge() {
  const styles = useStyles();
  return (
    <View style={styles.pill}>
      <QVText style={styles.text}>{strings.groups.newBadge}</QVText>
    </View>
  );
}

/**
 * At normal font size, the pill is 17 points high (a line of 11 plus 3 above and below), so a
 * radius of 8 almost fully rounds its ends.
 */
const useStyles = createStyles({
  pill: {
    paddingVertical: 3,
    paddingHorizontal: 6,
    borderRadius: 8,
    backgroundColor: '$primary',
  },
  text: { fontFamily: '$fontTitle', fontSize: 11, lineHeight: 11, color: '$liveNow' },
});
