import type { ReactElement } from 'react';
import { FlatList, View, type FlatListProps } from 'react-native';
import { createStyles } from '@/resources/createStyles';
import type { ShownRows } from '@/services/paging/rowList';
import { QVActivityIndicator } from '../overlays/QVActivityIndicator';
import { FailureBoundary } from '../states/FailureBoundary';
import { FailedPage } from '../states/PageNotice';
import { FeedMore } from './states/FeedMore';

type Props<Row> = ShownRows<Row> &
  Pick<FlatListProps<Row>, 'initialNumToRender' | 'onEndReachedThreshold'> & {
    keyOf: (row: Row) => string;
    renderRow: (row: Row) => ReactElement;
    /** Shown instead of the list when there are no rows. */
    empty: ReactElement;
    paddingBottom?: number;
  };

/** Paginated list with loading, error and empty states. */
export function PagedList<Row>({
  rows,
  status,
  hasMore,
  load,
  keyOf,
  renderRow,
  empty,
  paddingBottom,
  ...settings
}: Props<Row>) {
  const styles = useStyles();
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
      keyExtractor={keyOf}
      renderItem={({ item }) => (
        <FailureBoundary place="paged list" row={item}>
          {renderRow(item)}
        </FailureBoundary>
      )}
      onEndReached={() => {
        if (status === 'ready') load();
      }}
      ListFooterComponent={
        hasMore ? (
          <FeedMore status={status === 'ready' ? 'idle' : status} onRetry={load} />
        ) : undefined
      }
      style={styles.page}
      contentContainerStyle={{ paddingBottom }}
    />
  );
}

const useStyles = createStyles({ page: { flex: 1, backgroundColor: '$white' } });
