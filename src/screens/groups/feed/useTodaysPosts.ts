import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { useState } from 'react';
import type { FeedActivity } from '@/services/feeds/types';
import { appStore } from '@/services/session/appStore';
import { useActions } from '@/store';

dayjs.extend(utc);

const today = () => dayjs().format('MM/DD/YYYY');
const isFromToday = ({ time }: FeedActivity) => dayjs.utc(time).local().isSame(dayjs(), 'day');

/** Where today's posts end in a list that runs from new to old. Nothing when it doesn't show that, or there are none. */
export function endOfToday(posts: readonly FeedActivity[], pinnedId?: string | null) {
  const start = posts[0] && posts[0].id === pinnedId ? 1 : 0;
  const index = posts.findIndex((post, place) => place >= start && !isFromToday(post));
  return index > start ? { count: index - start, index } : undefined;
}

/** What the banner of today's posts says. It shows once a day in each group. */
export function useTodaysPosts(groupId: string) {
  const { setTodaysMessagesBannerDate } = useActions();
  const [todaysPosts, setTodaysPosts] = useState<ReturnType<typeof endOfToday>>();
  return {
    todaysPosts,
    count: (posts: readonly FeedActivity[], pinnedId?: string | null) => {
      const { todaysMessagesBanner } = appStore().getState().community;
      const wasShown = todaysMessagesBanner[groupId] === today();
      setTodaysPosts(wasShown ? undefined : endOfToday(posts, pinnedId));
    },
    onShown: () => void setTodaysMessagesBannerDate({ [groupId]: today() }),
  };
}
