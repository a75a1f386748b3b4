/*
 * Exercises writeComment against the service that startTestFeeds provides, with the session and
 * error tracking mocked. A test adds a post through the store, loads it with ann's client, writes
 * to it as ann, and then checks the result or the store's state. The service starts once, so
 * users, posts and reactions outlive the test that made them; tests stay apart by adding their own
 * post and drawing new ids. The token has to be in mockMember before the first write, because
 * writeComment gets its client with it.
 */
import { getFailureKind } from '@/lib/failures';
import { readActivities } from '@/services/feeds/readFeed';
import { TextTooLongError } from '@/services/feeds/recordSize';
import { startTestFeeds } from '@/services/feeds/testFeeds';
import type { FeedActivity, FeedMention } from '@/services/feeds/types';
import type { OutgoingComment } from './types';
import { writeComment } from './writeComment';

let feeds: Awaited<ReturnType<typeof startTestFeeds>>;
/**
 * Changed in place by beforeAll, so that member() returns the token without a new mock. Jest moves
 * the mocks above the imports, and their factories may only refer to outer variables whose names
 * start with "mock".
 */
const mockMember = { oauthId: 'ann', streamToken: '', permissions: { roleName: 'verified_user' } };
const mockWarning = jest.fn();
jest.mock('@/services/session/appStore', () => ({ member: () => mockMember }));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
// The wrapper reads mockWarning only when notify is called. The factory itself may run while the
// imports load, before that constant has a value.
jest.mock('@/services/analytics/QVErrorTracker', () => ({
  QVErrorTracker: { notify: (...args: unknown[]) => mockWarning(...args) },
}));

const group = { id: 'kitchen', name: 'The kitchen' };
const bea: FeedMention = { id: 'bea', data: { name: 'Bea' } };
const url = 'https://example.org/';

beforeAll(async () => {
  feeds = await startTestFeeds('ann', 'bea', 'cleo');
  mockMember.streamToken = feeds.store.token('ann');
});
afterAll(() => feeds.stop());

/** Adds a post, and returns it as a thread loads it. */
async function addPost(author: string, roleName?: string): Promise<FeedActivity> {
  // Has to come before the post is read, since getAuthorToNotify finds the role in the post's
  // actor. Without a role name the permissions are null, which counts as an ordinary member.
  feeds.store.updateUser(author, { name: author, permissions: roleName ? { roleName } : null });
  const { id } = feeds.store.addPost({ by: author, text: 'Tea?', group });
  const [post] = await readActivities(feeds.getClient('ann'), [id], {});
  if (!post) throw new Error('It is not there');
  return post;
}
const outgoing = (changes: Partial<OutgoingComment> & Pick<OutgoingComment, 'activity'>) => ({
  ...{ text: 'Yes', mentionedUsers: [], feedId: group.id, feedName: group.name },
  ...changes,
});
/** Returns the feeds that received the reaction. */
const getTargetFeeds = (reactionId: string) => {
  const { state } = feeds.store;
  // The reaction reaches feeds as an activity, whose id is in told_by. The feeds that list this id
  // are the ones that received it.
  const activityId = state.reactions[reactionId]?.told_by ?? '';
  return Object.keys(state.feeds).filter((feed) => state.feeds[feed]?.includes(activityId));
};
/**
 * The id may be that of a post or of a comment, since replies are stored under their comment.
 * Returns an empty list if there is nothing of that kind.
 */
const getComments = (id: string, kind = 'comment') =>
  feeds.store.state.reactionsOn[id]?.[kind] ?? [];
let lastId = 0;
/**
 * The ids start with 0, so getCopyId turns the first digit into 8 (0 ^ 8). A reply's copy
 * therefore can't collide with another id from here.
 */
const newId = () => `00000000-0000-4000-8000-${String((lastId += 1)).padStart(12, '0')}`;

test('a comment contains a link preview, and notifies the post’s author', async () => {
  const activity = await addPost('bea', 'verified_user');
  const typedUrl = 'https://www.example.org'; // the preview's own URL is another one
  const comment = outgoing({ activity, text: `see ${typedUrl} now` });
  const written = await writeComment(comment, newId());
  // Only the address is cut out of the text, so the spaces on both sides of it remain. The preview
  // keeps the address as typed in original_url.
  expect(written.data).toEqual({
    object: 'see  now',
    feedId: 'kitchen',
    feedName: 'The kitchen',
    mentionedUsers: [],
    permissions: { roleName: 'verified_user' },
    attachments: {
      og: expect.objectContaining({ title: 'Example Domain', original_url: typedUrl }),
    },
    level: 1,
  });
  expect(getTargetFeeds(written.id)).toEqual([
    `activity_comments:${activity.id}`,
    'activity_reactions:all-reactions',
    'notification:bea',
  ]);
});

// The first row's address stays in the text. Of two equal addresses only the first is cut out, an
// upper-case scheme is recognized, and a domain without a scheme is left alone.
test.each([
  ['http://nothing.example/a is gone', 'http://nothing.example/a is gone'],
  [`${url} ${url}`, ` ${url}`],
  [`HTTPS://example.org`, ''],
  ['example.org', 'example.org'],
])('the text %j becomes %j', async (text, expected) => {
  const comment = outgoing({ activity: await addPost('bea'), text });
  expect((await writeComment(comment, newId())).data?.object).toBe(expected);
});

// A missing role counts as ordinary, admin doesn't, and in the last row the author is the
// commenting member.
test.each([
  ['user', 'bea', true],
  ['verified_user', 'bea', true],
  ['unverified_user', 'bea', true],
  [undefined, 'bea', true],
  ['admin', 'bea', false],
  ['verified_user', 'ann', false],
])(
  'with role %s, %s is notified of a comment on their post: %s',
  async (roleName, author, isNotified) => {
    const { id } = await writeComment(
      outgoing({ activity: await addPost(author, roleName) }),
      newId(),
    );
    // Nobody is mentioned, so this feed can only come from getAuthorToNotify.
    expect(getTargetFeeds(id).includes(`notification:${author}`)).toBe(isNotified);
  },
);

test('rejects if the service returns an error', async () => {
  const activity = await addPost('bea');
  await feeds.injectFault({ path: '/feeds/api/v1.0/reaction', status: 500 });
  await expect(writeComment(outgoing({ activity }), newId())).rejects.toThrow('500');
  expect(getComments(activity.id)).toEqual([]);
});

test('leaves out a link preview that is too large for the service', async () => {
  const activity = await addPost('bea');
  const client = feeds.getClient('ann');
  // This only has an effect if writeComment gets the same client object. The text is short, so the
  // 9000 letters of the description alone make the comment too large.
  jest.spyOn(client, 'og').mockResolvedValueOnce({
    url: 'https://www.example.org',
    description: 'a'.repeat(9000),
  } as never);
  const text = 'see https://www.example.org';
  const { data } = await writeComment(outgoing({ activity, text }), newId());
  expect(data).toMatchObject({ object: text });
  expect(data).not.toHaveProperty('attachments');
});

test('rejects a comment that is too long for the service, and sends one that just fits', async () => {
  const activity = await addPost('bea');
  const write = (length: number) =>
    writeComment(outgoing({ activity, text: 'a'.repeat(length) }), newId());
  // The two lengths bracket the limit without pinning it: 9500 letters fit, 10,000 don't.
  await expect(write(10_000)).rejects.toThrow(TextTooLongError);
  await expect(write(9500)).resolves.toBeTruthy();
});

test('notices that the post was deleted', async () => {
  const activity = await addPost('bea');
  // The post was read before, so the comment still refers to it, as in a thread that was open
  // during the deletion.
  feeds.store.deleteActivity(activity.id);
  const failure: unknown = await writeComment(outgoing({ activity }), newId()).catch(
    (error: unknown) => error,
  );
  expect(getFailureKind(failure)).toBe('gone');
});

test('a reply is added to its comment, and counted at the post', async () => {
  const activity = await addPost('bea', 'user');
  const comment = feeds.store.addComment({ post: activity.id }, { by: 'cleo', text: 'Milk?' });
  const reply = outgoing({ activity, mentionedUsers: [bea], replyToActivity: { id: comment.id } });
  const { id, data } = await writeComment(reply, newId());
  expect(data).toMatchObject({ object: 'Yes', level: 2, mentionedUsers: [bea] });
  expect(getComments(comment.id)).toEqual([id]);
  // writeComment doesn't wait for addReplyCopy, so the copy may arrive after the response. If it
  // never does, the test fails by its timeout.
  while (getComments(activity.id, 'comment_level2').length < 1) {
    await new Promise((resolve) => setTimeout(resolve, 10));
  }
  // Comes from the mention. For replies, writeComment returns before it looks for the post's
  // author.
  expect(getTargetFeeds(id)).toContain('notification:bea');
});

test.each(['comment', 'reply'])('a %s without a response is not added again', async (kind) => {
  const activity = await addPost('bea');
  const parent = feeds.store.addComment({ post: activity.id }, { by: 'cleo', text: 'Milk?' });
  const replyToActivity = kind === 'reply' ? parent : null;
  const comment = outgoing({ activity, replyToActivity });
  const id = newId();
  const firstResponse = await writeComment(comment, id);
  expect(await writeComment(comment, id)).toMatchObject({ id, data: firstResponse.data });
  const parentId = kind === 'reply' ? parent.id : activity.id;
  // Filters by id, because for a comment the post's list also contains cleo's.
  expect(getComments(parentId).filter((commentId) => commentId === id)).toHaveLength(1);
});
