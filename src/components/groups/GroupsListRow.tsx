/*
 * Draws one pressable row from a group record: image, name, optional subtitle and badge, and a
 * chevron. Two inputs shape it: `minimalLayout`, chosen by the parent, drops the subtitle and the
 * badges, while a lack of text space, read from a hook, shrinks the image and lets the subtitle
 * grow. The row keeps no state of its own, and a press hands the whole record back to the parent.
 */
import { Image } from '@/platform/Image';
import { Pressable, View } from 'react-native';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { useHasLittleTextSpace } from '@/resources/device';
import { images } from '@/resources/images';
import { qvTestID } from '@/resources/qvTestID';
import { listRow } from '@/resources/sharedStyles';
import { testIds } from '@/resources/testIds';
import type { GroupRecord } from '@/store';
import { AvatarImage } from '../images/AvatarImage';
import { LiveNowBadge } from '../posts/LiveNowBadge';
import { QVText } from '../QVText';
import { NewBadge } from './NewBadge';

type Props = {
  /** The group. Elsewhere, a channel is a conversation. */
  channel: GroupRecord;
  /** Small layout with only the image and the name. */
  minimalLayout?: boolean;
  /**
   * White if left out. It is applied after the other row styles, so it wins over a background set
   * in them.
   */
  backgroundColor?: string;
  /**
   * Gets the same record that was passed as `channel`. Without a handler, the row still has the
   * button role, but a press does nothing.
   */
  onPressGroup?: (group: GroupRecord) => void;
};

/** List row for a group. */
export function GroupsListRow({
  channel,
  minimalLayout = false,
  backgroundColor,
  onPressGroup,
}: Props) {
  const styles = useStyles();
  // When true, the image shrinks from 60 to 40 points and the subtitle loses its limit of 3 lines.
  // The name keeps its limit.
  const hasLittleTextSpace = useHasLittleTextSpace();
  const { $feedHeaderSecondaryText, $white } = useStyleVariables();
  const { name, subtitle, image, hasNew, pinnedLiveActivityId } = channel;
  // A live activity takes precedence: if the group also has new posts, only the live badge shows.
  // `Boolean` makes sure that `isLive && …` below yields `false` for a missing ID, not an empty
  // string or a number, which React Native accepts only inside text.
  const isLive = !minimalLayout && Boolean(pinnedLiveActivityId);
  // Later row styles override earlier ones. A minimal row with little text space thus gets its
  // `minHeight` of 66 from `minimalRow` and its `paddingRight` of 4 from `tightRow`.
  return (
    <Pressable
      {...qvTestID(testIds.FORUM_LIST_FORUM)}
      role="button"
      onPress={() => onPressGroup?.(channel)}
      style={[
        styles.row,
        minimalLayout && styles.minimalRow,
        hasLittleTextSpace && styles.tightRow,
        { backgroundColor: backgroundColor ?? $white },
      ]}
    >
      <AvatarImage
        source={image}
        style={minimalLayout || hasLittleTextSpace ? styles.smallAvatar : styles.avatar}
      />
      <View style={styles.texts}>
        <View style={styles.heading}>
          <QVText numberOfLines={3} style={minimalLayout ? styles.smallName : styles.name}>
            {name}
          </QVText>
          {!minimalLayout && hasNew && !isLive ? <NewBadge /> : null}
        </View>
        {!minimalLayout && subtitle ? (
          <QVText numberOfLines={hasLittleTextSpace ? undefined : 3} style={styles.subtitle}>
            {subtitle}
          </QVText>
        ) : null}
        {isLive && <LiveNowBadge style={styles.live} />}
      </View>
      <Image
        source={images.icons.chevronRight}
        tintColor={$feedHeaderSecondaryText}
        accessible={false}
        style={styles.chevron}
      />
    </Pressable>
  );
}

/**
 * `listRow` is spread first so that the `minHeight` and `paddingVertical` of `row` win.
 * `flexShrink` lets a long name wrap within the heading instead of running past it.
 */
const useStyles = createStyles({
  row: {
    ...listRow,
    minHeight: 92,
    paddingVertical: 16,
  },
  minimalRow: { gap: 12, minHeight: 66, paddingVertical: 8 },
  tightRow: { paddingRight: 4 },
  avatar: { width: 60, height: 60 },
  smallAvatar: { width: 40, height: 40 },
  texts: { flex: 1 },
  // With large fonts, the badge wraps below the name.
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  name: { flexShrink: 1, fontFamily: '$fontPrimaryMedium', fontSize: 18, lineHeight: 24 },
  smallName: { flexShrink: 1, fontSize: 16, lineHeight: 22 },
  subtitle: { marginTop: 2, fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  live: { marginTop: 6 },
  chevron: { width: 20, height: 20 },
});
