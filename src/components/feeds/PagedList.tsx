/*
 * Shows rows page by page, with the state of the loading process around them. Without rows, a full
 * page shows a failure with retry, the empty state or a spinner, depending on `status`. With rows,
 * the list stays visible during loading and after a failure, and its footer shows that status
 * instead.
 */
import type { ReactElement } from 'react';
import { FlatList, View, type FlatListProps } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import { useBottomInset } from '@/services/navigation/useBottomInset';
import type { RowListProps } from '@/services/paging/rowList';
import { QVActivityIndicator } from '../overlays/QVActivityIndicator';
import { ErrorBoundary } from '../states/ErrorBoundary';
import { FailedPage } from '../states/PageNotice';
import { NextPageFooter } from './states/NextPageFooter';

type Props<Row> = RowListProps<Row> &
  Pick<FlatListProps<Row>, 'initialNumToRender' | 'onEndReachedThreshold'> & {
    keyExtractor: (row: Row) => string;
    renderRow: (row: Row) => ReactElement;
    /** Shown instead of the list when there are no rows. */
    empty: ReactElement;
    /**
     * Competes with the bottom inset instead of adding to it: the larger one wins. With 16 here
     * and an inset of 48, the content ends with 48.
     */
    paddingBottom?: number;
  };

/** Paginated list with loading, error and empty states. */
export function PagedList<Row>({
  rows,
  status,
  hasMore,
  load,
  keyExtractor,
  renderRow,
  empty,
  paddingBottom = 0,
  ...settings
}: Props<Row>) {
  const styles = useStyles();
  const bottomInset = useBottomInset();
  // `empty` waits for the status "ready", so it doesn't flash up before the first page has
  // arrived.
  if (rows.length === 0) {
    return (
      <View style={styles.page}>
        {status === 'failed' && <FailedPage onRetry={load} />}
        {status === 'ready' && empty}
        <QVActivityIndicator visible={status === 'loading'} />
      </View>
    );
  }
  return (
    <FlatList
      {...settings}
      data={rows}
      keyExtractor={keyExtractor}
      renderItem={({ item }) => (
        <ErrorBoundary place="paged list" row={item}>
          {renderRow(item)}
        </ErrorBoundary>
      )}
      onEndReached={() => {
        // Reaching the end during a running load doesn't start a second one. After a failure,
        // scrolling doesn't load either, and the member retries from the footer. `hasMore`
        // controls the footer alone, so `load` is also called at the end of the last page.
        if (status === 'ready') load();
      }}
      ListFooterComponent={
        hasMore ? (
          <NextPageFooter status={status === 'ready' ? 'idle' : status} onRetry={load} />
        ) : undefined
      }
      style={styles.page}
      contentContainerStyle={{ paddingBottom: Math.max(paddingBottom, bottomInset) }}
    />
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
