import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { memo, useEffect, useRef, type ReactNode, type RefObject } from 'react';
import { StyleSheet, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import { ListCell } from '@/platform/browser/ListCell';
import { RefreshControl } from '@/platform/browser/RefreshControl';
import { useStyleVariables } from '@/resources/createStyles';
import type { FeedEntry } from '@/services/feeds/state/feedState';
import { useRecord } from '@/services/posts/useRecord';
import type { FeedValue } from './Feed';
import { FailureBoundary } from '../states/FailureBoundary';
import { FeedMore } from './states/FeedMore';
import { NoRows } from './states/NoRows';
import type { PartStyle } from './styles/styles';

export type FeedScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;
export type FeedListRef = FlashListRef<FeedEntry>;
/** The list's own settings. What an owner gives comes on top of everything else. */
export type FeedListSettings<Item = FeedEntry> = Partial<FlashListProps<Item>>;

interface RowProps {
  record: FeedEntry;
  /** The row is drawn again when its record changes or one of these is another one, and only then. */
  inputs: readonly unknown[];
  draw: (record: FeedEntry) => ReactNode;
}

const Row = memo(
  function Row({ record, draw }: RowProps) {
    const current = useRecord(record);
    return (
      current && (
        <FailureBoundary place="feed" row={current}>
          {draw(current)}
        </FailureBoundary>
      )
    );
  },
  (former, { record, inputs }) =>
    record === former.record && inputs.every((input, place) => input === former.inputs[place]),
);

/** One press, one jump: the list would cancel an animation, and undo the jump, when it makes room for rows that come in above. */
export function showTop(list: FeedListRef | null): void {
  if (!list) return;
  list.scrollToOffset({ offset: 0, animated: false });
  // Meanwhile it makes no room.
  void list.scrollToIndex({ index: 0, viewOffset: -list.getFirstItemOffset(), animated: false });
}

/** The next page is asked for so many screens before the end, so that a weak connection doesn't stop the reader. */
const AHEAD = 3;

interface Props {
  ref: RefObject<FeedListRef | null>;
  feed: FeedValue;
  /** What all rows depend on, apart from their record and their place. */
  inputs: readonly unknown[];
  drawRow: (record: FeedEntry, index: number) => ReactNode;
  header?: ReactNode;
  /** Stands where the rows would be when there are none. */
  empty?: ReactNode;
  onRefresh: () => void;
  noPagination: boolean;
  onScroll?: (event: FeedScrollEvent) => void;
  maintainVisibleContentPosition?: FeedListSettings['maintainVisibleContentPosition'];
  style?: PartStyle;
  flatListProps?: FeedListSettings;
}

/** The rows of a feed. They keep their place on the screen when others are put above them. */
export function FeedList({
  ref,
  feed,
  inputs,
  drawRow,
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
  const offset = useRef(0);
  const [first] = activityOrder;
  const topmost = useRef(first);
  const followWithin = maintainVisibleContentPosition?.autoscrollToTopThreshold ?? -1;
  useEffect(() => {
    const former = topmost.current;
    topmost.current = first;
    // Not after a refresh, and not while the member reads further down.
    const isPushedDown = former !== undefined && former !== first && activities[former];
    if (isPushedDown && offset.current <= followWithin) {
      showTop(ref.current);
    }
  }, [ref, first, activities, followWithin]);

  const { onRefresh: ownRefresh, ...settings } = flatListProps;
  const onPull = 'onRefresh' in flatListProps ? ownRefresh : onRefresh;
  return (
    <FlashList
      ref={ref}
      data={rows}
      keyExtractor={(_, index) => activityOrder[index] ?? ''}
      renderItem={({ item, index }) => (
        // A row may hold something of its own, so it never becomes that of another record.
        <Row
          key={activityOrder[index]}
          record={item}
          inputs={[index, ...inputs]}
          draw={(record) => drawRow(record, index)}
        />
      )}
      CellRendererComponent={ListCell}
      drawDistance={800}
      ListHeaderComponent={<>{header}</>}
      ListEmptyComponent={<NoRows feed={feed} empty={empty} onRetry={onPull ?? onRefresh} />}
      ListFooterComponent={
        rows.length > 0 && !noPagination && feed.hasNextPage ? (
          <FeedMore status={olderStatus} onRetry={() => void loadNextPage()} />
        ) : null
      }
      onEndReachedThreshold={AHEAD}
      onEndReached={noPagination ? undefined : () => void loadNextPage()}
      onScroll={(event) => {
        offset.current = event.nativeEvent.contentOffset.y;
        onScroll?.(event);
      }}
      scrollEventThrottle={16}
      maintainVisibleContentPosition={maintainVisibleContentPosition}
      refreshControl={
        onPull ? (
          <RefreshControl
            refreshing={settings.refreshing ?? (refreshing && rows.length > 0)}
            tintColor={$refreshControl}
            onRefresh={onPull}
          />
        ) : undefined
      }
      {...settings}
      style={StyleSheet.flatten(settings.style ?? style)}
    />
  );
}
