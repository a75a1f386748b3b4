import { startFeeds } from './startFeeds';

interface NotificationGroup {
  id: string;
  verb: string;
  activity_count: number;
  actor_count: number;
}

let service: Awaited<ReturnType<typeof startFeeds>>;
const tea = { id: 'tea', name: 'Tea' };
beforeEach(async () => {
  service = await startFeeds('ann', 'bea', 'cleo');
});
afterEach(() => service.stop());

async function readNotifications(options: object = {}) {
  const response = await service
    .connectAs('ann')
    .feed('notification', 'ann')
    .get({ ...options });
  const { results, unseen, unread } = response as typeof response & {
    unseen: number;
    unread: number;
  };
  return { results: results as unknown as NotificationGroup[], unseen, unread };
}

test('groups comments and reactions by what they refer to, and shows each mention on its own', async () => {
  const { store } = service;
  const post = store.addPost({ by: 'ann', group: tea, text: 'Hello' }).id;
  store.addEmojiReaction('love', 'bea', { post });
  store.addEmojiReaction('smile', 'cleo', { post });
  store.addEmojiReaction('strong', 'cleo', { post });
  store.addEmojiReaction('love', 'ann', { post });
  const comment = store.addComment({ post }, { by: 'bea', text: 'Hi' });
  store.addComment({ comment: comment.id }, { by: 'cleo', text: '@ann Hi', mentions: ['ann'] });
  store.addPost({ by: 'cleo', group: tea, text: 'Where is @ann', mentions: ['ann'] });

  const { results, ...counts } = await readNotifications();
  expect(counts).toEqual({ unseen: 4, unread: 4 });
  expect(
    results.map(({ verb, activity_count, actor_count }) => [verb, activity_count, actor_count]),
  ).toEqual([
    ['post', 1, 1],
    ['comment', 1, 1],
    ['comment', 1, 1],
    ['strong', 3, 2],
  ]);
});

test('keeps groups marked as seen or read until something new arrives in them', async () => {
  const { store } = service;
  const [first, second] = ['1', '2'].map(
    (text) => store.addPost({ by: 'ann', group: tea, text }).id,
  );
  for (const post of [first, second]) store.addEmojiReaction('love', 'bea', { post: post ?? '' });

  const { results } = await readNotifications({ mark_seen: 'false', limit: 0 });
  expect(results).toEqual([]);
  const newest = (await readNotifications()).results[0]?.id;
  expect(await readNotifications({ mark_read: [newest] })).toMatchObject({ unseen: 2, unread: 2 });
  expect(await readNotifications({ mark_seen: true })).toMatchObject({ unseen: 2, unread: 1 });
  expect(await readNotifications({ mark_read: true })).toMatchObject({
    unseen: 0,
    unread: 1,
    results: [
      { id: newest, is_read: true, is_seen: true },
      { is_read: false, is_seen: true },
    ],
  });
  store.addEmojiReaction('smile', 'cleo', { post: first ?? '' });
  expect(await readNotifications()).toMatchObject({
    unseen: 1,
    unread: 1,
    results: [{ is_seen: false, actor_count: 2 }, { is_seen: true }],
  });
});

test('keeps the post when a notification about it is deleted', async () => {
  const { store } = service;
  const post = store.addPost({ by: 'bea', group: tea, text: '@ann', mentions: ['ann'] }).id;
  await service.connectAs('ann').feed('notification', 'ann').removeActivity(post);
  expect(await readNotifications()).toEqual({ results: [], unseen: 0, unread: 0 });
  expect(store.getPost(post)).toMatchObject({ object: '@ann' });
});
