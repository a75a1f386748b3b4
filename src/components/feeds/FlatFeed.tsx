import {
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  type PropsWithChildren,
  type ReactNode,
  type Ref,
} from 'react';
import { SkipList } from '@/platform/browser/SkipList';
import type { ReadPage } from '@/services/feeds/readFeed';
import type { FeedActivity, FeedItem } from '@/services/feeds/types';
import { Activity as ActivityCard } from './cards/Activity';
import { Feed, useFeed, type FeedOperations, type FeedProps } from './Feed';
import {
  FeedList,
  scrollListToTop,
  type FeedListRef,
  type FeedListSettings,
  type FeedScrollEvent,
} from './FeedList';
import { NewActivitiesNotification, type NotifierProps } from './NewActivitiesNotification';
import { Slot, smartRender, type Renderable } from './smartRender';
import { buildStylesheet, type StyleOverrides } from './styles/buildStylesheet';

/** A list that was opened at an older post loads newer ones when scrolled this close to the top. */
const LOAD_NEWER_OFFSET = 50;
/** Space below a post after scrolling to it. */
const SPACE_BELOW_TARGET = 20;

/** Props that the footer and all rows receive. */
interface FlatFeedSharedProps extends FeedOperations {
  navigation?: unknown;
  feedGroup: string;
  userId?: string;
  hasNextPage: boolean;
  hasReverseNextPage: boolean;
}

export interface FlatFeedRow<Item extends FeedItem = FeedActivity> extends FlatFeedSharedProps {
  /** Read-only. Use the operations to change it. */
  activity: Item;
  index: number;
  styles?: StyleOverrides;
}

export interface FlatFeedProps<Item extends FeedItem = FeedActivity> extends Omit<
  FeedProps,
  'feedGroup' | 'doFeedRequest'
> {
  feedGroup?: string;
  doFeedRequest?: ReadPage<Item>;
  Activity?: Renderable<FlatFeedRow<Item>>;
  Notifier?: Renderable<NotifierProps>;
  Footer?: Renderable<FlatFeedSharedProps>;
  /** Shown in the list when the feed is empty. */
  Empty?: ReactNode;
  styles?: { container?: StyleOverrides[string]; activity?: StyleOverrides };
  flatListProps?: FeedListSettings<Item>;
  maintainVisibleContentPosition?: FeedListSettings['maintainVisibleContentPosition'];
  /** All rows re-render when this changes. */
  extraData?: unknown;
  noPagination?: boolean;
  onScroll?: (event: FeedScrollEvent, hasNextPage: boolean, hasReverseNextPage: boolean) => void;
  navigation?: unknown;
  /** Name of the colour theme. All rows re-render when it changes. */
  theme?: string;
}

/** Imperative methods of the list. */
export interface FlatFeedHandle extends FeedOperations {
  /** Reloads the first page and scrolls to the top. Resolves when the request has succeeded or failed. */
  refresh: () => Promise<void>;
  scrollToActivity: (id: string) => void;
  scrollToEnd: (animated?: boolean) => void;
  /** Resolves when the row is reached. If rows are inserted above it meanwhile, the list stops at the wrong row. */
  scrollToIndex: (params?: Parameters<FeedListRef['scrollToIndex']>[0]) => Promise<void>;
  scrollToOffset: (params?: Parameters<FeedListRef['scrollToOffset']>[0]) => void;
  scrollToTop: () => void;
}

type ListProps = Omit<FlatFeedProps, 'Activity' | 'flatListProps'> & {
  feedGroup: string;
  flatListProps?: FeedListSettings;
  Activity: Renderable<FlatFeedRow>;
  handle?: Ref<FlatFeedHandle>;
};

function FlatFeedList({
  handle,
  feedGroup,
  userId,
  Activity,
  Notifier = NewActivitiesNotification,
  Footer,
  Empty,
  styles = {},
  flatListProps,
  maintainVisibleContentPosition,
  extraData,
  noPagination = false,
  onScroll,
  navigation,
  theme,
  children,
}: PropsWithChildren<ListProps>) {
  const feed = useFeed();
  const { isReady, operations, hasNextPage, hasReverseNextPage } = feed;
  const { refresh, loadReverseNextPage } = operations;
  const list = useRef<FeedListRef>(null);

  const scrollToTop = () => scrollListToTop(list.current);
  /** Scrolls again after the response: if it adds rows at the top, the list would otherwise stay at the previous first row. */
  const refreshFromTop = async () => {
    scrollToTop();
    await refresh();
    scrollToTop();
  };
  const loadFirstPage = useEffectEvent(refreshFromTop);
  useEffect(() => {
    if (isReady) void loadFirstPage();
  }, [isReady, refresh]);

  useImperativeHandle(handle, () => ({
    ...operations,
    refresh: refreshFromTop,
    scrollToActivity(id) {
      // The post may have been inserted just now: wait until the list has rendered it.
      setTimeout(() => {
        const index = list.current?.props.data?.findIndex((entry) => entry.id === id) ?? -1;
        if (index < 0) return;
        list.current
          ?.scrollToIndex({
            index,
            animated: true,
            viewPosition: 1,
            viewOffset: SPACE_BELOW_TARGET,
          })
          .catch((failure: unknown) => console.warn('scrollToActivity', failure));
      }, 0);
    },
    scrollToEnd: (animated = true) => list.current?.scrollToEnd({ animated }),
    async scrollToIndex(params) {
      if (params) await list.current?.scrollToIndex(params);
    },
    scrollToOffset(params) {
      if (params) list.current?.scrollToOffset(params);
    },
    scrollToTop,
  }));

  const sharedProps: FlatFeedSharedProps = {
    ...operations,
    navigation,
    feedGroup,
    userId,
    hasNextPage,
    hasReverseNextPage,
  };
  return (
    <>
      <Slot
        content={Notifier}
        contentProps={{
          adds: feed.realtimeAdds,
          deletes: feed.realtimeDeletes,
          onPress: () => void refreshFromTop(),
        }}
      />
      <SkipList />
      <FeedList
        ref={list}
        feed={feed}
        dependencies={[navigation, feedGroup, userId, theme, extraData]}
        renderRow={(record, index) =>
          smartRender(Activity, {
            ...sharedProps,
            activity: record as FeedActivity,
            index,
            styles: styles.activity,
          })
        }
        header={children}
        empty={Empty}
        onRefresh={() => void refresh()}
        noPagination={noPagination}
        onScroll={(event) => {
          onScroll?.(event, hasNextPage, hasReverseNextPage);
          const isNearTop = event.nativeEvent.contentOffset.y < LOAD_NEWER_OFFSET;
          if (isNearTop && hasReverseNextPage && !noPagination) void loadReverseNextPage();
        }}
        maintainVisibleContentPosition={maintainVisibleContentPosition}
        style={buildStylesheet('flatFeed', { container: styles.container }).container}
        flatListProps={flatListProps}
      />
      <Slot content={Footer} contentProps={sharedProps} />
    </>
  );
}

/** List of a feed's posts. Requires a surrounding `StreamApp`. */
export function FlatFeed<Item extends FeedItem = FeedActivity>({
  ref,
  feedGroup = 'timeline',
  Activity,
  doFeedRequest,
  flatListProps,
  children,
  ...props
}: PropsWithChildren<FlatFeedProps<Item>> & { ref?: Ref<FlatFeedHandle> }) {
  const { userId, options, notify, realtime } = props;
  return (
    <Feed {...{ feedGroup, userId, options, doFeedRequest, notify, realtime }}>
      <FlatFeedList
        {...props}
        handle={ref}
        feedGroup={feedGroup}
        // The rows have the type that the caller's own request returns, so the casts are safe.
        Activity={(Activity as Renderable<FlatFeedRow> | undefined) ?? ActivityCard}
        flatListProps={flatListProps as FeedListSettings | undefined}
      >
        {children}
      </FlatFeedList>
    </Feed>
  );
}
