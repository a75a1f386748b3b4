import {
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
  type ReactNode,
  type Ref,
  type RefObject,
} from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { FlatFeed, type FlatFeedHandle, type FlatFeedRow } from '@/components/feeds/FlatFeed';
import { QVConfig } from '@/config/QVConfig';
import { constants } from '@/resources/constants';
import type { FeedActivity } from '@/services/feeds/types';
import { member } from '@/services/session/appStore';
import type { FeedSort } from '@/store';
import { FeedHeader } from './FeedHeader';
import { ScrollToNewest, type ScrollToNewestHandle } from './ScrollToNewest';
import { isFirstPage, createGroupPageReader } from './createGroupPageReader';
import { TodaysMessagesBanner } from './TodaysMessagesBanner';
import { useFade } from './useFade';

/** Delay before scrolling to a post of a new page, because its rows must be laid out first. */
const LAYOUT_DELAY_MS = 100;
/** Newer posts load this many screen heights before the top, so that they are there when the member reaches it. */
const LOAD_AHEAD_SCREENS = 2;

export interface GroupFeedListHandle {
  /** Inserts new posts, and announces them if the member is reading further down. */
  insert: (posts: readonly FeedActivity[]) => void;
  showNewest: () => void;
  /** Call it after the member has pinned a post: the list then starts with that post, and no longer at `activityId`. */
  showPinned: () => void;
  /** Loads posts whose realtime events were lost. */
  loadMissed: () => void;
}

interface Props {
  ref: Ref<GroupFeedListHandle>;
  /** Handle of the inner list, for operations on single posts. */
  feed: RefObject<FlatFeedHandle | null>;
  groupId: string;
  /** The post that the list opens at. */
  activityId?: string | null;
  pinnedActivityId?: string | null;
  sortOption: FeedSort;
  onSortChanged: (sort: FeedSort) => void;
  /** Sent to the feed service as the request option `refresh`. */
  feedForceRefresh?: boolean;
  /** Called with the posts of the first page, whenever it is loaded. */
  onFirstPage: (posts: readonly FeedActivity[]) => void;
  renderPost: (row: FlatFeedRow) => ReactNode;
  /** All posts re-render when this changes. */
  extraData?: unknown;
  empty: ReactNode;
  /** Today's posts: their number, and the index of the first older post. */
  today?: { count: number; index: number };
  /** Called when the banner with the number of today's posts appears. */
  onTodayBannerShown: () => void;
  onScroll: () => void;
  /** Called with the ids of the visible posts whenever they change. */
  onSeen: (ids: readonly string[]) => void;
}

/** Posts of a group: first the pinned one, then the others in the selected order. */
export function GroupFeedList({
  ref,
  feed,
  groupId,
  activityId,
  pinnedActivityId,
  sortOption,
  onSortChanged,
  feedForceRefresh = false,
  onFirstPage,
  renderPost,
  extraData,
  empty,
  today,
  onTodayBannerShown,
  onScroll,
  onSeen,
}: Props) {
  const scrollOverlay = useRef<ScrollToNewestHandle>(null);
  const { opacity, fade } = useFade(1);
  /** ID of the post that the first page starts with. Undefined if it starts with the newest post. */
  const [startId, setStartId] = useState(activityId || undefined);
  /** Like `startId`, but part of the list's key. `showPinned` doesn't clear it, so that the list doesn't remount. */
  const [openedAtId, setOpenedAtId] = useState(startId);
  const [hasLoaded, setHasLoaded] = useState(false);
  /** Whether there are newer posts above the loaded ones. */
  const [hasNewer, setHasNewer] = useState(Boolean(startId));
  /** Whether the list has scrolled to its start post. Until then, it loads no further pages. */
  const [hasReachedStart, setHasReachedStart] = useState(!startId);
  const isPinnedShown = useRef(false);

  /** Index of the start post, until the list has scrolled there. Newer posts and the pinned one are above it. */
  const [startIndex, setStartIndex] = useState<number>();
  const scrollToStart = useEffectEvent(async (index: number) => {
    if (startId && index > 0)
      await feed.current?.scrollToIndex({ index, animated: false }).catch(() => {});
    setStartIndex(undefined);
    setHasReachedStart(true);
    void fade(1, 150);
  });
  useEffect(() => {
    if (startIndex === undefined) return undefined;
    const timer = setTimeout(() => void scrollToStart(startIndex), LAYOUT_DELAY_MS);
    return () => clearTimeout(timer);
  }, [startIndex]);

  const resetToTop = () => {
    setStartId(undefined);
    setOpenedAtId(undefined);
    setHasNewer(false);
    setHasReachedStart(true);
  };

  /**
   * Corrects `hasNewer` after a request. Scroll events during the request may have set it to an outdated value, which would
   * stay until the next scroll event.
   */
  const updateHasNewer = () => setHasNewer(feed.current?.hasNewerRows() ?? false);

  async function showNewest() {
    await fade(0, 150);
    if (!hasNewer) {
      feed.current?.scrollToTop();
    } else if (openedAtId) {
      resetToTop(); // remounts the list, because the posts in between haven't been loaded
    } else {
      // More posts were missed than `loadMissed` loads. `resetToTop` wouldn't reload the list, because its key stays the same.
      void feed.current?.refresh().then(updateHasNewer);
    }
    void fade(1, 150);
  }

  useImperativeHandle(ref, () => ({
    insert(posts) {
      feed.current?.onInsertActivities(posts, isPinnedShown.current ? 1 : 0);
      const { oauthId } = member();
      scrollOverlay.current?.announce(posts.some(({ actor }) => actor?.id === oauthId));
    },
    showNewest: () => void showNewest(),
    showPinned: () => setStartId(undefined),
    loadMissed() {
      if (sortOption === 'new')
        void feed.current?.loadMissed(isPinnedShown.current ? 1 : 0).then(updateHasNewer);
    },
  }));

  const readPage = createGroupPageReader({ pinnedId: pinnedActivityId, sort: sortOption });
  // The list remounts at its top when one of these changes.
  const listKey = [openedAtId, pinnedActivityId, sortOption].join('_');
  const isBannerVisible = today && today.count >= 10 && today.count <= 100;
  return (
    <View style={styles.page}>
      <Animated.View style={[styles.page, { opacity }]}>
        <FlatFeed
          key={listKey}
          ref={feed}
          feedGroup={constants.STREAM_GROUP}
          userId={groupId}
          options={{
            limit: 25,
            withRecentReactions: true,
            withOwnReactions: true,
            withReactionCounts: true,
            refresh: feedForceRefresh,
            ...(startId && { id_lte: startId }),
          }}
          doFeedRequest={async (...request) => {
            const page = await readPage(...request);
            // `request[3]` contains the page's options.
            if (isFirstPage(request[3])) {
              isPinnedShown.current = page.results[0]?.id === pinnedActivityId;
              setHasLoaded(true);
              onFirstPage(page.results);
              if (startId) {
                const index = page.results.findIndex(({ id }) => id === startId);
                if (index > 0) opacity.setValue(0); // until the list has scrolled to the start post
                setStartIndex(index);
              }
            }
            return page;
          }}
          Activity={renderPost}
          extraData={extraData}
          Empty={empty}
          noPagination={!hasReachedStart}
          // At the top, the list scrolls up to new posts. The negative value turns this off while posts in between are missing.
          maintainVisibleContentPosition={{ autoscrollToTopThreshold: hasNewer ? -30 : 30 }}
          onScroll={({ nativeEvent }, _hasOlder, hasMoreAbove) => {
            const { contentOffset, layoutMeasurement } = nativeEvent;
            scrollOverlay.current?.handleScroll(nativeEvent);
            setHasNewer(hasMoreAbove);
            if (
              hasReachedStart &&
              hasMoreAbove &&
              contentOffset.y < LOAD_AHEAD_SCREENS * layoutMeasurement.height
            ) {
              void feed.current?.loadReverseNextPage();
            }
            onScroll();
          }}
          flatListProps={{
            keyboardShouldPersistTaps: 'handled',
            onViewableItemsChanged: ({ viewableItems }) =>
              onSeen(viewableItems.map(({ item }) => item.id)),
            viewabilityConfig: constants.VIEWABILITY_CONFIG,
            style: styles.page,
          }}
        >
          {hasLoaded && QVConfig.get('stream.features.includesNewSortOrder') ? (
            <FeedHeader
              selectedSortOption={sortOption}
              onSortChanged={(sort) => {
                resetToTop();
                onSortChanged(sort);
              }}
            />
          ) : null}
        </FlatFeed>
      </Animated.View>
      {isBannerVisible && (
        <TodaysMessagesBanner
          todaysMessageCount={today.count}
          setTodaysMessagesFlag={onTodayBannerShown}
          onPress={() =>
            void feed.current?.scrollToIndex({
              index: today.index,
              animated: true,
              viewPosition: 1,
            })
          }
        />
      )}
      <ScrollToNewest
        key={listKey}
        ref={scrollOverlay}
        side="top"
        scrollToNewest={() => void showNewest()}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
