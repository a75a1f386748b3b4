/*
 * Reads a member's bookmarks page by page and hands a screen the rows that may be shown. Each
 * mounted hook owns one list, which keeps the loaded rows, the status and the cursor outside React
 * and publishes changes through an observable. Rows are stored unfiltered and filtered on each
 * render, so a post deleted later disappears without another read.
 */
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { useMemberLists } from '@/components/posts/useMemberLists';
import { observable, useObservable } from '@/platform/observable';
import type { Bookmarks } from '@/services/bookmarks/readBookmarks';
import { pageReader } from '@/services/paging/pageReader';
import { countGone, onPostsChanged } from '@/services/posts/posts';
import { member } from '@/services/session/appStore';

interface State<Row> {
  rows: Row[];
  status: 'loading' | 'failed' | 'ready';
  hasMore: boolean;
}

function createList<Row>({ read, isShown }: Bookmarks<Row>) {
  const state = observable<State<Row>>({ rows: [], status: 'loading', hasMore: true });
  let cursor: string | undefined;
  const set = (change: Partial<State<Row>>) => state.set({ ...state.get(), ...change });
  const pages = pageReader<'older'>({
    hasMore: () => state.get().hasMore,
    rows: () => state.get().rows.filter(isShown).length,
    onLoading: () => set({ status: 'loading' }),
    async read() {
      const page = await read(member().oauthId ?? '', cursor);
      // Rows and cursor change together, after the read has succeeded. A failed read leaves both
      // as they were, so the next load asks for the same page again.
      return () => {
        cursor = page.lastBookmark;
        set({ rows: [...state.get().rows, ...page.rows], hasMore: page.hasMore });
      };
    },
    onFailure: (_way, failure) => {
      console.warn('Bookmarks', failure);
      set({ status: 'failed' });
    },
  });
  return {
    state,
    leave: pages.restart,
    async load() {
      await pages.load('older');
      // After a failure the status is already 'failed' here and must stay so.
      if (state.get().status === 'loading') set({ status: 'ready' });
    },
  };
}

/** What a member has kept of one kind, the newest first. A bookmark whose post is gone shows nothing: others follow. */
export function useBookmarks<Row>(bookmarks: Bookmarks<Row>) {
  const [list] = useState(() => createList(bookmarks));
  const state = useObservable(list.state);
  useMemberLists();
  // A changed count of deleted posts renders again, which runs the filter below anew.
  useSyncExternalStore(onPostsChanged, countGone);
  const rows = state.rows.filter(bookmarks.isShown);

  useEffect(() => {
    void list.load();
    return list.leave;
  }, [list]);

  // True if a page brought nothing to show but more pages exist. Loading makes it false, and
  // another such page makes it true again, which reruns the effect. A failure ends this chain.
  const isOutOfRows = rows.length === 0 && state.status === 'ready' && state.hasMore;
  const readOn = useEffectEvent(() => void list.load());
  useEffect(() => {
    if (isOutOfRows) readOn();
  }, [isOutOfRows]);

  return {
    rows,
    status: isOutOfRows ? 'loading' : state.status,
    hasMore: state.hasMore,
    load: () => void list.load(),
  };
}
