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
    /** The page when there is nothing to list. */
    empty: ReactElement;
    paddingBottom?: number;
  };

/** A page that is one list, with all that it can be instead. */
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
