/*
 * Loads bookmarks page by page and shows them for whichever type the caller passes. `createList`
 * joins a bookmark source to a row list and keeps the paging position; `PagedList` draws what
 * `useRowList` returns.
 */
import { useState, type ReactElement } from 'react';
import { PagedList } from '@/components/feeds/PagedList';
import { useModerationLists } from '@/components/posts/useModerationLists';
import type { BookmarkSource } from '@/services/bookmarks/readBookmarks';
import { createRowList, useRowList } from '@/services/paging/rowList';
import { member } from '@/services/session/appStore';
import { BookmarksEmpty } from './BookmarksEmpty';

interface Props<Row> {
  bookmarks: BookmarkSource<Row>;
  type: 'post' | 'comment' | 'article';
  getKey: (row: Row) => string;
  renderRow: (row: Row) => ReactElement;
}

function createList<Row>({ read: readBookmarks, isShown }: BookmarkSource<Row>) {
  // Position after the last page that was added, undefined for the first page. If a read fails it
  // stays put, so the next read asks for the same page.
  let cursor: string | undefined;
  return createRowList<Row>({
    isShown,
    // Returns a function that appends to the rows it is given. The cursor moves in that same step,
    // so that it matches the rows.
    async read() {
      const page = await readBookmarks(member().oauthId ?? '', cursor);
      return (rows) => {
        cursor = page.lastBookmark;
        return { rows: [...rows, ...page.rows], hasMore: page.hasMore };
      };
    },
    onFailure: (failure) => console.warn('Bookmarks', failure),
  });
}

/** List of the member's bookmarks of one type, newest first. */
export function BookmarksList<Row>({ bookmarks, type, getKey, renderRow }: Props<Row>) {
  // Created once per mount, so a later change of `bookmarks` has no effect.
  const [list] = useState(() => createList(bookmarks));
  useModerationLists(); // re-renders when a member is blocked or hidden, because `isShown` depends on these lists
  return (
    <PagedList
      {...useRowList(list)}
      keyExtractor={getKey}
      renderRow={renderRow}
      empty={<BookmarksEmpty type={type} />}
      initialNumToRender={50}
      onEndReachedThreshold={0.25}
      paddingBottom={60}
    />
  );
}
