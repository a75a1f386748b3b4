/*
 * Draws a small pill with a dot and a fixed label, in one of two color schemes. In each style
 * array the base style comes first, and the inverse one overrides it if `inverseColors` is set.
 * The caller's `style` comes last on the pill, so it can replace the pill's own spacing, such as
 * the top margin of 3.
 */
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { strings } from '@/resources/strings';

interface Props {
  /** Muted colors for posts: only the dot has the primary color. */
  inverseColors?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Badge for a running live chat. */
export function LiveNowBadge({ inverseColors = false, style }: Props) {
  const styles = useStyles();
  return (
    <View style={[styles.pill, inverseColors && styles.inversePill, style]}>
      <View style={[styles.dot, inverseColors && styles.inverseDot]} />
      <QVText style={[styles.text, inverseColors && styles.inverseText]}>
        {strings.feed.liveNowGroupsBadge}
      </QVText>
    </View>
  );
}

/**
 * The dot's radius of 3 is half of its width and height, which makes it round.
 */
const useStyles = createStyles({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    marginTop: 3,
    paddingVertical: 2,
    paddingHorizontal: 6,
    borderRadius: 8,
    backgroundColor: '$primary',
  },
  inversePill: { backgroundColor: '$liveBackground' },
  dot: { width: 6, height: 6, marginRight: 4, borderRadius: 3, backgroundColor: '$liveNow' },
  inverseDot: { backgroundColor: '$primary' },
  text: {
    fontFamily: '$fontTitle',
    flexShrink: 1,
    fontSize: 11,
    lineHeight: 13,
    color: '$liveNow',
  },
  inverseText: { fontSize: 12, lineHeight: 14, color: '$defaultText' },
});
