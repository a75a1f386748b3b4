import type { ActivityGroup, FeedActivity, FeedReaction } from '@/services/feeds/types';
import { notificationTarget } from './notificationTarget';

const post: FeedActivity = { id: 'post', verb: 'post', time: '', feedId: 'tea', object: 'Hello' };
const reaction = (level: number, more: Partial<FeedReaction> = {}): FeedReaction => ({
  id: 'r',
  kind: 'comment',
  activity_id: 'post',
  user_id: 'bea',
  created_at: '',
  data: { level },
  ...more,
});
const group = (verb: string, activities: Partial<FeedActivity>[]): ActivityGroup => ({
  id: 'g',
  verb,
  activities: activities.map((more, place) => ({
    id: `a${place}`,
    verb,
    time: '2026-05-01T09:00:00',
    object: post,
    ...more,
  })),
  activity_count: activities.length,
  actor_count: activities.length,
  created_at: '',
});

const reply = reaction(2, { parent: 'c' });
const loveOfReply = reaction(3, { parent: 'r', data: { level: 3, grandParent: 'c' } });
test.each<[string, ActivityGroup, object]>([
  ['a mention', group('post', [post]), { type: 'Mention', level: false }],
  [
    'a comment',
    group('comment', [{ reaction: reaction(1) }]),
    { type: 'Comment', level: 1, commentId: 'r' },
  ],
  [
    'a reply',
    group('comment', [{ reaction: reply }]),
    { type: 'Comment', level: 2, commentId: null, secondLevelReaction: reply },
  ],
  [
    'a love of a comment',
    group('love', [{ reaction: reply }]),
    { type: 'Reaction', level: 2, commentId: 'c' },
  ],
  [
    'a love of a reply',
    group('love', [{ reaction: loveOfReply }]),
    {
      type: 'Reaction',
      level: 3,
      commentId: null,
      secondLevelReaction: { ...loveOfReply, grandParent: 'c' },
    },
  ],
])('%s leads to its place in the thread of the post', (_, notification, place) => {
  expect(notificationTarget(notification)).toEqual({
    post: expect.objectContaining({ id: 'post', feedId: 'tea' }),
    ...place,
  });
});
