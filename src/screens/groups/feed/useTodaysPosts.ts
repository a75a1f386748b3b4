import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { useState } from 'react';
import type { FeedActivity } from '@/services/feeds/types';
import { appStore } from '@/services/session/appStore';
import { useActions } from '@/store';

dayjs.extend(utc);

const getToday = () => dayjs().format('MM/DD/YYYY');
const isFromToday = ({ time }: FeedActivity) => dayjs.utc(time).local().isSame(dayjs(), 'day');

/**
 * Returns the number of today's posts and the index of the first older one, in a list with the newest posts first. A pinned post at
 * the top isn't counted. Returns undefined if there are none from today, or if the list ends before the first older one.
 */
export function findEndOfToday(posts: readonly FeedActivity[], pinnedId?: string | null) {
  const start = posts[0] && posts[0].id === pinnedId ? 1 : 0;
  const index = posts.findIndex((post, postIndex) => postIndex >= start && !isFromToday(post));
  return index > start ? { count: index - start, index } : undefined;
}

/** Number of today's posts, for the banner above them. The banner is shown once a day in each group. */
export function useTodaysPosts(groupId: string) {
  const { setTodaysMessagesBannerDate } = useActions();
  const [todaysPosts, setTodaysPosts] = useState<ReturnType<typeof findEndOfToday>>();
  return {
    todaysPosts,
    countTodaysPosts: (posts: readonly FeedActivity[], pinnedId?: string | null) => {
      const { todaysMessagesBanner } = appStore().getState().community;
      const wasShown = todaysMessagesBanner[groupId] === getToday();
      // The first page may load again while the banner is visible, for example once the pinned post is known.
      setTodaysPosts((shownPosts) =>
        wasShown && !shownPosts ? undefined : findEndOfToday(posts, pinnedId),
      );
    },
    onTodayShown: () => void setTodaysMessagesBannerDate({ [groupId]: getToday() }),
  };
}
