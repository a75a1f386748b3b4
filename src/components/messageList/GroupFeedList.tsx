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
import { NewestEnd, type NewestEndHandle } from './NewestEnd';
import { isFirstPage, readGroupPage } from './readGroupPage';
import { TodaysMessagesBanner } from './TodaysMessagesBanner';
import { useFade } from './useFade';

/** A page is laid out by then. */
const LAYOUT_TIME = 100;
/** So many screens below the top the newer posts are asked for, so that they are there when the member comes to them. */
const AHEAD = 2;

export interface GroupFeedListHandle {
  /** Shows new posts, and says so when the member reads further down. */
  insert: (posts: readonly FeedActivity[]) => void;
  showNewest: () => void;
  /** The member has pinned a post: the list begins with it, and not where it was opened. */
  showPinned: () => void;
  /** Reads what was written while nobody told of it. */
  loadMissed: () => void;
}

interface Props {
  ref: Ref<GroupFeedListHandle>;
  /** The list of the feed kit, for all that concerns single posts. */
  feed: RefObject<FlatFeedHandle | null>;
  groupId: string;
  /** The list opens at this post. */
  activityId?: string | null;
  pinnedActivityId?: string | null;
  sortOption: FeedSort;
  onSortChanged: (sort: FeedSort) => void;
  feedForceRefresh?: boolean;
  /** Told of the posts that a list begins with. */
  onFirstPage: (posts: readonly FeedActivity[]) => void;
  drawPost: (row: FlatFeedRow) => ReactNode;
  /** When it is another record, every post is drawn again. */
  extraData?: unknown;
  empty: ReactNode;
  /** How many posts are from today, and the place in the list where they end. */
  today?: { count: number; index: number };
  onTodayShown: () => void;
  onScroll: () => void;
  onSeen: (ids: readonly string[]) => void;
}

/** The posts of a group: the pinned one, then the others in the chosen order, with the newest at the top. */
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
  drawPost,
  extraData,
  empty,
  today,
  onTodayShown,
  onScroll,
  onSeen,
}: Props) {
  const newestEnd = useRef<NewestEndHandle>(null);
  const { opacity, fade } = useFade(1);
  const [start, setStart] = useState(activityId || undefined);
  const [openedAt, setOpenedAt] = useState(start);
  const [hasLoaded, setHasLoaded] = useState(false);
  const [hasNewer, setHasNewer] = useState(Boolean(start));
  /** Until it stands at its first post, nothing is put above that. */
  const [isSettled, setIsSettled] = useState(!start);
  const isPinnedShown = useRef(false);

  /** What is pinned or newer stands above the post that the list was opened for. */
  const [startPlace, setStartPlace] = useState<number>();
  const showStart = useEffectEvent(async (index: number) => {
    if (start && index > 0)
      await feed.current?.scrollToIndex({ index, animated: false }).catch(() => {});
    setStartPlace(undefined);
    setIsSettled(true);
    void fade(1, 150);
  });
  useEffect(() => {
    if (startPlace === undefined) return undefined;
    const timer = setTimeout(() => void showStart(startPlace), LAYOUT_TIME);
    return () => clearTimeout(timer);
  }, [startPlace]);

  const beginAnew = () => {
    setStart(undefined);
    setOpenedAt(undefined);
    setHasNewer(false);
    setIsSettled(true);
  };

  async function showNewest() {
    await fade(0, 150);
    if (!hasNewer) {
      feed.current?.scrollToTop();
    } else if (openedAt) {
      beginAnew(); // what lies between was never read
    } else {
      // More posts were missed than one page holds. `beginAnew` would leave the key of this list as it is.
      void feed.current?.refresh().then(() => setHasNewer(false));
    }
    void fade(1, 150);
  }

  useImperativeHandle(ref, () => ({
    insert(posts) {
      feed.current?.onInsertActivities(posts, isPinnedShown.current ? 1 : 0);
      const { oauthId } = member();
      newestEnd.current?.announce(posts.some(({ actor }) => actor?.id === oauthId));
    },
    showNewest: () => void showNewest(),
    showPinned: () => setStart(undefined),
    loadMissed() {
      // A scroll event during the request sets `hasNewer`, and none may follow to correct it.
      if (sortOption === 'new') void feed.current?.loadMissed().then(setHasNewer);
    },
  }));

  const readPage = readGroupPage({ pinnedId: pinnedActivityId, sort: sortOption });
  // Each of these begins with a new list, at its top.
  const listKey = [openedAt, pinnedActivityId, sortOption].join('_');
  const hasBanner = today && today.count >= 10 && today.count <= 100;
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
            ...(start && { id_lte: start }),
          }}
          doFeedRequest={async (...request) => {
            const page = await readPage(...request);
            if (isFirstPage(request[3])) {
              isPinnedShown.current = page.results[0]?.id === pinnedActivityId;
              setHasLoaded(true);
              onFirstPage(page.results);
              if (start) {
                const place = page.results.findIndex(({ id }) => id === start);
                if (place > 0) opacity.setValue(0);
                setStartPlace(place);
              }
            }
            return page;
          }}
          Activity={drawPost}
          extraData={extraData}
          Empty={empty}
          noPagination={!isSettled}
          maintainVisibleContentPosition={{ autoscrollToTopThreshold: hasNewer ? -30 : 30 }}
          onScroll={({ nativeEvent }, _hasOlder, isMoreAbove) => {
            const { contentOffset, layoutMeasurement } = nativeEvent;
            newestEnd.current?.scrolled(nativeEvent);
            setHasNewer(isMoreAbove);
            if (isSettled && isMoreAbove && contentOffset.y < AHEAD * layoutMeasurement.height) {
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
                beginAnew();
                onSortChanged(sort);
              }}
            />
          ) : null}
        </FlatFeed>
      </Animated.View>
      {hasBanner && (
        <TodaysMessagesBanner
          todaysMessageCount={today.count}
          setTodaysMessagesFlag={onTodayShown}
          onPress={() =>
            void feed.current?.scrollToIndex({
              index: today.index,
              animated: true,
              viewPosition: 1,
            })
          }
        />
      )}
      <NewestEnd key={listKey} ref={newestEnd} side="top" onPress={() => void showNewest()} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
