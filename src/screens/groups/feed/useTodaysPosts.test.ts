import type { FeedActivity } from '@/services/feeds/types';
import { endOfToday } from './useTodaysPosts';

const DAY = 24 * 60 * 60 * 1000;
const post = (id: string, daysAgo: number): FeedActivity => ({
  id,
  verb: 'post',
  time: new Date(Date.now() - daysAgo * DAY).toISOString().slice(0, -1),
});
const today = (count: number) => Array.from({ length: count }, (_, place) => post(`t${place}`, 0));
const older = post('old', 2);

test.each([
  ['an older post after nine', [...today(9), older], { count: 9, index: 9 }],
  ['the same below a pinned one', [post('pin', 9), ...today(9), older], { count: 9, index: 10 }],
  ['nothing but today', today(25), undefined],
  ['nothing from today', [older], undefined],
  ['only a pinned one', [post('pin', 9)], undefined],
  ['no posts', [], undefined],
])('%s', (_case, posts, end) => {
  expect(endOfToday(posts, 'pin')).toEqual(end);
});
