import { getDraftsUnder, saveMessageInAsyncStorage } from '@/services/drafts/messageDrafts';
import { startTestFeeds, until } from '@/services/feeds/testFeeds';
import { firstUnsent, giveUp, withdraw, withdrawGivenUp } from './published';
import { mayPostIn, sendPost } from './sendPost';
import { contentOf, dropPost, newDraft, type UnsentPost } from './unsentPosts';

let feeds: Awaited<ReturnType<typeof startTestFeeds>>;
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
    whenFree: (show: () => void) => show(),
    showAlertWithRetry: (...shown: unknown[]) => mockAlert(...shown),
  },
}));

const group = { id: 'kitchen', name: 'The kitchen' };
const posts = () => feeds.store.getPostsOf('ann');
const deletePosts = () => {
  for (const { id } of posts()) if (typeof id === 'string') feeds.store.deleteActivity(id);
};

beforeAll(async () => {
  feeds = await startTestFeeds('ann');
  mockMember.streamToken = feeds.store.token('ann');
});
afterAll(() => feeds.stop());
beforeEach(async () => {
  mockAlert.mockReset();
  deletePosts();
  for (let kept = await firstUnsent(); kept; kept = await firstUnsent()) dropPost(kept.id);
});

test('a post goes to its group as every reader knows it', async () => {
  void sendPost({ text: ' Soup for two ', photo: null, group }, newDraft());
  await until(() => posts().length > 0);
  const { id, time, foreign_id, ...post } = posts()[0] ?? {};
  expect(feeds.store.state.feeds['group:kitchen']).toEqual([id]);
  expect(foreign_id).toMatch(/^[\da-f]{8}-[\da-f]{4}-1[\da-f]{3}-/);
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

test('a text that is only a link leaves its preview', async () => {
  void sendPost({ text: 'https://example.org/', photo: null, group }, newDraft());
  await until(() => posts().length > 0);
  expect(posts()[0]).toMatchObject({
    object: ' ',
    attachments: { og: { title: 'Example Domain' } },
  });
});

test('a photo that is still being picked goes with its post', async () => {
  const photo = { uri: 'https://example.org/a.jpg', name: 'a.jpg', width: 4, height: 3 };
  const coming = new Promise<typeof photo>((resolve) => setTimeout(resolve, 50, photo));
  void sendPost({ text: 'Look', photo: null, group }, newDraft(), coming);
  await until(() => posts().length > 0);
  expect(posts()[0]).toMatchObject({ attachments: { images: [photo.uri] } });
});

test.each([
  ['refused', 'user_private', 'Tea?', null],
  ['without its photo', 'images', '', { uri: 'file:///a.jpg', name: 'a.jpg', width: 4, height: 3 }],
])('a post that is %s is kept for another try', async (_, path, text, photo) => {
  await feeds.order({
    path: `/feeds/api/v1.0/${path === 'images' ? path : `feed/${path}`}`,
    status: 500,
  });
  void sendPost({ text, photo, group }, newDraft());
  await until(() => mockAlert.mock.calls.length > 0);
  expect(posts()).toEqual([]);
  expect(mockAlert.mock.calls[0][0]).toBe('Your message can’t be sent');
});

test('however often it is tried, and whether or not its answer was lost, it is one post', async () => {
  await feeds.order({ path: '/feeds/api/v1.0/feed/user_private', status: 500 });
  void sendPost({ text: 'Tea?', photo: null, group }, newDraft());
  await until(() => mockAlert.mock.calls.length > 0);
  const [[, , retry]] = mockAlert.mock.calls;
  retry();
  await until(() => posts().length > 0);
  retry();
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(posts()).toHaveLength(1);
  mockMember.oauthId = 'bea'; // signed in on this phone meanwhile
  deletePosts();
  retry();
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(posts()).toEqual([]);
  mockMember.oauthId = 'ann';
});

test('a post is kept while it is on its way: the page may be closed by then', async () => {
  const inStore = async () => (await getDraftsUnder('new post/')).map(([, { text }]) => text);
  await feeds.order({ path: '/feeds/api/v1.0/feed/user_private', delay: 300 });
  const sending = sendPost({ text: 'Tea?', photo: null, group }, newDraft());
  expect(await inStore()).toEqual(['Tea?']);
  expect(await firstUnsent()).toBeUndefined(); // nobody goes on writing it meanwhile
  await sending;
  expect(await inStore()).toEqual([]);
});

/** Published, though the writer is told that it can't be sent. */
async function publishedUnawares(): Promise<UnsentPost> {
  mockAlert.mockReset();
  await feeds.order({ path: '/feeds/api/v1.0/feed/user_private', lost: true });
  await feeds.order({ path: '/feeds/api/v1.0', offline: true, times: 2 });
  const failed = sendPost({ text: 'Tea?', photo: null, group }, newDraft());
  await until(() => mockAlert.mock.calls.length > 0);
  mockAlert.mock.calls[0][3](); // not now
  return (await failed)!;
}
const attic = { id: 'attic', name: 'The attic' };
const standing = () => posts().map((post) => `${post.object as string} ${post.feedId as string}`);

test.each([
  ['is posted again', { text: 'Tea?', photo: null, group }, ['Tea? kitchen']],
  ['is posted elsewhere', { text: 'Tea?', photo: null, group: attic }, ['Tea? attic']],
  ['says something else', { text: 'Soup?', photo: null, group }, ['Soup? kitchen']],
  ['is given up', undefined, []],
])('one that was published unawares and %s stands once at most', async (_, post, expected) => {
  const kept = await publishedUnawares();
  expect(standing()).toEqual(['Tea? kitchen']);
  await (post ? sendPost(post, kept) : withdraw(kept));
  await until(() => posts().length === expected.length);
  expect(standing()).toEqual(expected);
  expect(await firstUnsent()).toBeUndefined();
});

test('what somebody has answered stays, whatever its writer does with words that seemed unsent', async () => {
  const kept = await publishedUnawares();
  const [post = ''] = feeds.store.state.feeds['user_private:ann'] ?? [];
  feeds.store.addComment({ post }, { by: 'ann', text: 'Please' });
  await sendPost({ text: 'Soup?', photo: null, group }, kept);
  await withdraw(kept);
  expect(standing()).toEqual(['Soup? kitchen', 'Tea? kitchen']);
});

test('one that turns out to be published is offered to nobody, and what is offered replaces nothing', async () => {
  const kept = await publishedUnawares();
  await feeds.order({ path: '/feeds/api/v1.0', offline: true });
  const offered = await firstUnsent(); // without an answer nobody knows
  expect(offered).toMatchObject({ id: kept.id, text: 'Tea?', group });
  await sendPost({ text: 'Soup?', photo: null, group }, offered!);
  expect(standing()).toEqual(['Soup? kitchen', 'Tea? kitchen']);

  deletePosts();
  const { id } = await publishedUnawares();
  await feeds.order({ path: '/feeds/api/v1.0', offline: true });
  const again = (await firstUnsent())!;
  await giveUp(again, 'other words');
  expect(standing()).toEqual(['Tea? kitchen']);
  await giveUp(again, contentOf(again));
  expect(standing()).toEqual([]);
  dropPost(id);

  await publishedUnawares();
  expect(await firstUnsent()).toBeUndefined();
  expect(await getDraftsUnder('new post/')).toEqual([]);
});

test.each([
  [{}, undefined, true],
  [{ canUserPost: true, canUserPostNew: true, state: 'READ_ONLY' } as const, undefined, true],
  [{ state: 'ARCHIVED' } as const, undefined, false],
  [{ canUserPost: false }, undefined, false],
  [{ canUserPostNew: false }, undefined, false],
  [{}, false, false],
])(
  'a group with %j takes new posts of a member whose right is %j: %j',
  (rules, right, expected) => {
    mockMember.permissions.canPostInPublicGroups = right;
    expect(mayPostIn({ ...group, ...rules })).toBe(expected);
  },
);

test('what an earlier version kept is still unsent, and nothing stumbles over the rest', async () => {
  saveMessageInAsyncStorage('new post/1', { text: '' });
  saveMessageInAsyncStorage('new post/2', { text: 'Tea?', about: { sentText: 'Tea', group } });
  await withdrawGivenUp();
  expect(await firstUnsent()).toMatchObject({ id: '2', text: 'Tea?', group, attempts: [] });
  expect(await getDraftsUnder('new post/')).toHaveLength(1);
});
