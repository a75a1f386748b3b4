import { StreamApiError } from 'getstream';
import { startFeeds } from './startFeeds';

type Handle = PromiseLike<void> & { cancel(): void };
type Message = { new: { object: string; actor: object }[]; deleted: string[] };

let service: Awaited<ReturnType<typeof startFeeds>>;
beforeEach(async () => {
  service = await startFeeds('ann', 'bea');
  service.store.openGroup('tea');
});
afterEach(() => service.stop());

const write = (member: string, object: string, more = {}) =>
  service
    .as(member)
    .feed('user_private')
    .addActivity({
      actor: `SU:${member}`,
      verb: 'post',
      object,
      to: ['group:tea'],
      foreign_id: object,
      ...more,
    });

const objects = (page: { results: unknown[] }) =>
  page.results.map((item) => (item as { object?: string; type?: string }).object);

test('a post reaches its group, the home timelines and whoever is looking', async () => {
  const bea = service.as('bea');
  const seen: Message[] = [];
  let arrived = () => {};
  const listen = async (group: string, id: string) => {
    const handle = bea.feed(group, id).subscribe((message) => {
      seen.push(message as unknown as Message);
      arrived();
    }) as unknown as Handle;
    await handle;
  };
  const messages = (count: number) =>
    new Promise<void>((done) => {
      arrived = () => (seen.length >= count ? done() : undefined);
      arrived();
    });
  await listen('group', 'tea');
  await listen('timeline', 'bea');

  const post = await write('ann', 'Good morning', { attachments: { images: ['/files/a.jpg'] } });
  await messages(2);
  const picture = `${service.url}/files/a.jpg`;
  const expected = {
    id: post.id,
    object: 'Good morning',
    actor: expect.objectContaining({ id: 'ann', data: { name: 'ann' } }),
    attachments: { images: [picture] },
  };
  expect(seen.map((message) => message.new)).toEqual([
    [expect.objectContaining(expected)],
    [expect.objectContaining(expected)],
  ]);
  const group = await bea.feed('group', 'tea').get({ limit: 5 });
  const home = await bea.personalizedFeed({ limit: 5 });
  expect([group.results[0], home.results[0]]).toEqual([
    expect.objectContaining(expected),
    expect.objectContaining({ ...expected, reaction_counts: {} }),
  ]);

  service.store.deleteActivity(post.id);
  await messages(4);
  expect(seen.slice(2).map((message) => message.deleted)).toEqual([[post.id], [post.id]]);
  expect((await bea.feed('group', 'tea').get()).results).toEqual([]);
});

test('pages go down from the newest, up from a bound, and survive a deleted bound', async () => {
  const ids: string[] = [];
  for (const text of ['1', '2', '3', '4', '5']) ids.push((await write('ann', text)).id);
  const read = async (options: object) => {
    const page = await service
      .as('ann')
      .feed('group', 'tea')
      .get({ limit: 2, ...options });
    const next = new URL(page.next || '/', service.url).searchParams;
    return [objects(page).join(''), next.get('id_lt') ?? next.get('id_gt') ?? ''];
  };
  expect(await read({})).toEqual(['54', ids[3]]);
  expect(await read({ id_lt: ids[3] })).toEqual(['32', ids[1]]);
  expect(await read({ id_lt: ids[1] })).toEqual(['1', '']);
  expect(await read({ id_gt: ids[0] })).toEqual(['32', ids[2]]);
  expect(await read({ id_lte: ids[2], id_gte: ids[2] })).toEqual(['3', '']);
  expect(await read({ offset: 3 })).toEqual(['21', '']);
  service.store.deleteActivity(ids[2] ?? '');
  expect(await read({ id_lte: ids[2] })).toEqual(['21', '']);
});

test('the home timeline shows a live post first and other things between the posts', async () => {
  for (let i = 1; i <= 8; i++) await write('ann', String(i));
  const { store } = service;
  const live = store.getPostsOf('ann').find((post) => post.object === '3');
  store.pin('tea', String(live?.id as string), 'live');
  const ann = service.as('ann');
  const first = await ann.personalizedFeed({ limit: 6 });
  const second = await ann.personalizedFeed({ limit: 6, offset: 6 });
  const kinds = [...first.results, ...second.results].map((item) => {
    const { type, object } = item as { type?: string; object?: string };
    return type ?? object;
  });
  expect(kinds).toEqual([
    '3',
    '8',
    '7',
    'recommended_members_carousel',
    '6',
    '5',
    '4',
    'ad_300x50',
    '2',
    '1',
  ]);
  expect([first.next === '', second.next]).toEqual([false, '']);
});

test('a post that is sent twice is kept once', async () => {
  const time = new Date().toISOString();
  const [one, other] = [
    await write('ann', 'Hello', { time }),
    await write('ann', 'Hello', { time }),
  ];
  expect(other.id).toBe(one.id);
  expect(service.store.countPostsOf('ann')).toBe(1);
});

describe('refused', () => {
  const refusals: [string, number, (member: ReturnType<typeof service.as>) => Promise<unknown>][] =
    [
      ['another timeline', 403, (bea) => bea.feed('timeline', 'ann').get()],
      ['other notifications', 403, (bea) => bea.feed('notification', 'ann').get()],
      [
        'writing into a group',
        403,
        (bea) =>
          bea.feed('group', 'tea').addActivity({ actor: 'SU:bea', verb: 'post', object: 'x' }),
      ],
      [
        'posting as somebody else',
        403,
        (bea) =>
          bea.feed('user_private').addActivity({ actor: 'SU:ann', verb: 'post', object: 'x' }),
      ],
      [
        'copying to another timeline',
        403,
        (bea) =>
          bea
            .feed('user_private')
            .addActivity({ actor: 'SU:bea', verb: 'post', object: 'x', to: ['timeline:ann'] }),
      ],
      ['changing another member', 403, (bea) => bea.user('ann').update({ name: 'x' })],
      [
        'what another member has told the service of themselves',
        403,
        async (bea) => {
          await service.as('ann').collections.add('user-profile', 'ann', {});
          return bea.collections.get('user-profile', 'ann');
        },
      ],
      [
        'pinning an own post',
        400,
        async (bea) => {
          const { id } = await write('bea', 'Hello');
          return bea.activityPartialUpdate({ id, set: { is_pinned: true } });
        },
      ],
      ['a missing entry', 404, (bea) => bea.collections.update('user-profile', 'bea', {})],
      ['a page without a preview', 400, (bea) => bea.og('https://nowhere.example/')],
    ];
  test.each(refusals)('%s', async (_, status, attempt) => {
    const error: unknown = await attempt(service.as('bea')).catch((thrown: unknown) => thrown);
    expect(error).toBeInstanceOf(StreamApiError);
    expect((error as StreamApiError<unknown>).response).toMatchObject({ status });
  });

  test('a token that is not ours, in requests and on the realtime channel', async () => {
    const other = await startFeeds('ann');
    const stranger = service.as('ann', other.store.token('ann'));
    await other.stop();
    await expect(stranger.feed('group', 'tea').get()).rejects.toMatchObject({
      response: { status: 401 },
    });
    const subscribed = (client: typeof stranger, owner: string) =>
      Promise.resolve(client.feed('timeline', owner).subscribe(() => {}) as unknown as Handle);
    await expect(subscribed(stranger, 'ann')).rejects.toMatchObject({ code: 403 });
    await expect(subscribed(service.as('bea'), 'ann')).rejects.toMatchObject({ code: 403 });
  });
});

test('what the team decides and what members may isn’t theirs to write', async () => {
  const permissions = { canBeReported: true, role: { code: 'verified_user' } };
  service.store.setUser('ann', { permissions });
  const claimed = { canBeReported: false, role: { code: 'admin', showBadge: true } };
  const ann = service.as('ann');
  await ann.user('ann').update({ name: 'Team', disabled: true, permissions: claimed });
  expect((await ann.user('ann').get()).data).toEqual({ name: 'Team', permissions });

  const forged = { is_pinned_live: true, is_moderator_post: true, permissions: claimed };
  const { id } = await write('ann', 'Hello', { ...forged, type: 'card' });
  const { data } = await ann.reactions.add('comment', id, { ...forged, object: 'Hello' });
  expect(data).toEqual({ object: 'Hello', permissions });
  const [post] = (await service.as('bea').feed('group', 'tea').get()).results;
  expect(post).toMatchObject({ permissions, type: 'card' }); // what it doesn't know it takes as it comes
  expect(post).not.toHaveProperty('is_pinned_live');
  expect(post).not.toHaveProperty('is_moderator_post');

  // A comment is told to feeds by an activity that would stand there like a post.
  const told = { targetFeeds: ['group:tea'], targetFeedsExtraData: forged };
  await ann.reactions.add('comment', id, {}, told);
  const [comment] = (await service.as('bea').feed('group', 'tea').get()).results;
  expect(comment).toMatchObject({ verb: 'comment', permissions });
  expect(comment).not.toHaveProperty('is_pinned_live');
});

test('no post from the far future stands first for ever', async () => {
  await write('ann', 'Later', { time: '9999-12-31T00:00:00' });
  await write('bea', 'Now');
  const { results } = await service.as('ann').feed('group', 'tea').get();
  expect(results).toMatchObject([{ object: 'Now' }, { object: 'Later' }]);
});

test.each(['__proto__', 'constructor'])('nothing is known as %s', async (id) => {
  const ann = service.as('ann');
  const post = await write('ann', 'Hello');
  await expect(ann.reactions.add('comment', id)).rejects.toMatchObject({
    response: { status: 404 },
  });
  await ann.reactions.add(id, post.id);
  await ann.reactions.add('comment', post.id);
  const { results } = await ann.reactions.filter({ activity_id: post.id, kind: 'comment' });
  expect(results).toHaveLength(1);
});

test('member records, collection entries and pictures are kept', async () => {
  const ann = service.as('ann');
  await ann.user('ann').update({ name: 'Ann' });
  await ann.setUser({ name: 'ignored' });
  expect((await ann.user('ann').get()).data).toEqual({ name: 'Ann' });

  await ann.collections.add('user-profile', 'ann', { push: true });
  await ann.collections.update('user-profile', 'ann', { push: false });
  expect(await ann.collections.get('user-profile', 'ann')).toMatchObject({ data: { push: false } });
  await expect(ann.collections.add('user-profile', 'ann', {})).rejects.toMatchObject({
    response: { status: 409 },
  });

  const upload = (bytes: number[]) => {
    const form = new FormData();
    form.append('file', new Blob([new Uint8Array(bytes)], { type: 'image/png' }), 'a.png');
    return fetch(`${service.url}/feeds/api/v1.0/images/`, {
      method: 'POST',
      headers: { Authorization: service.store.token('ann') },
      body: form,
    });
  };
  const stored = await upload([0x89, 0x50, 0x4e, 0x47, 13, 10, 26, 10]);
  expect(await stored.json()).toMatchObject({
    file: expect.stringMatching(/^http.*\/files\/.+\.png$/),
  });
  expect((await upload([1, 2, 3, 4])).status).toBe(400);
});
