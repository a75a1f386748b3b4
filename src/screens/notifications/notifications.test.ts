/*
 * Checks which post, comment and analytics values `notificationTarget` derives from each kind of
 * notification, using small builders for the groups and reactions.
 */
import type { ActivityGroup, FeedActivity, FeedReaction } from '@/services/feeds/types';
import { notificationTarget } from './notificationTarget';

const post: FeedActivity = { id: 'post', verb: 'post', time: '', feedId: 'tea', object: 'Hello' };
/**
 * Overrides replace whole fields: a new `data` drops the default level, which is why `likeOfReply`
 * states its level again.
 */
const createReaction = (level: number, overrides: Partial<FeedReaction> = {}): FeedReaction => ({
  id: 'r',
  kind: 'comment',
  activity_id: 'post',
  user_id: 'bea',
  created_at: '',
  data: { level },
  ...overrides,
});
/**
 * Activities refer to `post` by default. The mention passes the post itself as the overrides, so
 * its `object` is the text "Hello" and the activity counts as the post.
 */
const createGroup = (verb: string, activities: Partial<FeedActivity>[]): ActivityGroup => ({
  id: 'g',
  verb,
  activities: activities.map((overrides, index) => ({
    id: `a${index}`,
    verb,
    time: '2026-05-01T09:00:00',
    object: post,
    ...overrides,
  })),
  activity_count: activities.length,
  actor_count: activities.length,
  created_at: '',
});

/**
 * Serves two cases: with the verb `comment` its own id matters, but with `love` the thread opens
 * at its parent, `c`.
 */
const reply = createReaction(2, { parent: 'c' });
const likeOfReply = createReaction(3, { parent: 'r', data: { level: 3, grandParent: 'c' } });
test.each<[string, ActivityGroup, object]>([
  ['a mention', createGroup('post', [post]), { type: 'Mention', level: false }],
  [
    'a comment',
    createGroup('comment', [{ reaction: createReaction(1) }]),
    { type: 'Comment', level: 1, commentId: 'r' },
  ],
  [
    'a reply',
    createGroup('comment', [{ reaction: reply }]),
    { type: 'Comment', level: 2, commentId: null, secondLevelReaction: reply },
  ],
  [
    'a like of a comment',
    createGroup('love', [{ reaction: reply }]),
    { type: 'Reaction', level: 2, commentId: 'c' },
  ],
  [
    'a like of a reply',
    createGroup('love', [{ reaction: likeOfReply }]),
    {
      type: 'Reaction',
      level: 3,
      commentId: null,
      secondLevelReaction: { ...likeOfReply, grandParent: 'c' },
    },
  ],
])('opens the thread at the right comment for %s', (_, notification, expectedParams) => {
  // The post may have more fields than these two, but the other parameters have to match
  // completely.
  expect(notificationTarget(notification)).toEqual({
    post: expect.objectContaining({ id: 'post', feedId: 'tea' }),
    ...expectedParams,
  });
});
