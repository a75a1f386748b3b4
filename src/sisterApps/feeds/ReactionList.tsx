import { memo, useEffect, type PropsWithChildren, type ReactNode } from 'react';
import {
  FlatList,
  type FlatListProps,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { useFeed } from '@/components/feeds/Feed';
import { smartRender, type Drawable } from '@/components/feeds/smartRender';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { isBlocked } from '@/services/members/isBlocked';
import { useRecord } from '@/services/posts/useRecord';
import { LoadMoreButton } from './reactions/LoadMoreButton';

export interface ReactionListProps {
  activityId: string;
  /** Where the activity lies in the feed's rows, when the owner knows. */
  activityPath?: (string | number)[];
  reactionKind: string;
  Reaction: Drawable<{ reaction: FeedReaction }>;
  oldestToNewest?: boolean;
  /** From the bottom up. */
  reverseOrder?: boolean;
  /** Reads on at the end of the list instead of showing a button. */
  infiniteScroll?: boolean;
  noPagination?: boolean;
  styles?: StyleOverrides;
  flatListProps?: Partial<FlatListProps<FeedReaction>>;
  /** Keeps lists of several kinds on one screen apart. */
  keyPrefix?: string;
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
}

interface RowProps {
  reaction: FeedReaction;
  draw: (reaction: FeedReaction) => ReactNode;
}

const Row = memo(
  function Row({ reaction, draw }: RowProps) {
    const current = useRecord(reaction);
    return current && draw(current);
  },
  (former, { reaction }) => reaction === former.reaction,
);

/** The reactions of one kind to an activity of the feed that this stands in. */
export function ReactionList({
  activityId,
  activityPath,
  reactionKind,
  Reaction,
  oldestToNewest = false,
  reverseOrder = false,
  infiniteScroll = false,
  noPagination = false,
  styles,
  flatListProps,
  keyPrefix,
  onScroll,
  children,
}: PropsWithChildren<ReactionListProps>) {
  const { activities, getActivityPath, loadNextReactions } = useFeed();
  const path = activityPath ?? getActivityPath(activityId);
  const listed = path.reduce<unknown>(
    (found, key) => (found as Record<string | number, unknown> | undefined)?.[key],
    activities,
  ) as FeedActivity | undefined;
  const post = useRecord<Partial<FeedActivity>>(listed ?? { id: activityId });
  const activity = listed && post;

  const order = oldestToNewest ? 'oldest' : 'latest';
  const reactions = activity?.[`${order}_reactions`]?.[reactionKind] ?? [];
  const pages = activity?.[`${order}_reactions_extra`];
  const page = pages?.[reactionKind];
  const hasMore = !pages || Boolean(page?.next);
  const refreshing = page?.refreshing ?? false;
  const loadMore = () =>
    void loadNextReactions(activityId, reactionKind, activityPath, oldestToNewest);

  const isUnread = oldestToNewest && Boolean(activity) && !pages;
  useEffect(() => {
    if (isUnread) void loadNextReactions(activityId, reactionKind, activityPath, true);
  });

  if (reactions.length === 0) return null;

  const button =
    hasMore && !noPagination && !infiniteScroll ? (
      <LoadMoreButton refreshing={refreshing} onPress={loadMore} styles={styles}>
        View more replies...
      </LoadMoreButton>
    ) : null;
  return (
    <>
      {children}
      {reverseOrder ? button : null}
      <FlatList
        key={`${keyPrefix ?? ''}-${reactionKind}`}
        data={reactions.filter(({ user }) => !isBlocked(user?.id))}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <Row reaction={item} draw={(reaction) => smartRender(Reaction, { reaction })} />
        )}
        refreshing={refreshing}
        inverted={reverseOrder}
        onEndReached={infiniteScroll && !noPagination ? loadMore : undefined}
        onScroll={onScroll}
        style={buildStylesheet('reactionList', styles).container}
        {...flatListProps}
      />
      {reverseOrder ? null : button}
    </>
  );
}
