import { readActivities } from '@/services/feeds/readFeed';
import { startTestFeeds } from '@/services/feeds/testFeeds';
import type { FeedActivity, FeedMention } from '@/services/feeds/types';
import type { OutgoingComment } from './types';
import { writeComment } from './writeComment';

let feeds: Awaited<ReturnType<typeof startTestFeeds>>;
const mockMember = { oauthId: 'ann', streamToken: '', permissions: { roleName: 'verified_user' } };
const mockWarning = jest.fn();
jest.mock('@/services/session/appStore', () => ({ member: () => mockMember }));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
jest.mock('@/services/analytics/QVErrorTracker', () => ({
  QVErrorTracker: { notify: (...told: unknown[]) => mockWarning(...told) },
}));

const group = { id: 'kitchen', name: 'The kitchen' };
const bea: FeedMention = { id: 'bea', data: { name: 'Bea' } };
const address = 'https://example.org/';

beforeAll(async () => {
  feeds = await startTestFeeds('ann', 'bea', 'cleo');
  mockMember.streamToken = feeds.store.token('ann');
});
afterAll(() => feeds.stop());

/** As a thread reads it. */
async function postBy(author: string, roleName?: string): Promise<FeedActivity> {
  feeds.store.setUser(author, { name: author, permissions: roleName ? { roleName } : null });
  const { id } = feeds.store.addPost({ by: author, text: 'Tea?', group });
  const [post] = await readActivities(feeds.clientOf('ann'), [id], {});
  if (!post) throw new Error('It is not there');
  return post;
}
const outgoing = (changes: Partial<OutgoingComment> & Pick<OutgoingComment, 'activity'>) => ({
  ...{ text: 'Yes', mentionedUsers: [], feedId: group.id, feedName: group.name },
  ...changes,
});
/** The feeds that the reaction was put in. */
const reached = (reactionId: string) => {
  const { state } = feeds.store;
  const told = state.reactions[reactionId]?.told_by ?? '';
  return Object.keys(state.feeds).filter((feed) => state.feeds[feed]?.includes(told));
};
const commentsOf = (id: string, kind = 'comment') =>
  feeds.store.state.reactionsOn[id]?.[kind] ?? [];
let lastId = 0;
const newId = () => `00000000-0000-4000-8000-${String((lastId += 1)).padStart(12, '0')}`;

test('a comment carries its preview, and its author, the post’s and the mentioned hear of it', async () => {
  const activity = await postBy('bea', 'verified_user');
  const comment = outgoing({ activity, text: `see ${address} now` });
  const written = await writeComment(comment, newId());
  expect(written.data).toEqual({
    object: 'see  now',
    feedId: 'kitchen',
    feedName: 'The kitchen',
    mentionedUsers: [],
    permissions: { roleName: 'verified_user' },
    attachments: { og: expect.objectContaining({ title: 'Example Domain' }) },
    level: 1,
  });
  expect(reached(written.id)).toEqual([
    `activity_comments:${activity.id}`,
    'activity_reactions:all-reactions',
    'notification:bea',
  ]);
});

test.each([
  ['http://nothing.example/a is gone', 'http://nothing.example/a is gone'],
  [`${address} ${address}`, ` ${address}`],
  [`HTTPS://example.org`, ''],
  ['example.org', 'example.org'],
])('of %j stays %j', async (text, kept) => {
  const comment = outgoing({ activity: await postBy('bea'), text });
  expect((await writeComment(comment, newId())).data?.object).toBe(kept);
});

test.each([
  ['user', 'bea', true],
  ['verified_user', 'bea', true],
  ['unverified_user', 'bea', true],
  [undefined, 'bea', true],
  ['admin', 'bea', false],
  ['verified_user', 'ann', false],
])('as %s, %s hears of a comment on their post: %s', async (roleName, author, isTold) => {
  const { id } = await writeComment(
    outgoing({ activity: await postBy(author, roleName) }),
    newId(),
  );
  expect(reached(id).includes(`notification:${author}`)).toBe(isTold);
});

test('what the service refuses fails', async () => {
  const activity = await postBy('bea');
  await feeds.order({ path: '/feeds/api/v1.0/reaction', status: 500 });
  await expect(writeComment(outgoing({ activity }), newId())).rejects.toThrow('500');
  expect(commentsOf(activity.id)).toEqual([]);
});

test('a reply stands under its comment and is counted at the post', async () => {
  const activity = await postBy('bea', 'user');
  const comment = feeds.store.addComment({ post: activity.id }, { by: 'cleo', text: 'Milk?' });
  const reply = outgoing({ activity, mentionedUsers: [bea], replyToActivity: { id: comment.id } });
  const { id, data } = await writeComment(reply, newId());
  expect(data).toMatchObject({ object: 'Yes', level: 2, mentionedUsers: [bea] });
  expect(commentsOf(comment.id)).toEqual([id]);
  while (commentsOf(activity.id, 'comment_level2').length < 1) {
    await new Promise((resolve) => setTimeout(resolve, 10));
  }
  expect(reached(id)).toContain('notification:bea');
});

test.each(['comment', 'reply'])('a %s whose answer was lost is not written again', async (kind) => {
  const activity = await postBy('bea');
  const parent = feeds.store.addComment({ post: activity.id }, { by: 'cleo', text: 'Milk?' });
  const replyToActivity = kind === 'reply' ? parent : null;
  const comment = outgoing({ activity, replyToActivity });
  const id = newId();
  const before = await writeComment(comment, id);
  expect(await writeComment(comment, id)).toMatchObject({ id, data: before.data });
  const above = kind === 'reply' ? parent.id : activity.id;
  expect(commentsOf(above).filter((one) => one === id)).toHaveLength(1);
});
