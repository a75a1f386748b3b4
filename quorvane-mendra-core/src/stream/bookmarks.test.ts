/*
 * Runs the bookmark functions and the client cache against a local feed server instead of mocked
 * responses. Each test gets a new server with the members ann and bea, and a platform whose
 * addresses point to it. Tests write posts, comments and reactions directly into `service.store`,
 * then read them back through the code under test, which sends real HTTP requests. `token` decides
 * who is signed in: the platform reads it at each call, so a test can switch members midway.
 */
import { startFeeds } from '../../../sandbox/feeds/startFeeds';
import { installTestPlatform } from '../platform/testPlatform';
import { getBookmarkedArticles, getBookmarkedComments, getBookmarkedPosts } from './bookmarks';
import { clearStreamClient, getClient } from './streamClient';

let service: Awaited<ReturnType<typeof startFeeds>>;
/** Feed token that the platform returns. */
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
    getFetch: async () => (url, options) => fetch(url, options),
  });
  // The client is kept between calls. Without this, a test could get the client that was made for
  // the previous test's server.
  clearStreamClient();
});
afterEach(() => service.stop());

const injectFault = (path: string, status: number) =>
  fetch(`${service.url}/control/faults`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ path, status }),
  });

const group = { id: 'tea', name: 'Tea' };
const addPost = (text: string) => service.store.addPost({ by: 'bea', group, text }).id;
const addComment = (target: { post: string } | { comment: string }, text: string, by = 'bea') =>
  service.store.addComment(target, { by, text }).id;
/**
 * The reactions are always ann's, so the tests read ann's bookmarks.
 */
const addReaction = (kind: string, target: { activity: string } | { reaction: string }) =>
  service.store.putReaction({ kind, by: 'ann', on: target, data: { level: 1 } }).id;

test('loads the next page of bookmarked posts even if all posts of a page were deleted', async () => {
  const existingId = addPost('Still here');
  addReaction('bookmarkPost', { activity: existingId });
  // Ten newer bookmarks fill the first page, as bookmarks come newest first. The cursor is thus
  // the oldest of the ten, `bookmarkIds[0]`, and the post that still exists is on the second page.
  const deletedIds = Array.from({ length: 10 }, (_, index) => addPost(`Gone ${index}`));
  const bookmarkIds = deletedIds.map((id) => addReaction('bookmarkPost', { activity: id }));
  for (const id of deletedIds) service.store.deleteActivity(id);

  const first = await getBookmarkedPosts('ann');
  expect(first).toEqual({ posts: [], hasMore: true, lastBookmark: bookmarkIds[0] });
  expect(await getBookmarkedPosts('ann', first.lastBookmark)).toMatchObject({
    posts: [{ id: existingId, own_reactions: { bookmarkPost: [{ user_id: 'ann' }] } }],
    hasMore: false,
  });
});

test('returns bookmarked comments with their parent, and omits deleted ones', async () => {
  const thread = addPost('Who sleeps?');
  const comment = addComment({ post: thread }, 'Not me', 'ann');
  const reply = addComment({ comment }, 'Nor me');
  const deleted = addComment({ post: thread }, 'Forget this');
  // Bookmarked in this order, so the result starts with the reply. The deleted comment has the
  // newest bookmark and would otherwise come first.
  for (const reaction of [comment, reply, deleted]) addReaction('bookmarkComment', { reaction });
  service.store.deleteReaction(deleted);

  expect(await getBookmarkedComments('ann')).toMatchObject({
    comments: [
      {
        comment: { id: reply },
        parentBlurb: 'Not me',
        parentAuthorId: 'ann',
        parentId: comment,
        threadId: thread,
      },
      {
        comment: { id: comment, own_children: { bookmarkComment: [{ user_id: 'ann' }] } },
        parentBlurb: 'Who sleeps?',
        parentAuthorId: 'bea',
        parentId: undefined,
        threadId: thread,
      },
    ],
    hasMore: false,
  });

  // A failed request must not pass for a deletion: the call has to reject instead of leaving out
  // the comment.
  await injectFault(`/feeds/api/v1.0/reaction/${comment}`, 503);
  await expect(getBookmarkedComments('ann')).rejects.toMatchObject({ response: { status: 503 } });
});

test('returns bookmarked articles with the id of the bookmark', async () => {
  // Without bookmarks there is no `articles` property at all, rather than an empty array.
  expect(await getBookmarkedArticles('ann')).toEqual({ hasMore: false, lastBookmark: undefined });
  // `object.id` links the activity to the article: `getBookmarkedArticles` requests the articles
  // by these ids and uses them again to match each article to its activity.
  const { id: activity } = service.store.putActivity(['discover:articles'], {
    id: 'a-1',
    foreign_id: 'article:three-in-the-morning',
    time: '2024-01-01T00:00:00.000000',
    actor: 'SU:bea',
    verb: 'article',
    object: { id: 'three-in-the-morning' },
  });
  const reactionId = addReaction('bookmarkArticle', { activity });
  expect(await getBookmarkedArticles('ann')).toMatchObject({
    articles: [{ activityId: activity, reactionId, article: { title: 'Three in the morning' } }],
  });
});

test('does not reuse the client of the previous member', async () => {
  const previousClient = await getClient();
  expect(await getClient()).toBe(previousClient);

  clearStreamClient();
  // Deliberately not awaited, so that the next call clears the client while this one is still
  // pending. The pending call must then give null, not a client for the ended session.
  const pendingClient = getClient();
  clearStreamClient(); // the session ends while the client is being created
  token = undefined;
  expect(await pendingClient).toBeNull();
  expect(await getClient()).toBeNull();
  await expect(getBookmarkedPosts('ann')).rejects.toThrow('There is no Stream client');

  // The earlier null must not be kept either: once there is a token again, the next call creates a
  // client for bea.
  token = service.store.token('bea');
  expect(await getClient()).toMatchObject({ userId: 'bea' });
});
