/*
 * Draws the rows of a HitList and asks it for more pages. The caller passes the list, its current
 * state and the rows to show, which can be fewer than the loaded hits. Without rows
 * SearchEmptyState takes over; otherwise a FlatList shows them, with a spinner or a retry button
 * in its footer while more hits exist. The next page is requested when the end comes near, or by
 * an effect when no loaded hit is visible.
 */
import { useEffect, type ReactNode, type Ref } from 'react';
import { ActivityIndicator, FlatList, View, type FlatListProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { ErrorBoundary } from '@/components/states/ErrorBoundary';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { HitList, HitListState } from '@/services/search/HitList';
import { SearchEmptyState } from './SearchEmptyState';

/**
 * Callers can follow scrolling through these props, which are passed on to the FlatList.
 */
interface Props<Row extends { objectID: string }> extends Pick<
  FlatListProps<Row>,
  'onScroll' | 'onViewableItemsChanged' | 'viewabilityConfig'
> {
  renderItem: ({ item }: { item: Row }) => ReactNode;
  ref?: Ref<FlatList<Row>>;
  list: HitList<Row>;
  /** Current state of `list`. */
  results: HitListState<Row>;
  /** The hits that the member may see. */
  rows: readonly Row[];
  /**
   * Used for a failed search without rows as well as for a failed next page.
   */
  onRetry: () => void;
  /** Whether the member has started to type another query. */
  isOutdated?: boolean;
  /** Space above the first row. */
  headerHeight?: number;
}

/** Paginated list of search results, with loading, empty and error states. */
export function ResultList<Row extends { objectID: string }>({
  ref,
  list,
  results,
  rows,
  onRetry,
  isOutdated = false,
  headerHeight = 8,
  renderItem,
  ...listProps
}: Props<Row>) {
  const styles = useStyles();
  const { $grayText } = useStyleVariables();
  const { bottom } = useSafeAreaInsets();
  const { status, hasMore, resultId } = results;
  const isDimmed = isOutdated || results.isOutdated;

  // All loaded hits may be hidden now, because the member blocked their authors.
  const needsNextPage = rows.length === 0 && status === 'ready' && hasMore;
  // If a page of 20 hits is hidden completely, there is no list to scroll and onEndReached can't
  // fire, so the next page is requested here. The effect runs again whenever needsNextPage turns
  // from false to true.
  useEffect(() => {
    if (needsNextPage) void list.loadMore();
  }, [needsNextPage, list]);

  // While a further page is needed, the state is passed on as 'searching', so that "no results"
  // doesn't appear too early.
  if (rows.length === 0) {
    return (
      <SearchEmptyState
        status={needsNextPage ? 'searching' : status}
        headerHeight={headerHeight}
        onRetry={onRetry}
      />
    );
  }
  return (
    <FlatList
      ref={ref}
      // Scrolls to the top when the results of a new query arrive.
      key={resultId}
      data={rows}
      keyExtractor={({ objectID }) => objectID}
      renderItem={({ item }) => (
        <ErrorBoundary place="search" row={item}>
          {renderItem({ item })}
        </ErrorBoundary>
      )}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      alwaysBounceVertical={false}
      initialNumToRender={8}
      maxToRenderPerBatch={4}
      windowSize={7}
      onEndReachedThreshold={0.25}
      onEndReached={() => {
        // Requests nothing while a search is running. After a failure, the button in the footer
        // has to be pressed instead of scrolling again.
        if (status === 'ready') void list.loadMore();
      }}
      ListHeaderComponent={<View style={{ height: headerHeight }} />}
      ListFooterComponent={
        <View style={[styles.footer, hasMore && styles.more]}>
          {hasMore && status === 'failed' && (
            <SimpleButton text={strings.errors.tryAgain} onPress={onRetry} />
          )}
          {hasMore && status !== 'failed' && (
            <ActivityIndicator size="small" color={$grayText} accessibilityLabel="Loading" />
          )}
        </View>
      }
      aria-busy={isDimmed}
      style={[styles.list, isDimmed && styles.dimmed]}
      contentContainerStyle={{ paddingBottom: bottom }}
      {...listProps}
    />
  );
}

/**
 * In the more style, the undefined height cancels the fixed 24 of the footer, so that it can grow
 * from 60 with the retry button.
 */
const useStyles = createStyles({
  list: { flex: 1, backgroundColor: '$white' },
  dimmed: { opacity: 0.4 },
  footer: { height: 24 },
  more: { height: undefined, minHeight: 60, alignItems: 'center', justifyContent: 'center' },
});
