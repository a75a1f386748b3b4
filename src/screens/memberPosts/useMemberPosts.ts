import { useFocusEffect } from '@react-navigation/native';
import { getPostsForUser, type MemberPostItem } from 'quorvane-mendra-core';
import { useCallback, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { observable, useObservable } from '@/platform/observable';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { FeedActivity } from '@/services/feeds/types';
import { pageReader } from '@/services/paging/pageReader';
import { ask, countGone, isGone, onPostsChanged, take } from '@/services/posts/posts';
import { Api } from '@/services/session/Api';
import { toPost } from './toPost';

const PAGE = 25;

export interface MemberPost {
  item: MemberPostItem;
  /** The same as the rest of the app knows it. */
  post: FeedActivity;
}

interface State {
  rows: MemberPost[];
  status: 'loading' | 'failed' | 'ready';
  hasMore: boolean;
}

/** Somebody may have posted meanwhile, and then what follows begins with what is listed already. */
const joined = (rows: MemberPost[], following: MemberPost[]) => [
  ...rows,
  ...following.filter(({ post }) => !rows.some((known) => known.post.id === post.id)),
];
const inSight = ({ rows }: State) => rows.filter(({ post }) => !isGone(post.id));

function createList(userId: string) {
  const state = observable<State>({ rows: [], status: 'loading', hasMore: true });
  const set = (change: Partial<State>) => state.set({ ...state.get(), ...change });
  /** Counts what is deleted out: the posts behind it have moved up. */
  const shown = () => inSight(state.get()).length;

  async function read(startIndex: number, count: number): Promise<MemberPost[]> {
    const asked = ask();
    const { items } = await getPostsForUser(userId, { startIndex, count });
    const rows = items.map((item) => ({ item, post: toPost(item) }));
    take(
      rows.map(({ post }) => post),
      asked,
    );
    return rows;
  }

  const pages = pageReader<'older'>({
    hasMore: () => state.get().hasMore,
    rows: shown,
    onLoading: () => set({ status: 'loading' }),
    async read() {
      const page = await read(shown(), PAGE);
      return () => set({ rows: joined(state.get().rows, page), hasMore: page.length >= PAGE });
    },
    onFailure: (_way, failure) => {
      QVErrorTracker.notify(failure);
      set({ status: 'failed' });
    },
  });

  return {
    state,
    leave: pages.restart,
    async load() {
      await pages.load('older');
      if (state.get().status === 'loading') set({ status: 'ready' });
    },
    /** Reads once more what is listed. Without an answer it stays. */
    async readAgain() {
      const { length } = state.get().rows;
      const count = shown();
      if (count === 0) return;
      try {
        const rows = await read(0, count);
        // The page that was on its way meanwhile stays behind them.
        set({ rows: joined(rows, state.get().rows.slice(length)) });
      } catch (failure) {
        await Api.handleError(failure).catch(() => {});
      }
    },
  };
}

/** What a member has posted in groups, the newest first. */
export function useMemberPosts(userId: string) {
  const [list] = useState(() => createList(userId));
  const state = useObservable(list.state);
  useSyncExternalStore(onPostsChanged, countGone);
  /** A thread was opened from here: much may have happened to the posts there. */
  const isOutdated = useRef(false);

  useEffect(() => {
    void list.load();
    return list.leave;
  }, [list]);
  useFocusEffect(
    useCallback(() => {
      if (isOutdated.current) void list.readAgain();
      isOutdated.current = false;
    }, [list]),
  );

  // All that were listed have been deleted, and others follow.
  const rows = inSight(state);
  const isOutOfRows = rows.length === 0 && state.status === 'ready' && state.hasMore;
  useEffect(() => {
    if (isOutOfRows) void list.load();
  }, [isOutOfRows, list]);

  return {
    rows,
    status: isOutOfRows ? 'loading' : state.status,
    hasMore: state.hasMore,
    load: () => void list.load(),
    willOpenThread: () => {
      isOutdated.current = true;
    },
  };
}
