/*
 * Loads and lists groups of activities. The outer component sets up a `Feed`, and the inner one
 * runs inside it so that `useFeed` can read its state and operations. The first page loads once
 * the feed is ready. Pulling the list, tapping the notifier and calling `refresh` on the handle
 * share one path, which reloads and then scrolls up, while `refreshWithoutScroll` goes through
 * `refreshInPlace` instead.
 */
import {
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  type PropsWithChildren,
  type ReactNode,
  type Ref,
} from 'react';
import type { ReadPage } from '@/services/feeds/readFeed';
import type { ActivityGroup } from '@/services/feeds/types';
import { useBottomInset } from '@/services/navigation/useBottomInset';
import { Feed, useFeed, type FeedOperations, type FeedProps } from './Feed';
import { FeedList, scrollListToTop, type FeedListRef, type FeedListSettings } from './FeedList';
import { NewActivitiesNotification, type NotifierProps } from './NewActivitiesNotification';
import { Slot, smartRender, type Renderable } from './smartRender';
import { buildStylesheet, type StyleOverrides } from './styles/buildStylesheet';

/**
 * Props that `Group` receives for one row: the record itself, the feed's operations, and values
 * passed through unchanged from the props of the list.
 */
export interface NotificationRow extends FeedOperations {
  /** Read-only. */
  activityGroup: ActivityGroup;
  styles?: StyleOverrides;
  navigation?: unknown;
  feedGroup: string;
  userId?: string;
  theme?: string;
}

/**
 * `feedGroup` and `doFeedRequest` are left out of the inherited props to be declared again below,
 * the first as optional and the second with pages of groups. `realtime` can't be set by callers.
 */
interface NotificationFeedProps extends Omit<
  FeedProps,
  'feedGroup' | 'doFeedRequest' | 'realtime'
> {
  feedGroup?: string;
  doFeedRequest?: ReadPage<ActivityGroup>;
  Group: Renderable<NotificationRow>;
  Notifier?: Renderable<NotifierProps>;
  /** Shown in the list when the feed is empty. */
  Empty?: ReactNode;
  styles?: { container?: StyleOverrides[string]; activity?: StyleOverrides };
  flatListProps?: FeedListSettings<ActivityGroup>;
  noPagination?: boolean;
  navigation?: unknown;
  theme?: string;
}

export interface NotificationFeedHandle {
  loadNextPage: () => Promise<void>;
  /** Reloads the first page, then scrolls to the top. */
  refresh: () => void;
  /** Reloads the listed rows at the current scroll position. The row with `deletedId` disappears immediately. */
  refreshWithoutScroll: (deletedId?: string) => void;
}

/**
 * `feedGroup` is required here because the outer component has already applied its default.
 * `handle` carries the caller's ref as an ordinary prop.
 */
type ListProps = Omit<NotificationFeedProps, 'feedGroup' | 'flatListProps'> & {
  feedGroup: string;
  flatListProps?: FeedListSettings;
  handle?: Ref<NotificationFeedHandle>;
};

function NotificationList({
  handle,
  feedGroup,
  userId,
  Group,
  Notifier = NewActivitiesNotification,
  Empty,
  styles = {},
  flatListProps,
  noPagination = false,
  navigation,
  theme,
  children,
}: PropsWithChildren<ListProps>) {
  const feed = useFeed();
  const { isReady, refresh, loadNextPage } = feed;
  const list = useRef<FeedListRef>(null);
  // Becomes the bottom padding of the list content. The caller's `flatListProps` are spread after
  // it, so a `contentContainerStyle` from the caller replaces this padding instead of adding to
  // it.
  const bottomInset = useBottomInset();

  const refreshToTop = async () => {
    // The scroll waits for the reload, so the list moves up when the new first page has arrived,
    // not while the old rows are still shown.
    await refresh();
    scrollListToTop(list.current);
  };
  // As an effect event, this sees the values of the latest render without being a dependency.
  // `refreshToTop` is a new function on every render, so listing it in the effect below would
  // reload the feed each time.
  const loadFirstPage = useEffectEvent(refreshToTop);
  useEffect(() => {
    // Nothing loads until the feed is ready. A changed `refresh` function runs the effect again
    // and loads the first page anew.
    if (isReady) void loadFirstPage();
  }, [isReady, refresh]);

  // Without a dependency list, the handle is rebuilt after each render, so its methods use the
  // current feed.
  useImperativeHandle(handle, () => ({
    loadNextPage,
    refresh: () => void refreshToTop(),
    refreshWithoutScroll: (deletedId) => void feed.refreshInPlace(deletedId),
  }));

  return (
    <>
      <Slot
        content={Notifier}
        contentProps={{
          adds: feed.realtimeAdds,
          deletes: feed.realtimeDeletes,
          onPress: () => void refreshToTop(),
        }}
      />
      <FeedList
        ref={list}
        feed={feed}
        dependencies={[navigation, feedGroup, userId, theme]}
        renderRow={(record) =>
          smartRender(Group, {
            activityGroup: record as ActivityGroup,
            styles: styles.activity,
            ...feed.operations,
            navigation,
            feedGroup,
            userId,
            theme,
          })
        }
        header={children}
        empty={Empty}
        onRefresh={() => void refreshToTop()}
        noPagination={noPagination}
        style={buildStylesheet('notificationFeed', { container: styles.container }).container}
        flatListProps={{ contentContainerStyle: { paddingBottom: bottomInset }, ...flatListProps }}
      />
    </>
  );
}

/** List of a feed whose activities are grouped, such as notifications. Requires a surrounding `StreamApp`. */
export function NotificationFeed({
  ref,
  feedGroup = 'notification',
  options,
  flatListProps,
  children,
  ...props
}: PropsWithChildren<NotificationFeedProps> & { ref?: Ref<NotificationFeedHandle> }) {
  // These three stay in `props` too, since the rows also need `userId`. The caller's `options` are
  // spread after `mark_seen: true`, so passing `{ mark_seen: false }` turns that default off.
  const { userId, doFeedRequest, notify } = props;
  return (
    <Feed
      {...{ feedGroup, userId, doFeedRequest, notify }}
      options={{ mark_seen: true, ...options }}
    >
      <NotificationList
        {...props}
        feedGroup={feedGroup}
        handle={ref}
        flatListProps={flatListProps as FeedListSettings | undefined}
      >
        {children}
      </NotificationList>
    </Feed>
  );
}
