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
import { followFeed } from '@/services/feeds/realtime/followFeed';
import { followReactions } from '@/services/feeds/realtime/followReactions';
import { onReconnect } from '@/services/feeds/realtime/onReconnect';
import type { ReadPage } from '@/services/feeds/readFeed';
import { FeedReactions } from '@/services/feeds/state/FeedReactions';
import type { FeedState } from '@/services/feeds/state/feedState';
import { FeedStore } from '@/services/feeds/state/FeedStore';
import type { FeedItem, FeedOptions } from '@/services/feeds/types';
import { onSightChanged } from '@/services/posts/inSight';
import { useFeedApp } from './StreamApp';

export interface FeedProps {
  feedGroup: string;
  /** The id of the feed in its group; without one it is the member's own. */
  userId?: string;
  /** What the first page is asked with. */
  options?: FeedOptions;
  /** Reads a page in the list's place. */
  doFeedRequest?: ReadPage<FeedItem>;
  /** Counts what arrives meanwhile, for the notice above the list. */
  notify?: boolean;
  /** Shows at once what arrives, and drops what is deleted. */
  realtime?: boolean;
}

/** What can be asked of a feed. The functions stay the same as long as the feed does, and lists hand them all on. */
function operationsOf(store: FeedStore) {
  const reactions = new FeedReactions(store);
  return {
    refresh: store.refresh,
    refreshInPlace: store.refreshInPlace,
    loadNextPage: store.loadNextPage,
    loadReverseNextPage: store.loadReverseNextPage,
    loadMissed: store.loadMissed,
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
    onToggleChildReaction: reactions.onToggleReaction,
    onAddChildReaction: reactions.onAddReaction,
    onRemoveChildReaction: reactions.onRemoveReaction,
    loadNextReactions: reactions.loadNextReactions,
  };
}

export type FeedOperations = ReturnType<typeof operationsOf>;

export interface FeedValue extends FeedState, FeedOperations {
  operations: FeedOperations;
  hasNextPage: boolean;
  hasReverseNextPage: boolean;
  /** There is a session: the first page can be asked for. */
  isReady: boolean;
}

export const FeedContext = createContext<FeedValue | null>(null);

/** The feed that the component stands in. */
export function useFeed(): FeedValue {
  const feed = useContext(FeedContext);
  if (!feed) throw new Error('This is shown inside a Feed');
  return feed;
}

/** Holds one feed for what stands inside. It reads nothing until it is asked to. */
export function Feed({
  feedGroup,
  userId,
  options,
  doFeedRequest,
  notify = false,
  realtime = false,
  children,
}: PropsWithChildren<FeedProps>) {
  const { client, onError, sharedFeeds, sharedStore } = useFeedApp();
  const shared = userId ? undefined : sharedFeeds.find((feed) => feed.feedGroup === feedGroup);
  const isShared = shared !== undefined;
  const store = useMemo(
    () =>
      isShared
        ? sharedStore(feedGroup)
        : new FeedStore({ client: null, feedGroup, feedId: userId, onError }),
    [isShared, sharedStore, feedGroup, userId, onError],
  );

  // Before any effect inside: the list there asks for the first page in one.
  useLayoutEffect(() => {
    store.configure({
      client,
      feedGroup,
      feedId: userId,
      options: { ...shared?.options, ...options },
      doFeedRequest: doFeedRequest ?? shared?.doFeedRequest,
      onError,
    });
  });
  useEffect(
    () => () => {
      if (!isShared) store.leave();
    },
    [isShared, store],
  );

  useEffect(() => {
    if (!client) return undefined;
    const ends = [
      onSightChanged(store.sift),
      followReactions(),
      onReconnect(client, () => void store.catchUp()),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, [client, store]);

  const isAnnounced = shared?.notify ?? notify;
  useEffect(() => {
    if (!client || !(realtime || isAnnounced)) return undefined;
    return followFeed({
      feedGroup,
      feedId: userId,
      client: () => client,
      onEvent: realtime ? store.applyEvent : store.announceEvent,
      onFailure: (failure) => QVErrorTracker.notify(failure),
    });
  }, [client, realtime, isAnnounced, feedGroup, userId, store]);

  const state = useSyncExternalStore(store.subscribe, store.getState);
  const operations = useMemo(() => operationsOf(store), [store]);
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
