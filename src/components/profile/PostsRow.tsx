/*
 * A tappable row with a title, a post count and a chevron. The caller owns the count and decides
 * what a tap does, so the row can be pressed even before the count is there.
 */
import { Image } from '@/platform/Image';
import { Pressable } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { images } from '@/resources/images';
import { QVText } from '../QVText';

type Props = {
  /** Null until it has loaded. */
  count: number | null;
  onPress: () => void;
};

/** Row that opens the list of the member's posts. */
export function PostsRow({ count, onPress }: Props) {
  const styles = useStyles();
  const { $grayIcon } = useStyleVariables();
  // While `count` is null its text is empty, but 0 is shown as a number. The title takes the
  // remaining width, so the chevron doesn't move when the count arrives.
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <QVText style={styles.title}>Posts</QVText>
      <QVText style={styles.count}>{count}</QVText>
      <Image source={images.icons.chevronRight} tintColor={$grayIcon} style={styles.chevron} />
    </Pressable>
  );
}

const useStyles = createStyles({
  row: {
    minHeight: 56,
    marginTop: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderBottomWidth: 1,
    borderBottomColor: '$listsBorderColor',
  },
  pressed: { backgroundColor: '$grayLightBackground' },
  title: { flex: 1, fontFamily: '$fontPrimaryMedium', fontSize: 16, lineHeight: 22 },
  count: { lineHeight: 22, color: '$liveChatCalendarSecondaryText' },
  chevron: { width: 20, height: 20 },
});
