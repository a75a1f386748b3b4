/*
 * Turns a set of reaction counts into a reply number and a like number, pushed to the far side of
 * the row that contains them. The helpers in `counts` build both labels and return null when there
 * is nothing to count, so an empty number takes up no space. The replies are plain text, while the
 * likes form a button.
 */
import { Pressable, View } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles } from '@/resources/createStyles';
import { qvTestID } from '@/resources/qvTestID';
import { testIds } from '@/resources/testIds';
import type { ReactionCounts } from '@/services/feeds/types';
import { getLikeLabel, getReplyLabel } from './counts';

interface Props {
  reactionCounts?: ReactionCounts | null;
  /** Overrides the number of comments. */
  numComments?: number;
  showReplyCount?: boolean;
  /** Called when the number of likes is tapped. */
  onPress?: () => void;
}

/** Numbers of replies and likes. */
export function ReactionsBadgesAndCounts({
  reactionCounts,
  numComments,
  showReplyCount = true,
  onPress,
}: Props) {
  const styles = useStyles();
  // A hidden or empty label is false or null, and both render nothing. `numComments` replaces only
  // the direct comments: 7 with one second-level reply gives "8 replies". 0 falls back to
  // `reactionCounts`.
  const replies = showReplyCount && getReplyLabel(reactionCounts, numComments);
  const likes = getLikeLabel(reactionCounts);
  return (
    <View style={styles.row}>
      {replies ? (
        <QVText style={styles.count} {...qvTestID(testIds.COMMENT_COUNT)}>
          {replies}
        </QVText>
      ) : null}
      {likes ? (
        <Pressable
          role="button"
          aria-label={likes}
          disabled={!onPress}
          onPress={onPress}
          style={styles.likes}
          {...qvTestID(testIds.LIKE_COUNT)}
        >
          {({ pressed }) => (
            <QVText style={[styles.count, pressed && styles.pressed]}>{likes}</QVText>
          )}
        </Pressable>
      ) : null}
    </View>
  );
}

const useStyles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', marginLeft: 'auto' },
  count: { fontSize: 14, lineHeight: 20, color: '$feedHeaderSecondaryText' },
  likes: {
    minWidth: 44,
    minHeight: 44,
    justifyContent: 'center',
    alignItems: 'flex-end',
    paddingLeft: 12,
  },
  pressed: { color: '$defaultText' },
});
