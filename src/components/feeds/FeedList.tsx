import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { memo, useEffect, useRef, type ReactNode, type RefObject } from 'react';
import { StyleSheet, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import { ListCell } from '@/platform/browser/ListCell';
import { RefreshControl } from '@/platform/browser/RefreshControl';
import { useStyleVariables } from '@/resources/createStyles';
import type { FeedRow } from '@/services/feeds/state/feedState';
import { useRecord } from '@/services/posts/useRecord';
import type { FeedValue } from './Feed';
import { ErrorBoundary } from '../states/ErrorBoundary';
import { NextPageFooter } from './states/NextPageFooter';
import { NoRows } from './states/NoRows';
import type { PartStyle } from './styles/styles';

export type FeedScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;
export type FeedListRef = FlashListRef<FeedRow>;
/** Props of the underlying FlashList. They override those that `FeedList` sets. */
export type FeedListSettings<Item = FeedRow> = Partial<FlashListProps<Item>>;

interface RowProps {
  record: FeedRow;
  /** Values that the row depends on besides its record. It re-renders only when one of them or the record changes. */
  dependencies: readonly unknown[];
  render: (record: FeedRow) => ReactNode;
}

const Row = memo(
  function Row({ record, render }: RowProps) {
    const latestRecord = useRecord(record);
    return (
      latestRecord && (
        <ErrorBoundary place="feed" row={latestRecord}>
          {render(latestRecord)}
        </ErrorBoundary>
      )
    );
  },
  (previous, { record, dependencies }) =>
    record === previous.record &&
    dependencies.every((dependency, index) => dependency === previous.dependencies[index]),
);

/** Scrolls to the top. Not animated, because FlashList would cancel the animation when rows are inserted above. */
export function scrollListToTop(list: FeedListRef | null): void {
  if (!list) return;
  list.scrollToOffset({ offset: 0, animated: false });
  // FlashList adjusts the offset for rows that are inserted above, which would undo the jump. `scrollToIndex` pauses that.
  void list.scrollToIndex({ index: 0, viewOffset: -list.getFirstItemOffset(), animated: false });
}

/** The next page loads this many screen heights before the end, so that readers with a slow connection don't have to wait. */
const LOAD_AHEAD_SCREENS = 3;

interface Props {
  ref: RefObject<FeedListRef | null>;
  feed: FeedValue;
  /** Values that all rows depend on, besides their record and index. */
  dependencies: readonly unknown[];
  renderRow: (record: FeedRow, index: number) => ReactNode;
  header?: ReactNode;
  /** Shown instead of the rows when there are none. */
  empty?: ReactNode;
  onRefresh: () => void;
  noPagination: boolean;
  onScroll?: (event: FeedScrollEvent) => void;
  maintainVisibleContentPosition?: FeedListSettings['maintainVisibleContentPosition'];
  style?: PartStyle;
  flatListProps?: FeedListSettings;
}

/** List of a feed's rows. Rows keep their position on the screen when others are inserted above them. */
export function FeedList({
  ref,
  feed,
  dependencies,
  renderRow,
  header,
  empty = null,
  onRefresh,
  noPagination,
  onScroll,
  maintainVisibleContentPosition,
  style,
  flatListProps = {},
}: Props) {
  const { $refreshControl } = useStyleVariables();
  const { activityOrder, activities, refreshing, olderStatus, loadNextPage } = feed;
  const rows = activityOrder.flatMap((id) => activities[id] ?? []);
  const scrollOffset = useRef(0);
  const [topId] = activityOrder;
  const lastTopId = useRef(topId);
  // A negative threshold turns off scrolling to new rows.
  const autoscrollThreshold = maintainVisibleContentPosition?.autoscrollToTopThreshold ?? -1;
  useEffect(() => {
    const previousTopId = lastTopId.current;
    lastTopId.current = topId;
    // Scroll up to rows that were inserted above the previous first row, unless the member is reading further down.
    const hasNewRowsAbove =
      previousTopId !== undefined && previousTopId !== topId && activities[previousTopId];
    if (hasNewRowsAbove && scrollOffset.current <= autoscrollThreshold) {
      scrollListToTop(ref.current);
    }
  }, [ref, topId, activities, autoscrollThreshold]);

  // Callers can turn off pull-to-refresh with `onRefresh: undefined`.
  const { onRefresh: customOnRefresh, ...listProps } = flatListProps;
  const onPullToRefresh = 'onRefresh' in flatListProps ? customOnRefresh : onRefresh;
  return (
    <FlashList
      ref={ref}
      data={rows}
      keyExtractor={(_, index) => activityOrder[index] ?? ''}
      renderItem={({ item, index }) => (
        // The key prevents FlashList from reusing the row, and its state, for another record.
        <Row
          key={activityOrder[index]}
          record={item}
          dependencies={[index, ...dependencies]}
          render={(record) => renderRow(record, index)}
        />
      )}
      CellRendererComponent={ListCell}
      drawDistance={800}
      ListHeaderComponent={<>{header}</>}
      ListEmptyComponent={
        <NoRows feed={feed} empty={empty} onRetry={onPullToRefresh ?? onRefresh} />
      }
      ListFooterComponent={
        rows.length > 0 && !noPagination && feed.hasNextPage ? (
          <NextPageFooter status={olderStatus} onRetry={() => void loadNextPage()} />
        ) : null
      }
      onEndReachedThreshold={LOAD_AHEAD_SCREENS}
      onEndReached={noPagination ? undefined : () => void loadNextPage()}
      onScroll={(event) => {
        scrollOffset.current = event.nativeEvent.contentOffset.y;
        onScroll?.(event);
      }}
      scrollEventThrottle={16}
      maintainVisibleContentPosition={maintainVisibleContentPosition}
      refreshControl={
        onPullToRefresh ? (
          <RefreshControl
            refreshing={listProps.refreshing ?? (refreshing && rows.length > 0)}
            tintColor={$refreshControl}
            onRefresh={onPullToRefresh}
          />
        ) : undefined
      }
      {...listProps}
      style={StyleSheet.flatten(listProps.style ?? style)}
    />
  );
}
