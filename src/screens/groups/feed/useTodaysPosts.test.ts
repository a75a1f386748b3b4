/*
 * Checks where today's posts end in a list that may start with a pinned post.
 */
import type { FeedActivity } from '@/services/feeds/types';
import { findEndOfToday } from './useTodaysPosts';

const DAY = 24 * 60 * 60 * 1000;
/**
 * Cuts the final 'Z' off the ISO string, leaving a UTC time without a zone marker.
 */
const createPost = (id: string, daysAgo: number): FeedActivity => ({
  id,
  verb: 'post',
  time: new Date(Date.now() - daysAgo * DAY).toISOString().slice(0, -1),
});
const createTodaysPosts = (count: number) =>
  Array.from({ length: count }, (_, index) => createPost(`t${index}`, 0));
/**
 * Two days back is never today, whatever the time of day.
 */
const olderPost = createPost('old', 2);

// `count` leaves out the pinned post but `index` doesn't: nine posts after a pin occupy 1 to 9, so
// the older one is at 10. Without both a post from today and an older one after it, there is no
// result.
test.each([
  [
    'nine posts from today and an older one',
    [...createTodaysPosts(9), olderPost],
    { count: 9, index: 9 },
  ],
  [
    'the same posts below a pinned one',
    [createPost('pin', 9), ...createTodaysPosts(9), olderPost],
    { count: 9, index: 10 },
  ],
  ['only posts from today', createTodaysPosts(25), undefined],
  ['only older posts', [olderPost], undefined],
  ['only a pinned post', [createPost('pin', 9)], undefined],
  ['no posts', [], undefined],
])('finds the first post that isn’t from today: %s', (_case, posts, expected) => {
  expect(findEndOfToday(posts, 'pin')).toEqual(expected);
});
