import {
  createContext,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
  useSyncExternalStore,
  type PropsWithChildren,
} from 'react';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import { subscribeToFeed } from '@/services/feeds/realtime/subscribeToFeed';
import { subscribeToReactions } from '@/services/feeds/realtime/subscribeToReactions';
import { onReconnect } from '@/services/feeds/realtime/onReconnect';
import type { ReadPage } from '@/services/feeds/readFeed';
import { FeedReactions } from '@/services/feeds/state/FeedReactions';
import type { FeedState } from '@/services/feeds/state/feedState';
import { FeedStore } from '@/services/feeds/state/FeedStore';
import type { FeedItem, FeedOptions } from '@/services/feeds/types';
import { onVisibleItemsChanged } from '@/services/posts/visibleItems';
import { useFeedApp } from './StreamApp';

export interface FeedProps {
  /** Kind of feed at the feed service, such as "notification". */
  feedGroup: string;
  /** ID of the feed within `feedGroup`: the ID of a member or forum. Defaults to the signed-in member's own feed. */
  userId?: string;
  /** Request options for the first page. */
  options?: FeedOptions;
  /** Replaces the request that loads a page. */
  doFeedRequest?: ReadPage<FeedItem>;
  /** Counts realtime changes for the notice above the list. */
  notify?: boolean;
  /** Applies realtime changes to the list immediately. */
  realtime?: boolean;
}

/** Returns the operations of a feed, which lists pass to each row. Created once per store, so that rows don't re-render. */
function createOperations(store: FeedStore) {
  const reactions = new FeedReactions(store);
  return {
    refresh: store.refresh,
    refreshInPlace: store.refreshInPlace,
    loadNextPage: store.loadNextPage,
    loadReverseNextPage: store.loadReverseNextPage,
    loadMissed: store.loadMissed,
    hasNewerRows: store.hasNewerRows,
    refreshUnreadUnseen: store.refreshUnreadUnseen,
    getActivityPath: store.getActivityPath,
    onInsertActivities: store.onInsertActivities,
    onDeleteActivity: store.onDeleteActivity,
    onPinActivity: store.onPinActivity,
    onUnpinActivity: store.onUnpinActivity,
    onPinLiveActivity: store.onPinLiveActivity,
    onUnpinLiveActivity: store.onUnpinLiveActivity,
    onPromoteActivity: store.onPromoteActivity,
    onUnpromoteActivity: store.onUnpromoteActivity,
    onEditActivity: store.onEditActivity,
    onInsertReaction: store.onInsertReaction,
    onDeleteReaction: store.onDeleteReaction,
    onRemoveActivity: reactions.onRemoveActivity,
    onToggleReaction: reactions.onToggleReaction,
    onAddReaction: reactions.onAddReaction,
    onRemoveReaction: reactions.onRemoveReaction,
    // Child reactions are reactions to comments. The same functions handle them.
    onToggleChildReaction: reactions.onToggleReaction,
    onAddChildReaction: reactions.onAddReaction,
    onRemoveChildReaction: reactions.onRemoveReaction,
    loadNextReactions: reactions.loadNextReactions,
  };
}

export type FeedOperations = ReturnType<typeof createOperations>;

export interface FeedValue extends FeedState, FeedOperations {
  /** All operations in one object, to pass them to each row. */
  operations: FeedOperations;
  /** Whether older rows can be loaded below the last one. */
  hasNextPage: boolean;
  /** Whether newer rows can be loaded above the first one. */
  hasReverseNextPage: boolean;
  /** Whether the signed-in member has a token for the feed service, so that the first page can be loaded. */
  isReady: boolean;
}

export const FeedContext = createContext<FeedValue | null>(null);

/** Returns the state and operations of the surrounding `Feed`. */
export function useFeed(): FeedValue {
  const feed = useContext(FeedContext);
  if (!feed) throw new Error('useFeed must be called inside a Feed');
  return feed;
}

/** Provides one feed to the components inside. It loads nothing by itself. */
export function Feed({
  feedGroup,
  userId,
  options,
  doFeedRequest,
  notify = false,
  realtime = false,
  children,
}: PropsWithChildren<FeedProps>) {
  const { client, onError, sharedFeeds, getSharedStore } = useFeedApp();
  // Lists of the member's own feeds, such as the notifications, can share a store (see `StreamApp`).
  const sharedFeed = userId ? undefined : sharedFeeds.find((feed) => feed.feedGroup === feedGroup);
  const isShared = sharedFeed !== undefined;
  const store = useMemo(
    () =>
      isShared
        ? getSharedStore(feedGroup)
        : new FeedStore({ client: null, feedGroup, feedId: userId, onError }),
    [isShared, getSharedStore, feedGroup, userId, onError],
  );

  // A layout effect, because the list inside loads the first page in an effect, and effects of children run first.
  useLayoutEffect(() => {
    store.configure({
      client,
      feedGroup,
      feedId: userId,
      options: { ...sharedFeed?.options, ...options },
      doFeedRequest: doFeedRequest ?? sharedFeed?.doFeedRequest,
      onError,
    });
  });
  useEffect(
    () => () => {
      if (!isShared) store.ignorePending();
    },
    [isShared, store],
  );

  useEffect(() => {
    if (!client) return undefined;
    const cleanups = [
      onVisibleItemsChanged(store.removeHidden),
      subscribeToReactions(),
      onReconnect(client, () => void store.refetchRows()),
    ];
    return () => {
      for (const cleanup of cleanups) cleanup();
    };
  }, [client, store]);

  const shouldNotify = sharedFeed?.notify ?? notify;
  useEffect(() => {
    if (!client || !(realtime || shouldNotify)) return undefined;
    return subscribeToFeed({
      feedGroup,
      feedId: userId,
      client: () => client,
      onEvent: realtime ? store.applyEvent : store.announceEvent,
      onFailure: (failure) => QVErrorTracker.notify(failure),
    });
  }, [client, realtime, shouldNotify, feedGroup, userId, store]);

  const state = useSyncExternalStore(store.subscribe, store.getState);
  const operations = useMemo(() => createOperations(store), [store]);
  const isReady = client !== null;
  const feed = useMemo(
    () => ({
      ...state,
      ...operations,
      operations,
      hasNextPage: state.older !== null,
      hasReverseNextPage: state.newer !== null,
      isReady,
    }),
    [state, operations, isReady],
  );
  return <FeedContext value={feed}>{children}</FeedContext>;
}
