/*
 * Tests the posting flow end to end: sendPost, the drafts it stores on the device, and the cleanup
 * of posts whose response was lost. Requests go to a local feed service whose store the tests read
 * directly, while session, analytics and alerts are mocked. Injected faults reject, delay or lose
 * requests, and the recorded alert arguments let a test press retry or cancel itself. The feeds,
 * the member and the stored drafts are shared by all tests, so each test starts by emptying the
 * first and last of these.
 */
import { getDraftsWithPrefix, saveMessageInAsyncStorage } from '@/services/drafts/messageDrafts';
import { startTestFeeds, waitUntil } from '@/services/feeds/testFeeds';
import {
  loadOldestUnsentPost,
  discardDraft,
  deleteUnwantedPosts,
  resumeDeletingUnwantedPosts,
} from './unconfirmedPosts';
import { canPostInGroup, sendPost } from './sendPost';
import {
  getContentKey,
  removeStoredPost,
  createPostIdentity,
  type UnsentPost,
} from './unsentPosts';

let feeds: Awaited<ReturnType<typeof startTestFeeds>>;
/**
 * Mutable on purpose: the mocked `member()` returns this same object at each call, so a test can
 * change the token, id or permission while a post is being sent. Jest moves `jest.mock` calls
 * above the imports and lets their factories refer to outer variables only if the names start with
 * `mock`.
 */
const mockMember = {
  oauthId: 'ann',
  displayName: 'Ann',
  photos: ['/ann.jpg'],
  streamToken: '',
  blockedUserIds: [],
  blockedByUserIds: [],
  hiddenUserIds: [],
  permissions: { roleName: 'verified_user', canPostInPublicGroups: undefined as unknown },
};
const mockAlert = jest.fn();
const mockDelete = async (_author: string, id: string) => feeds.store.deleteActivity(id);
jest.mock('@/services/session/appStore', () => ({
  member: () => mockMember,
  actions: () => ({ deleteStreamActivity: mockDelete }),
}));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
jest.mock('@/services/analytics/QVErrorTracker', () => ({ QVErrorTracker: { notify: jest.fn() } }));
jest.mock('@/services/analytics/QVAnalytics', () => ({
  QVAnalytics: { event: jest.fn(), trackIterableEvent: jest.fn() },
}));
jest.mock('@/platform/dialogs/QVAlerts', () => ({
  QVAlerts: {
    // Shows the alert at once, as if no other were open.
    whenFree: (show: () => void) => show(),
    // The wrapper looks up `mockAlert` only when an alert is shown. The factory itself runs while
    // the imports load, before that constant has a value.
    showAlertWithRetry: (...alert: unknown[]) => mockAlert(...alert),
    showAlert: async (...alert: unknown[]) => mockAlert(...alert),
  },
}));

const group = { id: 'kitchen', name: 'The kitchen' };
const getPosts = () => feeds.store.getPostsOf('ann');
const deletePosts = () => {
  for (const { id } of getPosts()) if (typeof id === 'string') feeds.store.deleteActivity(id);
};

beforeAll(async () => {
  feeds = await startTestFeeds('ann');
  // Must follow the start of the feeds, which issue the token. `getFeedClient` reads it from the
  // member at each request.
  mockMember.streamToken = feeds.store.token('ann');
});
afterAll(() => feeds.stop());
beforeEach(async () => {
  mockAlert.mockReset();
  // Published posts go first. Otherwise `loadOldestUnsentPost` could recognize a stored draft as
  // published and skip it. Removing each returned draft is what ends the loop below.
  deletePosts();
  for (
    let unsentPost = await loadOldestUnsentPost();
    unsentPost;
    unsentPost = await loadOldestUnsentPost()
  )
    removeStoredPost(unsentPost.id);
});

test('publishes a post in its group, with all fields that readers need', async () => {
  void sendPost({ text: ' Soup for two ', photo: null, group }, createPostIdentity());
  await waitUntil(() => getPosts().length > 0);
  // Takes out the three values that differ on each run, so that the rest can be compared with
  // fixed ones.
  const { id, time, foreign_id, ...post } = getPosts()[0] ?? {};
  expect(feeds.store.state.feeds['group:kitchen']).toEqual([id]);
  // The 1 that opens the third group marks a version 1 UUID, which is what `createId` generates.
  expect(foreign_id).toMatch(/^[\da-f]{8}-[\da-f]{4}-1[\da-f]{3}-/);
  // The service returns the time without a zone. Without the added Z, it would be parsed as local
  // time.
  expect(Math.abs(Date.parse(`${time as string}Z`) - Date.now())).toBeLessThan(5000);
  expect(post).toMatchObject({
    actor: { id: 'ann' },
    verb: 'post',
    object: 'Soup for two',
    feedId: 'kitchen',
    feedName: 'The kitchen',
    mentionedUsers: [],
    to: ['group:kitchen'],
    is_pinned: false,
    is_pinned_live: false,
    permissions: { roleName: 'verified_user' },
    level: 0,
  });
  expect(post).not.toHaveProperty('attachments');
});

test('replaces a text that is only a link with the link’s preview', async () => {
  void sendPost({ text: 'https://example.org/', photo: null, group }, createPostIdentity());
  await waitUntil(() => getPosts().length > 0);
  // The link moves to the attachments, which leaves the text empty, so `publish` sends a single
  // space instead.
  expect(getPosts()[0]).toMatchObject({
    object: ' ',
    attachments: { og: { title: 'Example Domain' } },
  });
});

test('includes a photo that is still being picked', async () => {
  const photo = { uri: 'https://example.org/a.jpg', name: 'a.jpg', width: 4, height: 3 };
  const pendingPhoto = new Promise<typeof photo>((resolve) => setTimeout(resolve, 50, photo));
  // `photo` is null here, so the image can only come from the pending promise, which resolves
  // after 50 ms.
  void sendPost({ text: 'Look', photo: null, group }, createPostIdentity(), pendingPhoto);
  await waitUntil(() => getPosts().length > 0);
  expect(getPosts()[0]).toMatchObject({ attachments: { images: [photo.uri] } });
});

test.each([
  ['the post is rejected', 'user_private', 'Tea?', null],
  [
    'the photo can’t be uploaded',
    'images',
    '',
    { uri: 'file:///a.jpg', name: 'a.jpg', width: 4, height: 3 },
  ],
])('publishes nothing and offers a retry if %s', async (_, path, text, photo) => {
  await feeds.injectFault({
    path: `/feeds/api/v1.0/${path === 'images' ? path : `feed/${path}`}`,
    status: 500,
  });
  // Not awaited: after a failure, the promise only settles when the alert is answered, and this
  // mock never answers.
  void sendPost({ text, photo, group }, createPostIdentity());
  await waitUntil(() => mockAlert.mock.calls.length > 0);
  expect(getPosts()).toEqual([]);
  expect(mockAlert.mock.calls[0][0]).toBe('Your message can’t be sent');
});

test('returns a post that is too long to the composer, and says so instead of offering a retry', async () => {
  // This character takes three bytes in UTF-8, so the text has 3400 characters but 10,200 bytes.
  const text = '花'.repeat(3400);
  const unsentPost = await sendPost({ text, photo: null, group }, createPostIdentity());
  expect(unsentPost).toMatchObject({ text, group });
  expect(mockAlert.mock.calls).toEqual([
    ['Your message can’t be sent', 'Your text is too long. Please shorten it.'],
  ]);
});

test('publishes a post only once despite repeated retries, and never for another member', async () => {
  await feeds.injectFault({ path: '/feeds/api/v1.0/feed/user_private', status: 500 });
  void sendPost({ text: 'Tea?', photo: null, group }, createPostIdentity());
  await waitUntil(() => mockAlert.mock.calls.length > 0);
  // The third argument of the alert is the retry callback. It keeps the unsent post with its
  // attempt, so calling it again reuses the same identity.
  const [[, , retry]] = mockAlert.mock.calls;
  retry();
  await waitUntil(() => getPosts().length > 0);
  retry();
  // Nothing signals that no request follows, so the test gives a wrong one 200 ms to show up.
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(getPosts()).toHaveLength(1);
  mockMember.oauthId = 'bea'; // has signed in on this device meanwhile
  deletePosts();
  retry();
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(getPosts()).toEqual([]);
  mockMember.oauthId = 'ann';
});

test('stores a post on the device until it is published', async () => {
  const getStoredTexts = async () =>
    (await getDraftsWithPrefix('new post/')).map(([, { text }]) => text);
  // Keeps the request open long enough to inspect the device while the post is being sent.
  await feeds.injectFault({ path: '/feeds/api/v1.0/feed/user_private', delay: 300 });
  const sending = sendPost({ text: 'Tea?', photo: null, group }, createPostIdentity());
  expect(await getStoredTexts()).toEqual(['Tea?']);
  expect(await loadOldestUnsentPost()).toBeUndefined(); // not restored while it is being sent
  await sending;
  // With no earlier attempts to clean up, the draft is removed before `sendPost` resolves, so no
  // further wait is needed.
  expect(await getStoredTexts()).toEqual([]);
});

/** Publishes a post whose response is lost, so that the member sees an error. */
async function publishWithLostResponse(): Promise<UnsentPost> {
  mockAlert.mockReset();
  await feeds.injectFault({ path: '/feeds/api/v1.0/feed/user_private', lost: true });
  // Keeps the follow-up requests from revealing that the post exists, which would end the sending
  // without an alert. The check before publishing doesn't use up a fault, because a new identity
  // has no attempts to look up.
  await feeds.injectFault({ path: '/feeds/api/v1.0', offline: true, times: 2 });
  const failed = sendPost({ text: 'Tea?', photo: null, group }, createPostIdentity());
  await waitUntil(() => mockAlert.mock.calls.length > 0);
  mockAlert.mock.calls[0][3](); // cancels the retry
  return (await failed)!;
}
const attic = { id: 'attic', name: 'The attic' };
const getPostedTexts = () =>
  getPosts().map((post) => `${post.object as string} ${post.feedId as string}`);

test.each([
  ['posted again', { text: 'Tea?', photo: null, group }, ['Tea? kitchen']],
  ['posted in another group', { text: 'Tea?', photo: null, group: attic }, ['Tea? attic']],
  ['posted with another text', { text: 'Soup?', photo: null, group }, ['Soup? kitchen']],
  ['discarded', undefined, []],
])('leaves no duplicate if a post with a lost response is %s', async (_, post, expected) => {
  // The content key covers text, photo and group. Posting "Tea?" in the kitchen again matches the
  // earlier attempt, so nothing new is published. Another group or text gets a new attempt, and
  // the earlier post is deleted afterwards.
  const unsentPost = await publishWithLostResponse();
  expect(getPostedTexts()).toEqual(['Tea? kitchen']);
  await (post ? sendPost(post, unsentPost) : deleteUnwantedPosts(unsentPost));
  // `sendPost` doesn't wait for the deletion of the earlier post, so the feed may briefly hold
  // both.
  await waitUntil(() => getPosts().length === expected.length);
  expect(getPostedTexts()).toEqual(expected);
  expect(await loadOldestUnsentPost()).toBeUndefined();
});

test('doesn’t delete a published post that has comments', async () => {
  const unsentPost = await publishWithLostResponse();
  const [post = ''] = feeds.store.state.feeds['user_private:ann'] ?? [];
  feeds.store.addComment({ post }, { by: 'ann', text: 'Please' });
  await sendPost({ text: 'Soup?', photo: null, group }, unsentPost);
  // Runs the cleanup once more and waits for it, since the one that `sendPost` starts isn't
  // awaited.
  await deleteUnwantedPosts(unsentPost);
  expect(getPostedTexts()).toEqual(['Soup? kitchen', 'Tea? kitchen']);
});

test('only restores posts that aren’t known to be published, and then doesn’t replace earlier attempts', async () => {
  const unsentPost = await publishWithLostResponse();
  await feeds.injectFault({ path: '/feeds/api/v1.0', offline: true });
  const restoredPost = await loadOldestUnsentPost(); // the service can't tell whether it was published
  expect(restoredPost).toMatchObject({ id: unsentPost.id, text: 'Tea?', group });
  // Restoring has marked the earlier attempt as `isFormer`, so the cleanup leaves "Tea?" in place.
  await sendPost({ text: 'Soup?', photo: null, group }, restoredPost!);
  expect(getPostedTexts()).toEqual(['Soup? kitchen', 'Tea? kitchen']);

  deletePosts();
  const { id } = await publishWithLostResponse();
  await feeds.injectFault({ path: '/feeds/api/v1.0', offline: true });
  const secondPost = (await loadOldestUnsentPost())!;
  // These words match no attempt's content, so the former attempt keeps its mark and its post
  // stays. The matching key below lifts the mark, and the post is deleted.
  await discardDraft(secondPost, 'other words');
  expect(getPostedTexts()).toEqual(['Tea? kitchen']);
  await discardDraft(secondPost, getContentKey(secondPost));
  expect(getPostedTexts()).toEqual([]);
  removeStoredPost(id);

  await publishWithLostResponse();
  // The service can be reached this time, so the lookup finds the post, and the draft is removed
  // instead of restored.
  expect(await loadOldestUnsentPost()).toBeUndefined();
  expect(await getDraftsWithPrefix('new post/')).toEqual([]);
});

// Missing rules count as permission: only an explicit false or the state ARCHIVED blocks posting,
// while READ_ONLY doesn't. The last row shows that the member's own permission can still forbid
// it.
test.each([
  [{}, undefined, true],
  [{ canUserPost: true, canUserPostNew: true, state: 'READ_ONLY' } as const, undefined, true],
  [{ state: 'ARCHIVED' } as const, undefined, false],
  [{ canUserPost: false }, undefined, false],
  [{ canUserPostNew: false }, undefined, false],
  [{}, false, false],
])(
  'in a group with %j, a member with the permission %j can post: %j',
  (rules, permission, expected) => {
    mockMember.permissions.canPostInPublicGroups = permission;
    expect(canPostInGroup({ ...group, ...rules })).toBe(expected);
  },
);

test('restores posts that earlier versions have stored, and removes empty ones', async () => {
  // Has neither text, photo nor attempts, so it loads without `content`, counts as discarded and
  // is removed. The next draft has a text, so its content key is computed on loading and it stays.
  saveMessageInAsyncStorage('new post/1', { text: '' });
  saveMessageInAsyncStorage('new post/2', { text: 'Tea?', about: { sentText: 'Tea', group } });
  await resumeDeletingUnwantedPosts();
  expect(await loadOldestUnsentPost()).toMatchObject({
    id: '2',
    text: 'Tea?',
    group,
    attempts: [],
  });
  expect(await getDraftsWithPrefix('new post/')).toHaveLength(1);
});
