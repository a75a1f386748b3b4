import { startFeeds } from './startFeeds';

interface Group {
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

async function read(options: object = {}) {
  const answer = await service
    .as('ann')
    .feed('notification', 'ann')
    .get({ ...options });
  const { results, unseen, unread } = answer as typeof answer & { unseen: number; unread: number };
  return { results: results as unknown as Group[], unseen, unread };
}

test('one line for each post that was answered or loved, and for each mention', async () => {
  const { store } = service;
  const post = store.addPost({ by: 'ann', group: tea, text: 'Hello' }).id;
  store.addFeeling('love', 'bea', { post });
  store.addFeeling('smile', 'cleo', { post });
  store.addFeeling('strong', 'cleo', { post });
  store.addFeeling('love', 'ann', { post });
  const comment = store.addComment({ post }, { by: 'bea', text: 'Hi' });
  store.addComment({ comment: comment.id }, { by: 'cleo', text: '@ann Hi', mentions: ['ann'] });
  store.addPost({ by: 'cleo', group: tea, text: 'Where is @ann', mentions: ['ann'] });

  const { results, ...counts } = await read();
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

test('marks hold for the groups they name, until something new arrives in one', async () => {
  const { store } = service;
  const [one, two] = ['1', '2'].map((text) => store.addPost({ by: 'ann', group: tea, text }).id);
  for (const post of [one, two]) store.addFeeling('love', 'bea', { post: post ?? '' });

  const { results } = await read({ mark_seen: 'false', limit: 0 });
  expect(results).toEqual([]);
  const newest = (await read()).results[0]?.id;
  expect(await read({ mark_read: [newest] })).toMatchObject({ unseen: 2, unread: 2 });
  expect(await read({ mark_seen: true })).toMatchObject({ unseen: 2, unread: 1 });
  expect(await read({ mark_read: true })).toMatchObject({
    unseen: 0,
    unread: 1,
    results: [
      { id: newest, is_read: true, is_seen: true },
      { is_read: false, is_seen: true },
    ],
  });
  store.addFeeling('smile', 'cleo', { post: one ?? '' });
  expect(await read()).toMatchObject({
    unseen: 1,
    unread: 1,
    results: [{ is_seen: false, actor_count: 2 }, { is_seen: true }],
  });
});

test('a deleted notification leaves the post it was about alone', async () => {
  const { store } = service;
  const post = store.addPost({ by: 'bea', group: tea, text: '@ann', mentions: ['ann'] }).id;
  await service.as('ann').feed('notification', 'ann').removeActivity(post);
  expect(await read()).toEqual({ results: [], unseen: 0, unread: 0 });
  expect(store.getPost(post)).toMatchObject({ object: '@ann' });
});
