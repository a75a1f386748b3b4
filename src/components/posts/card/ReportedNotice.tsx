/*
 * Shows a line of text and a button where a hidden post would be. It keeps no state of its own: a
 * tap calls `onView`, and the parent decides whether to render the post instead.
 */
import { Pressable, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';

/** Replaces a post that the member reported, until they tap "View". */
export function ReportedNotice({ onView }: { onView: () => void }) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <QVText style={styles.text}>{strings.report.hiddenPost}</QVText>
      <Pressable
        role="button"
        aria-label={strings.labels.view}
        onPress={onView}
        style={styles.view}
      >
        {({ pressed }) => (
          <QVText style={[styles.viewText, pressed && styles.pressed]}>
            {strings.labels.view}
          </QVText>
        )}
      </Pressable>
    </View>
  );
}

/**
 * `flex: 1` lets the text take the free width and wrap, which keeps the button at the end of the
 * row. The minimum size of 44 by 44 gives the short word a large touch target.
 */
const useStyles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 8,
    paddingLeft: 16,
    paddingRight: 6,
  },
  text: { flex: 1, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  view: {
    minWidth: 44,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
  },
  viewText: { fontSize: 14, lineHeight: 20, textDecorationLine: 'underline' },
  pressed: { color: '$primary' },
});
