import type { ReactElement } from 'react';
import { FlatList, View } from 'react-native';
import { FeedMore } from '@/components/feeds/states/FeedMore';
import { QVSpinner } from '@/components/overlays/QVSpinner';
import { FailedPage } from '@/components/states/PageNotice';
import { createStyles } from '@/resources/createStyles';
import type { Bookmarks } from '@/services/bookmarks/readBookmarks';
import { BookmarksEmpty } from './BookmarksEmpty';
import { useBookmarks } from './useBookmarks';

interface Props<Row> {
  bookmarks: Bookmarks<Row>;
  type: 'post' | 'comment' | 'article';
  keyOf: (row: Row) => string;
  renderRow: (row: Row) => ReactElement;
}

/** One tab. */
export function BookmarksList<Row>({ bookmarks, type, keyOf, renderRow }: Props<Row>) {
  const styles = useStyles();
  const { rows, status, hasMore, load } = useBookmarks(bookmarks);
  if (rows.length === 0) {
    return (
      <View style={styles.list}>
        {status === 'failed' && <FailedPage onRetry={load} />}
        {status === 'ready' && <BookmarksEmpty type={type} />}
        <QVSpinner visible={status === 'loading'} />
      </View>
    );
  }
  return (
    <FlatList
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderRow(item)}
      initialNumToRender={50}
      onEndReachedThreshold={0.25}
      onEndReached={() => {
        if (status === 'ready') load();
      }}
      ListFooterComponent={
        hasMore ? (
          <FeedMore status={status === 'ready' ? 'idle' : status} onRetry={load} />
        ) : undefined
      }
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

const useStyles = createStyles({
  list: { flex: 1, backgroundColor: '$white' },
  content: { paddingBottom: 60 },
});
