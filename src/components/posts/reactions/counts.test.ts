/*
 * Checks reply and like labels for singular, plural, zero and missing counts.
 */
import { getLikeLabel, getReplyLabel } from './counts';

// In the fourth row, 7 replaces the 2 comments: 7 + 1 = 8.
test.each([
  [{ comment: 2, comment_level2: 3, love: 1 }, 0, '5 replies', '1 like'],
  [{ comment: 1, love: 2, smile: 1, strong: 1 }, 0, '1 reply', '4 likes'],
  [{ love: 0, smile: 0 }, 0, null, null],
  [{ comment: 2, comment_level2: 1 }, 7, '8 replies', null],
  [undefined, 0, null, null],
])('labels for %j with %d comments', (counts, comments, replies, likes) => {
  expect([getReplyLabel(counts, comments), getLikeLabel(counts)]).toEqual([replies, likes]);
});
