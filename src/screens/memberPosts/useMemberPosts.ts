import { useFocusEffect } from '@react-navigation/native';
import { getPostsForUser, type MemberPostItem } from 'quorvane-mendra-core';
import { useCallback, useRef, useState } from 'react';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { FeedActivity } from '@/services/feeds/types';
import { createRowList, useRowList } from '@/services/paging/rowList';
import { isGone, takeInPosts, timeOfAsking } from '@/services/posts/posts';
import { orHandleError } from '@/store/failures';
import { toPost, wholeItem } from './toPost';

const PAGE = 25;

export interface MemberPost {
  item: MemberPostItem;
  /** The same as the rest of the app knows it. */
  post: FeedActivity;
}

/** Somebody may have posted meanwhile, and then what follows begins with what is listed already. */
const joined = (rows: MemberPost[], following: MemberPost[]) => [
  ...rows,
  ...following.filter(({ post }) => !rows.some((known) => known.post.id === post.id)),
];

async function read(userId: string, startIndex: number, count: number): Promise<MemberPost[]> {
  const asked = timeOfAsking();
  const { items } = await getPostsForUser(userId, { startIndex, count });
  const rows = items.map(wholeItem).map((item) => ({ item, post: toPost(item) }));
  takeInPosts(
    rows.map(({ post }) => post),
    asked,
  );
  return rows;
}

function createList(userId: string) {
  const list = createRowList<MemberPost>({
    isShown: ({ post }) => !isGone(post.id),
    /** What is deleted doesn't count: the posts behind it have moved up. */
    async read(shown) {
      const page = await read(userId, shown, PAGE);
      return (rows) => ({ rows: joined(rows, page), hasMore: page.length >= PAGE });
    },
    onFailure: (failure) => QVErrorTracker.notify(failure),
  });
  return {
    ...list,
    /** Reads once more what is listed. Without an answer it stays. */
    async readAgain() {
      const { length } = list.state.get().rows;
      const count = list.countShown();
      if (count === 0) return;
      const rows = await orHandleError('getPostsForUser', () => read(userId, 0, count)).catch(
        () => undefined,
      );
      // The page that was on its way meanwhile stays behind them.
      if (rows) list.change((now) => joined(rows, now.slice(length)));
    },
  };
}

/** What a member has posted in groups, the newest first. */
export function useMemberPosts(userId: string) {
  const [list] = useState(() => createList(userId));
  /** A thread was opened from here: much may have happened to the posts there. */
  const isOutdated = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (isOutdated.current) void list.readAgain();
      isOutdated.current = false;
    }, [list]),
  );
  return {
    list: useRowList(list),
    willOpenThread: () => {
      isOutdated.current = true;
    },
  };
}
