import { useFocusEffect } from '@react-navigation/native';
import { getPostsForUser, type MemberPostItem } from 'quorvane-mendra-core';
import { useCallback, useRef, useState } from 'react';
import { QVErrorTracker } from '@/services/analytics/QVErrorTracker';
import type { FeedActivity } from '@/services/feeds/types';
import { createRowList, useRowList } from '@/services/paging/rowList';
import { isDeleted, cachePosts, timestampRequest } from '@/services/posts/postCache';
import { withErrorHandling } from '@/store/failures';
import { toPost, toValidItem } from './toPost';

const PAGE_SIZE = 25;

export interface MemberPost {
  item: MemberPostItem;
  /** The same post in the type that the rest of the app uses. */
  post: FeedActivity;
}

/** Appends a page of older posts. New posts move others to later pages, so posts that are already listed are left out. */
const appendPage = (rows: MemberPost[], page: MemberPost[]) => [
  ...rows,
  ...page.filter(({ post }) => !rows.some((row) => row.post.id === post.id)),
];

async function fetchPosts(
  userId: string,
  startIndex: number,
  count: number,
): Promise<MemberPost[]> {
  const requestTime = timestampRequest();
  const { items } = await getPostsForUser(userId, { startIndex, count });
  const rows = items.map(toValidItem).map((item) => ({ item, post: toPost(item) }));
  cachePosts(
    rows.map(({ post }) => post),
    requestTime,
  );
  return rows;
}

function createList(userId: string) {
  const list = createRowList<MemberPost>({
    isShown: ({ post }) => !isDeleted(post.id),
    /** `shownCount` excludes deleted posts, because the back end no longer counts them. */
    async read(shownCount) {
      const page = await fetchPosts(userId, shownCount, PAGE_SIZE);
      return (rows) => ({ rows: appendPage(rows, page), hasMore: page.length >= PAGE_SIZE });
    },
    onFailure: (failure) => QVErrorTracker.notify(failure),
  });
  return {
    ...list,
    /** Reloads all listed posts. If that fails, they stay. */
    async reload() {
      const { length } = list.state.get().rows;
      const count = list.countShown();
      if (count === 0) return;
      const rows = await withErrorHandling('getPostsForUser', () =>
        fetchPosts(userId, 0, count),
      ).catch(() => undefined);
      // Keep the page that may have been loaded meanwhile.
      if (rows) list.updateRows((currentRows) => appendPage(rows, currentRows.slice(length)));
    },
  };
}

/** Posts of a member in groups, newest first. */
export function useMemberPosts(userId: string) {
  const [list] = useState(() => createList(userId));
  /** Set when a thread is opened, because the posts may change there. */
  const isOutdated = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (isOutdated.current) void list.reload();
      isOutdated.current = false;
    }, [list]),
  );
  return {
    list: useRowList(list),
    reloadOnReturn: () => {
      isOutdated.current = true;
    },
  };
}
