import { startFeeds } from '../../../sandbox/feeds/startFeeds';
import { installTestPlatform } from '../platform/testPlatform';
import { getBookmarkedArticles, getBookmarkedComments, getBookmarkedPosts } from './bookmarks';
import { clearStreamClient, getClient } from './streamClient';

let service: Awaited<ReturnType<typeof startFeeds>>;
/** The token that the host has at the moment. */
let token: string | undefined;

beforeEach(async () => {
  service = await startFeeds('ann', 'bea');
  token = service.store.token('ann');
  installTestPlatform(undefined, {
    getStreamToken: async () => token,
    getConfig: async () => ({
      corvelleCoreUrl: `${service.url}/core`,
      corvelleAdminUrl: `${service.url}/admin`,
      streamConfig: {
        apiKey: 'key',
        appId: '1',
        analyticsToken: '',
        apiUrl: `${service.url}/feeds/api/`,
      },
    }),
    getFetch: async () => (address, options) => fetch(address, options),
  });
  clearStreamClient();
});
afterEach(() => service.stop());

const fault = (path: string, status: number) =>
  fetch(`${service.url}/control/faults`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ path, status }),
  });

const group = { id: 'tea', name: 'Tea' };
const post = (text: string) => service.store.addPost({ by: 'bea', group, text }).id;
const say = (on: { post: string } | { comment: string }, text: string) =>
  service.store.addComment(on, { by: 'bea', text }).id;
const keep = (kind: string, on: { activity: string } | { reaction: string }) =>
  service.store.putReaction({ kind, by: 'ann', on, data: { level: 1 } }).id;

test('bookmarked posts come page by page, also when all of a page were deleted', async () => {
  const old = post('Still here');
  keep('bookmarkPost', { activity: old });
  const gone = Array.from({ length: 10 }, (_, place) => post(`Gone ${place}`));
  const marks = gone.map((id) => keep('bookmarkPost', { activity: id }));
  for (const id of gone) service.store.deleteActivity(id);

  const first = await getBookmarkedPosts('ann');
  expect(first).toEqual({ posts: [], hasMore: true, lastBookmark: marks[0] });
  expect(await getBookmarkedPosts('ann', first.lastBookmark)).toMatchObject({
    posts: [{ id: old, own_reactions: { bookmarkPost: [{ user_id: 'ann' }] } }],
    hasMore: false,
  });
});

test('a bookmarked comment tells what it answers; what was deleted is left out', async () => {
  const thread = post('Who sleeps?');
  const comment = say({ post: thread }, 'Not me');
  const reply = say({ comment }, 'Nor me');
  const deleted = say({ post: thread }, 'Forget this');
  for (const reaction of [comment, reply, deleted]) keep('bookmarkComment', { reaction });
  service.store.deleteReaction(deleted);

  expect(await getBookmarkedComments('ann')).toMatchObject({
    comments: [
      { comment: { id: reply }, parentBlurb: 'Not me', parentId: comment, threadId: thread },
      {
        comment: { id: comment, own_children: { bookmarkComment: [{ user_id: 'ann' }] } },
        parentBlurb: 'Who sleeps?',
        parentId: undefined,
        threadId: thread,
      },
    ],
    hasMore: false,
  });

  await fault(`/feeds/api/v1.0/reaction/${comment}`, 503);
  await expect(getBookmarkedComments('ann')).rejects.toMatchObject({ response: { status: 503 } });
});

test('bookmarked articles come with the bookmark to take away', async () => {
  expect(await getBookmarkedArticles('ann')).toEqual({ hasMore: false, lastBookmark: undefined });
  const { id: activity } = service.store.putActivity(['discover:articles'], {
    id: 'a-1',
    foreign_id: 'article:three-in-the-morning',
    time: '2024-01-01T00:00:00.000000',
    actor: 'SU:bea',
    verb: 'article',
    object: { id: 'three-in-the-morning' },
  });
  const reactionId = keep('bookmarkArticle', { activity });
  expect(await getBookmarkedArticles('ann')).toMatchObject({
    articles: [{ activityId: activity, reactionId, article: { title: 'Three in the morning' } }],
  });
});

test('the next member never reads with the former one’s token', async () => {
  const former = await getClient();
  expect(await getClient()).toBe(former);

  clearStreamClient();
  const late = getClient();
  clearStreamClient(); // the session ends while the client is being made
  token = undefined;
  expect(await late).toBeNull();
  expect(await getClient()).toBeNull();
  await expect(getBookmarkedPosts('ann')).rejects.toThrow('There is no Stream client');

  token = service.store.token('bea');
  expect(await getClient()).toMatchObject({ userId: 'bea' });
});
