import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable } from 'react-native';
import { QVText } from '@/components/QVText';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { FeedReaction } from '@/services/feeds/types';
import { isBlocked } from '@/services/members/isBlocked';
import { isComment, type PostOrComment } from '@/services/members/authors';
import { FeedActivityCard, type FeedActivityCardProps } from './card/FeedActivityCard';
import { useMemberLists } from './useMemberLists';

/** What the lists note on a record about the replies under it. */
export interface ReplyPaging {
  /** Written while the page is open, oldest first. */
  new_comments?: readonly FeedReaction[];
  /** Older replies lie before this one. */
  prevOptions?: { id_lt?: string };
  nextOptions?: { id_gt?: string };
  isLoadingPrevious?: boolean;
  isLoadingNext?: boolean;
}

type Shown = PostOrComment & ReplyPaging;

interface Props extends Omit<FeedActivityCardProps, 'activity'> {
  activity: Shown;
  /** How many of the latest replies are shown; all when it is 0. */
  reactionCount?: number;
  onPressLoadPreviousReactions?: (record: Shown) => void;
  onPressLoadNextReactions?: (record: Shown) => void;
}

function MoreReplies({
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

/** The replies that came with the record, as a thread shows them. */
function latestReplies(record: Shown, count = 0): readonly FeedReaction[] {
  const replies =
    (isComment(record) ? record.latest_children : record.latest_reactions)?.comment ?? [];
  if (count === 0) return replies;
  const newest = replies.slice(0, count);
  return isComment(record) ? newest.toReversed() : newest;
}

/** A post or comment with the replies to it. */
export function GroupChatMessageWithReactions({
  reactionCount,
  truncateTextForReplyTeaser = true,
  showReactionsActionBar,
  onPressLoadPreviousReactions,
  onPressLoadNextReactions,
  ...card
}: Props) {
  const { activity, feedOrThread, level } = card;
  const lists = useMemberLists();
  const isShown = ({ user }: FeedReaction) => !isBlocked(user?.id, lists);

  const drawReply = (reply: FeedReaction): ReactNode => (
    <FeedActivityCard
      key={reply.id}
      {...card}
      activity={reply}
      parentActivity={activity}
      level={level && level + 1}
      truncateTextForReplyTeaser={truncateTextForReplyTeaser}
      showReactionsActionBar={showReactionsActionBar}
    />
  );
  const { isLoadingPrevious, prevOptions, isLoadingNext, nextOptions, new_comments } = activity;
  return (
    <FeedActivityCard {...card} showReactionsActionBar={showReactionsActionBar ?? true}>
      {(isLoadingPrevious || prevOptions?.id_lt) && (
        <MoreReplies
          label={strings.groups.viewPreviousReplies}
          isLoading={isLoadingPrevious}
          onPress={() => onPressLoadPreviousReactions?.(activity)}
        />
      )}
      {feedOrThread === 'thread' &&
        latestReplies(activity, reactionCount).filter(isShown).map(drawReply)}
      {(isLoadingNext || nextOptions?.id_gt) && (
        <MoreReplies
          label={strings.groups.viewMoreReplies}
          isLoading={isLoadingNext}
          onPress={() => onPressLoadNextReactions?.(activity)}
        />
      )}
      {new_comments?.filter(isShown).map(drawReply)}
    </FeedActivityCard>
  );
}

const useStyles = createStyles({
  more: { minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start', marginLeft: 53 },
  moreText: { fontSize: 16, lineHeight: 22, color: '$primary' },
  pressed: { color: '$defaultText' },
});
