import { memo, useEffect, type PropsWithChildren, type ReactNode } from 'react';
import {
  FlatList,
  type FlatListProps,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { useFeed } from '@/components/feeds/Feed';
import { smartRender, type Renderable } from '@/components/feeds/smartRender';
import { buildStylesheet, type StyleOverrides } from '@/components/feeds/styles/buildStylesheet';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { isBlocked } from '@/services/members/isBlocked';
import { useRecord } from '@/services/posts/useRecord';
import { LoadMoreButton } from './reactions/LoadMoreButton';

export interface ReactionListProps {
  activityId: string;
  /** Path to the activity in the feed's data, if the parent knows it. */
  activityPath?: (string | number)[];
  reactionKind: string;
  Reaction: Renderable<{ reaction: FeedReaction }>;
  oldestToNewest?: boolean;
  /** Inverts the list, so that it starts at the bottom. */
  reverseOrder?: boolean;
  /** Loads the next page at the end of the list, instead of showing a button. */
  infiniteScroll?: boolean;
  noPagination?: boolean;
  styles?: StyleOverrides;
  flatListProps?: Partial<FlatListProps<FeedReaction>>;
  /** Makes the key unique if a screen has several lists. */
  keyPrefix?: string;
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
}

interface RowProps {
  reaction: FeedReaction;
  renderReaction: (reaction: FeedReaction) => ReactNode;
}

const Row = memo(
  function Row({ reaction, renderReaction }: RowProps) {
    const latestReaction = useRecord(reaction);
    return latestReaction && renderReaction(latestReaction);
  },
  (previous, { reaction }) => reaction === previous.reaction,
);

/** The reactions of one kind to an activity. Must be rendered inside a `Feed`. */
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
  const listedActivity = path.reduce<unknown>(
    (value, key) => (value as Record<string | number, unknown> | undefined)?.[key],
    activities,
  ) as FeedActivity | undefined;
  // Hooks can't be skipped, so this one gets a placeholder if the feed doesn't contain the activity.
  const post = useRecord<Partial<FeedActivity>>(listedActivity ?? { id: activityId });
  const activity = listedActivity && post;

  const order = oldestToNewest ? 'oldest' : 'latest';
  const reactions = activity?.[`${order}_reactions`]?.[reactionKind] ?? [];
  const pages = activity?.[`${order}_reactions_extra`];
  const page = pages?.[reactionKind];
  const hasMore = !pages || Boolean(page?.next);
  const refreshing = page?.refreshing ?? false;
  const loadMore = () =>
    void loadNextReactions(activityId, reactionKind, activityPath, oldestToNewest);

  // Feeds only include the latest reactions, so the first page of the oldest ones is loaded here.
  const isFirstPageMissing = oldestToNewest && Boolean(activity) && !pages;
  useEffect(() => {
    if (isFirstPageMissing) void loadNextReactions(activityId, reactionKind, activityPath, true);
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
          <Row reaction={item} renderReaction={(reaction) => smartRender(Reaction, { reaction })} />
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
