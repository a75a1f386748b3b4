import { useEffect, type ReactNode, type Ref } from 'react';
import { ActivityIndicator, FlatList, View, type FlatListProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SimpleButton } from '@/components/buttons/SimpleButton';
import { FailureBoundary } from '@/components/states/FailureBoundary';
import { createStyles, useStyleVariables } from '@/resources/createStyles';
import { strings } from '@/resources/strings';
import type { HitList, HitListState } from '@/services/search/HitList';
import { SearchEmptyState } from './SearchEmptyState';

interface Props<Row extends { objectID: string }> extends Pick<
  FlatListProps<Row>,
  'onScroll' | 'onViewableItemsChanged' | 'viewabilityConfig'
> {
  renderItem: ({ item }: { item: Row }) => ReactNode;
  ref?: Ref<FlatList<Row>>;
  list: HitList<Row>;
  /** What it has found, and what the member gets to see of that. */
  found: HitListState<Row>;
  rows: readonly Row[];
  onRetry: () => void;
  /** The member has begun to write something else. */
  isOutdated?: boolean;
  /** Left free above the first row. */
  headerHeight?: number;
}

/** What was found, page after page. */
export function ResultList<Row extends { objectID: string }>({
  ref,
  list,
  found,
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
  const { status, hasMore, turn } = found;
  const isPale = isOutdated || found.isOutdated;

  // The member may have blocked everybody who was left.
  const isUsedUp = rows.length === 0 && status === 'ready' && hasMore;
  useEffect(() => {
    if (isUsedUp) void list.more();
  }, [isUsedUp, list]);

  if (rows.length === 0) {
    return (
      <SearchEmptyState
        status={isUsedUp ? 'searching' : status}
        headerHeight={headerHeight}
        onRetry={onRetry}
      />
    );
  }
  return (
    <FlatList
      ref={ref}
      // What answers another question begins at its top.
      key={turn}
      data={rows}
      keyExtractor={({ objectID }) => objectID}
      renderItem={({ item }) => (
        <FailureBoundary place="search" row={item}>
          {renderItem({ item })}
        </FailureBoundary>
      )}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      alwaysBounceVertical={false}
      initialNumToRender={8}
      maxToRenderPerBatch={4}
      windowSize={7}
      onEndReachedThreshold={0.25}
      onEndReached={() => {
        if (status === 'ready') void list.more();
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
      aria-busy={isPale}
      style={[styles.list, isPale && styles.pale]}
      contentContainerStyle={{ paddingBottom: bottom }}
      {...listProps}
    />
  );
}

const useStyles = createStyles({
  list: { flex: 1, backgroundColor: '$white' },
  pale: { opacity: 0.4 },
  footer: { height: 24 },
  more: { height: undefined, minHeight: 60, alignItems: 'center', justifyContent: 'center' },
});
