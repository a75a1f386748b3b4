import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { FeedReaction } from '@/services/feeds/types';
import { isBlocked } from '@/services/members/isBlocked';
import { isComment, type PostOrComment } from '@/services/members/authors';
import { FeedActivityCard, type FeedActivityCardProps } from './card/FeedActivityCard';
import { useModerationLists } from './useModerationLists';

/** Pagination state of a record's replies. The lists store it on the record. */
export interface ReplyPaging {
  /** Replies written while the page is open, oldest first. */
  new_comments?: readonly FeedReaction[];
  /** Request options for the previous replies. Without `id_lt` there are none, unless no reply is loaded yet. */
  prevOptions?: { id_lt?: string };
  /** Request options for the next replies. Without `id_gt` there are none. */
  nextOptions?: { id_gt?: string };
  isLoadingPrevious?: boolean;
  isLoadingNext?: boolean;
}

type RecordWithReplies = PostOrComment & ReplyPaging;

interface Props extends Omit<FeedActivityCardProps, 'activity'> {
  activity: RecordWithReplies;
  /** Number of latest replies to show in a thread. */
  reactionCount?: number;
  onPressLoadPreviousReactions?: (record: RecordWithReplies) => void;
  onPressLoadNextReactions?: (record: RecordWithReplies) => void;
}

function LoadRepliesButton({
  label,
  isLoading,
  onPress,
}: {
  label: string;
  isLoading?: boolean;
  onPress: () => void;
}) {
  const styles = useStyles();
  const { $primary } = useStyleVariables();
  return isLoading ? (
    <ActivityIndicator size="small" color={$primary} style={styles.more} />
  ) : (
    <Pressable role="button" onPress={onPress} style={styles.more}>
      {({ pressed }) => (
        <QVText style={[styles.moreText, pressed && styles.pressed]}>{label}</QVText>
      )}
    </Pressable>
  );
}

/**
 * Returns the latest `count` replies in display order. The service lists the newest first, but the replies to a comment are
 * shown oldest first. Comments in threads always have a `count`, which is 0 only if no replies are loaded.
 */
function getLatestReplies(record: RecordWithReplies, count = 0): readonly FeedReaction[] {
  const replies =
    (isComment(record) ? record.latest_children : record.latest_reactions)?.comment ?? [];
  if (count === 0) return replies;
  const newest = replies.slice(0, count);
  return isComment(record) ? newest.toReversed() : newest;
}

/** Whether a comment came without any of its replies, because it has so many newer likes. */
const hasOnlyUnloadedReplies = (record: RecordWithReplies): boolean =>
  isComment(record) &&
  record.prevOptions !== undefined &&
  getLatestReplies(record).length === 0 &&
  (record.children_counts?.comment ?? 0) > 0;

/** A post or comment with its replies. */
export function GroupChatMessageWithReactions({
  reactionCount,
  truncateTextForReplyTeaser = true,
  showReactionsActionBar,
  onPressLoadPreviousReactions,
  onPressLoadNextReactions,
  ...cardProps
}: Props) {
  const { activity, feedOrThread, level } = cardProps;
  const moderationLists = useModerationLists();
  const isVisible = ({ user }: FeedReaction) => !isBlocked(user?.id, moderationLists);

  const renderReply = (reply: FeedReaction): ReactNode => (
    <FeedActivityCard
      key={reply.id}
      {...cardProps}
      activity={reply}
      parentActivity={activity}
      level={level && level + 1}
      truncateTextForReplyTeaser={truncateTextForReplyTeaser}
      showReactionsActionBar={showReactionsActionBar}
    />
  );
  const { isLoadingPrevious, prevOptions, isLoadingNext, nextOptions, new_comments } = activity;
  return (
    <FeedActivityCard {...cardProps} showReactionsActionBar={showReactionsActionBar ?? true}>
      {(isLoadingPrevious || prevOptions?.id_lt || hasOnlyUnloadedReplies(activity)) && (
        <LoadRepliesButton
          label={strings.groups.viewPreviousReplies}
          isLoading={isLoadingPrevious}
          onPress={() => onPressLoadPreviousReactions?.(activity)}
        />
      )}
      {feedOrThread === 'thread' &&
        getLatestReplies(activity, reactionCount).filter(isVisible).map(renderReply)}
      {(isLoadingNext || nextOptions?.id_gt) && (
        <LoadRepliesButton
          label={strings.groups.viewMoreReplies}
          isLoading={isLoadingNext}
          onPress={() => onPressLoadNextReactions?.(activity)}
        />
      )}
      {new_comments?.filter(isVisible).map(renderReply)}
    </FeedActivityCard>
  );
}

const useStyles = createStyles({
  more: { minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start', marginLeft: 53 },
  moreText: { fontSize: 16, lineHeight: 22, color: '$primary' },
  pressed: { color: '$defaultText' },
});
