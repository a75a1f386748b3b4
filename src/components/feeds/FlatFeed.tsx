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
  showTop,
  type FeedListRef,
  type FeedListSettings,
  type FeedScrollEvent,
} from './FeedList';
import { NewActivitiesNotification, type NotifierProps } from './NewActivitiesNotification';
import { Slot, smartRender, type Drawable } from './smartRender';
import { buildStylesheet, type StyleOverrides } from './styles/buildStylesheet';

/** So near to the top the list reads the newer posts, when it was opened further down. */
const NEAR_TOP = 50;
/** What stays free under a post that the list was scrolled to. */
const UNDER_TARGET = 20;

/** What the list's footer gets, and every row besides its record. */
interface FlatFeedContent extends FeedOperations {
  navigation?: unknown;
  feedGroup: string;
  userId?: string;
  hasNextPage: boolean;
  hasReverseNextPage: boolean;
}

export interface FlatFeedRow<Item extends FeedItem = FeedActivity> extends FlatFeedContent {
  /** Never change it: ask one of the operations to. */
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
  Activity?: Drawable<FlatFeedRow<Item>>;
  Notifier?: Drawable<NotifierProps>;
  Footer?: Drawable<FlatFeedContent>;
  /** Stands in the list when the feed holds nothing. */
  Empty?: ReactNode;
  styles?: { container?: StyleOverrides[string]; activity?: StyleOverrides };
  flatListProps?: FeedListSettings<Item>;
  maintainVisibleContentPosition?: FeedListSettings['maintainVisibleContentPosition'];
  /** When it is another record, every row is drawn again. */
  extraData?: unknown;
  noPagination?: boolean;
  onScroll?: (event: FeedScrollEvent, hasNextPage: boolean, hasReverseNextPage: boolean) => void;
  navigation?: unknown;
  theme?: string;
}

/** What the owner of a list can ask of it. */
export interface FlatFeedHandle extends FeedOperations {
  /** Reads the first page again and shows its top. Ends when the service has answered, or failed. */
  refresh: () => Promise<void>;
  scrollToActivity: (id: string) => void;
  scrollToEnd: (animated?: boolean) => void;
  /** Ends when the row is there. What is put above it before leads it astray. */
  scrollToIndex: (params?: Parameters<FeedListRef['scrollToIndex']>[0]) => Promise<void>;
  scrollToOffset: (params?: Parameters<FeedListRef['scrollToOffset']>[0]) => void;
  scrollToTop: () => void;
}

type ListProps = Omit<FlatFeedProps, 'Activity' | 'flatListProps'> & {
  feedGroup: string;
  flatListProps?: FeedListSettings;
  Activity: Drawable<FlatFeedRow>;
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

  const scrollToTop = () => showTop(list.current);
  const refreshFromTop = async () => {
    scrollToTop();
    await refresh();
    scrollToTop();
  };
  const start = useEffectEvent(refreshFromTop);
  useEffect(() => {
    if (isReady) void start();
  }, [isReady, refresh]);

  useImperativeHandle(handle, () => ({
    ...operations,
    refresh: refreshFromTop,
    scrollToActivity(id) {
      // The list may only just have been given it, and not drawn it yet.
      setTimeout(() => {
        const index = list.current?.props.data?.findIndex((entry) => entry.id === id) ?? -1;
        if (index < 0) return;
        list.current
          ?.scrollToIndex({ index, animated: true, viewPosition: 1, viewOffset: UNDER_TARGET })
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

  const content: FlatFeedContent = {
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
        what={Notifier}
        given={{
          adds: feed.realtimeAdds,
          deletes: feed.realtimeDeletes,
          onPress: () => void refreshFromTop(),
        }}
      />
      <SkipList />
      <FeedList
        ref={list}
        feed={feed}
        inputs={[navigation, feedGroup, userId, theme, extraData]}
        drawRow={(record, index) =>
          smartRender(Activity, {
            ...content,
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
          const isNearTop = event.nativeEvent.contentOffset.y < NEAR_TOP;
          if (isNearTop && hasReverseNextPage && !noPagination) void loadReverseNextPage();
        }}
        maintainVisibleContentPosition={maintainVisibleContentPosition}
        style={buildStylesheet('flatFeed', { container: styles.container }).container}
        flatListProps={flatListProps}
      />
      <Slot what={Footer} given={content} />
    </>
  );
}

/** The list of one feed. It stands inside a `StreamApp`. */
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
        // The rows are what the owner's own request reads.
        Activity={(Activity as Drawable<FlatFeedRow> | undefined) ?? ActivityCard}
        flatListProps={flatListProps as FeedListSettings | undefined}
      >
        {children}
      </FlatFeedList>
    </Feed>
  );
}
