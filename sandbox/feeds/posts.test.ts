/*
 * Tests the feed server from outside, with the SDK's own client talking to a sandbox that is
 * started for each test and stopped after it. Posts mostly go in through the author's private feed
 * and are addressed to the group `tea`; the tests then read them back from the group, the home
 * timeline or the realtime channel. Where a client couldn't set up a state, such as a live post or
 * stored permissions, the tests change the store directly. Many assertions concern refusals, told
 * apart by status.
 */
import { StreamApiError } from 'getstream';
import { startFeeds } from './startFeeds';

/**
 * Awaiting the handle waits for the server's answer to the subscription, and a refusal rejects it.
 */
type Handle = PromiseLike<void> & { cancel(): void };
type Message = { new: { object: string; actor: object }[]; deleted: string[] };

let service: Awaited<ReturnType<typeof startFeeds>>;
beforeEach(async () => {
  // Creating the group makes the timelines that exist by now follow it, so both members get its
  // posts at home.
  service = await startFeeds('ann', 'bea');
  service.store.createGroup('tea');
});
afterEach(() => service.stop());

/**
 * Writes to the member's own feed and lets `to` carry the post to the group, because posting to a
 * group feed directly is refused. The text doubles as the foreign id, so the same text sent with
 * the same time counts as the same post. `extraFields` comes last and can replace any of the
 * defaults.
 */
const addPost = (member: string, object: string, extraFields = {}) =>
  service
    .connectAs(member)
    .feed('user_private')
    .addActivity({
      actor: `SU:${member}`,
      verb: 'post',
      object,
      to: ['group:tea'],
      foreign_id: object,
      ...extraFields,
    });

const getTexts = (page: { results: unknown[] }) =>
  page.results.map((item) => (item as { object?: string; type?: string }).object);

test('delivers a post to its group, the home timelines and subscribers', async () => {
  const bea = service.connectAs('bea');
  const received: Message[] = [];
  // Does nothing until a test waits. Messages that arrive earlier are still kept in `received`.
  let onMessage = () => {};
  const subscribe = async (group: string, id: string) => {
    const handle = bea.feed(group, id).subscribe((message) => {
      received.push(message as unknown as Message);
      onMessage();
    }) as unknown as Handle;
    // Without this wait, the post could be added before the server knows the subscriber, and its
    // message would never come.
    await handle;
  };
  // `count` is the total since the start of the test, not the number of further messages.
  const waitForMessages = (count: number) =>
    new Promise<void>((resolve) => {
      onMessage = () => (received.length >= count ? resolve() : undefined);
      // Checks at once, because the messages may have arrived before the wait began; no later
      // message would then resolve the promise.
      onMessage();
    });
  await subscribe('group', 'tea');
  await subscribe('timeline', 'bea');

  const post = await addPost('ann', 'Good morning', { attachments: { images: ['/files/a.jpg'] } });
  // One post gives two messages here: one for the group and one for bea's timeline, which follows
  // it.
  await waitForMessages(2);
  // The post was sent with a path only; readers get a full address on this server.
  const imageUrl = `${service.url}/files/a.jpg`;
  const expected = {
    id: post.id,
    object: 'Good morning',
    actor: expect.objectContaining({ id: 'ann', data: { name: 'ann' } }),
    attachments: { images: [imageUrl] },
  };
  expect(received.map((message) => message.new)).toEqual([
    [expect.objectContaining(expected)],
    [expect.objectContaining(expected)],
  ]);
  const group = await bea.feed('group', 'tea').get({ limit: 5 });
  const home = await bea.personalizedFeed({ limit: 5 });
  expect([group.results[0], home.results[0]]).toEqual([
    expect.objectContaining(expected),
    expect.objectContaining({ ...expected, reaction_counts: {} }),
  ]);

  // Deleting notifies the same two feeds, which brings the total from 2 to 4. The deletions are
  // therefore the entries from index 2 on.
  service.store.deleteActivity(post.id);
  await waitForMessages(4);
  expect(received.slice(2).map((message) => message.deleted)).toEqual([[post.id], [post.id]]);
  expect((await bea.feed('group', 'tea').get()).results).toEqual([]);
});

test('refuses records of more than 10 kB, however few characters they have', async () => {
  // This character takes three bytes in UTF-8, so 3200 of them make 9600 bytes and fit, while 3400
  // make 10200 and don't. A limit that counted characters would accept both.
  const add = (length: number) => addPost('ann', 'Flowers', { title: '花'.repeat(length) });
  await expect(add(3200)).resolves.toBeTruthy();
  await expect(add(3400)).rejects.toMatchObject({ response: { status: 400 } });
});

test('pages down from the newest post or up from a given one, even if that one was deleted', async () => {
  const ids: string[] = [];
  // Posts one at a time, so that `ids` runs from oldest to newest: `ids[0]` is post 1 and `ids[4]`
  // is post 5.
  for (const text of ['1', '2', '3', '4', '5']) ids.push((await addPost('ann', text)).id);
  const readPage = async (options: object) => {
    const page = await service
      .connectAs('ann')
      .feed('group', 'tea')
      .get({ limit: 2, ...options });
    // `next` is empty on the last page. The fallback `/` keeps the URL valid and has no
    // parameters, so the bound becomes an empty string.
    const next = new URL(page.next || '/', service.url).searchParams;
    return [getTexts(page).join(''), next.get('id_lt') ?? next.get('id_gt') ?? ''];
  };
  // The next page starts below the last post shown: after 5 and 4 the bound is `ids[3]`, which is
  // post 4.
  expect(await readPage({})).toEqual(['54', ids[3]]);
  expect(await readPage({ id_lt: ids[3] })).toEqual(['32', ids[1]]);
  expect(await readPage({ id_lt: ids[1] })).toEqual(['1', '']);
  // Paging up takes the posts nearest to the bound, 2 and 3 rather than 5 and 4, but still lists
  // the newer one first. The next bound is post 3, the newest on the page.
  expect(await readPage({ id_gt: ids[0] })).toEqual(['32', ids[2]]);
  expect(await readPage({ id_lte: ids[2], id_gte: ids[2] })).toEqual(['3', '']);
  expect(await readPage({ offset: 3 })).toEqual(['21', '']);
  // Deleting a post keeps its time on record, so its id can still mark a position: the page
  // continues with 2 and 1.
  service.store.deleteActivity(ids[2] ?? '');
  expect(await readPage({ id_lte: ids[2] })).toEqual(['21', '']);
});

test('starts the home timeline with a live post and inserts other items between the posts', async () => {
  for (let i = 1; i <= 8; i++) await addPost('ann', String(i));
  const { store } = service;
  const live = store.getPostsOf('ann').find((post) => post.object === '3');
  // The live post moves to the top and must not appear again at its old place between 4 and 2.
  store.pin('tea', String(live?.id as string), 'live');
  const ann = service.connectAs('ann');
  const first = await ann.personalizedFeed({ limit: 6 });
  const second = await ann.personalizedFeed({ limit: 6, offset: 6 });
  const kinds = [...first.results, ...second.results].map((item) => {
    const { type, object } = item as { type?: string; object?: string };
    // Inserted items are recognised by their `type`; these posts have none and are shown by their
    // text.
    return type ?? object;
  });
  // The carousel follows the third post and the ad the sixth, counting the live one. Eight posts
  // and two inserted items make ten entries over both pages.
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

test('stores a post once when it is sent twice', async () => {
  // A repeat is recognised by time and foreign id together, so both requests must carry the same
  // time.
  const time = new Date().toISOString();
  const [first, second] = [
    await addPost('ann', 'Hello', { time }),
    await addPost('ann', 'Hello', { time }),
  ];
  expect(second.id).toBe(first.id);
  expect(service.store.countPostsOf('ann')).toBe(1);
});

describe('rejected requests', () => {
  // Each case has a name, the expected status and a request, which is sent as bea.
  const cases: [
    string,
    number,
    (member: ReturnType<typeof service.connectAs>) => Promise<unknown>,
  ][] = [
    ['reading the timeline of another member', 403, (bea) => bea.feed('timeline', 'ann').get()],
    [
      'reading the notifications of another member',
      403,
      (bea) => bea.feed('notification', 'ann').get(),
    ],
    [
      'posting directly to a group feed',
      403,
      (bea) => bea.feed('group', 'tea').addActivity({ actor: 'SU:bea', verb: 'post', object: 'x' }),
    ],
    [
      'posting as another member',
      403,
      (bea) => bea.feed('user_private').addActivity({ actor: 'SU:ann', verb: 'post', object: 'x' }),
    ],
    [
      'copying a post to the timeline of another member',
      403,
      (bea) =>
        bea
          .feed('user_private')
          .addActivity({ actor: 'SU:bea', verb: 'post', object: 'x', to: ['timeline:ann'] }),
    ],
    ['updating another member', 403, (bea) => bea.user('ann').update({ name: 'x' })],
    [
      'reading the profile data of another member',
      403,
      async (bea) => {
        // The entry has to exist, so that the refusal is about its owner and not about a missing
        // entry.
        await service.connectAs('ann').collections.add('user-profile', 'ann', {});
        return bea.collections.get('user-profile', 'ann');
      },
    ],
    [
      'pinning a post without being on the team',
      400,
      async (bea) => {
        // Bea pins her own post, so the request can't fail with the 403 for posts of others; the
        // 400 is about the field.
        const { id } = await addPost('bea', 'Hello');
        return bea.activityPartialUpdate({ id, set: { is_pinned: true } });
      },
    ],
    [
      'updating a missing collection entry',
      404,
      (bea) => bea.collections.update('user-profile', 'bea', {}),
    ],
    ['previewing a page that has no preview', 400, (bea) => bea.og('https://nowhere.example/')],
  ];
  test.each(cases)('%s', async (_, status, sendRequest) => {
    // Turns the rejection into a value. If a request succeeds by mistake, its result is no
    // `StreamApiError` and the test fails below.
    const error: unknown = await sendRequest(service.connectAs('bea')).catch(
      (thrown: unknown) => thrown,
    );
    expect(error).toBeInstanceOf(StreamApiError);
    expect((error as StreamApiError<unknown>).response).toMatchObject({ status });
  });

  test('using the token of another service, or subscribing to the timeline of another member', async () => {
    // Only the token of the second service is needed, so it can stop before the token is used.
    const other = await startFeeds('ann');
    const stranger = service.connectAs('ann', other.store.token('ann'));
    await other.stop();
    await expect(stranger.feed('group', 'tea').get()).rejects.toMatchObject({
      response: { status: 401 },
    });
    // The SDK's handle is only promise-like; `Promise.resolve` makes it a real promise, which
    // `rejects` requires.
    const subscribe = (client: typeof stranger, owner: string) =>
      Promise.resolve(client.feed('timeline', owner).subscribe(() => {}) as unknown as Handle);
    // Here the owner matches but the token is foreign; in the next line the token is valid but the
    // timeline belongs to someone else.
    await expect(subscribe(stranger, 'ann')).rejects.toMatchObject({ code: 403 });
    await expect(subscribe(service.connectAs('bea'), 'ann')).rejects.toMatchObject({ code: 403 });
  });
});

test('ignores permissions and team fields sent by a member', async () => {
  const permissions = { canBeReported: true, role: { code: 'verified_user' } };
  service.store.updateUser('ann', { permissions });
  const claimed = { canBeReported: false, role: { code: 'admin', showBadge: true } };
  const ann = service.connectAs('ann');
  await ann.user('ann').update({ name: 'Team', disabled: true, permissions: claimed });
  // The name is replaced, `disabled` is dropped and the permissions stay as the store set them.
  // `toEqual` would also reveal any extra field.
  expect((await ann.user('ann').get()).data).toEqual({ name: 'Team', permissions });

  const forged = { is_pinned_live: true, is_moderator_post: true, permissions: claimed };
  const { id } = await addPost('ann', 'Hello', { ...forged, type: 'card' });
  const { data } = await ann.reactions.add('comment', id, { ...forged, object: 'Hello' });
  // The permissions in the reaction are the stored ones of its author, not the claimed ones.
  expect(data).toEqual({ object: 'Hello', permissions });
  const [post] = (await service.connectAs('bea').feed('group', 'tea').get()).results;
  expect(post).toMatchObject({ permissions, type: 'card' }); // unknown fields are stored as sent
  expect(post).not.toHaveProperty('is_pinned_live');
  expect(post).not.toHaveProperty('is_moderator_post');

  // A comment also adds an activity to its target feeds, which must not get such fields either.
  const targets = { targetFeeds: ['group:tea'], targetFeedsExtraData: forged };
  await ann.reactions.add('comment', id, {}, targets);
  // The activity that announces the comment is newer than the post, so it comes first in the
  // group.
  const [comment] = (await service.connectAs('bea').feed('group', 'tea').get()).results;
  expect(comment).toMatchObject({ verb: 'comment', permissions });
  expect(comment).not.toHaveProperty('is_pinned_live');
});

test('uses the current time for a post dated far in the future', async () => {
  // If this date were kept, the post would stay above everything written after it.
  await addPost('ann', 'Later', { time: '9999-12-31T00:00:00' });
  await addPost('bea', 'Now');
  const { results } = await service.connectAs('ann').feed('group', 'tea').get();
  expect(results).toMatchObject([{ object: 'Now' }, { object: 'Later' }]);
});

test.each(['__proto__', 'constructor'])('treats "%s" as an ordinary id', async (id) => {
  const ann = service.connectAs('ann');
  const post = await addPost('ann', 'Hello');
  // On a plain object, looking up either id finds an inherited value, and the missing post would
  // seem to exist.
  await expect(ann.reactions.add('comment', id)).rejects.toMatchObject({
    error: { status_code: 400, code: 13 },
  });
  // The same trap for a reaction's kind: an inherited value would be taken for the list of ids of
  // that kind.
  await ann.reactions.add(id, post.id);
  await ann.reactions.add('comment', post.id);
  const { results } = await ann.reactions.filter({ activity_id: post.id, kind: 'comment' });
  expect(results).toHaveLength(1);
});

test('stores member records, collection entries and images', async () => {
  const ann = service.connectAs('ann');
  await ann.user('ann').update({ name: 'Ann' });
  // The member already has a record, which `setUser` leaves as it is.
  await ann.setUser({ name: 'ignored' });
  expect((await ann.user('ann').get()).data).toEqual({ name: 'Ann' });

  await ann.collections.add('user-profile', 'ann', { push: true });
  await ann.collections.update('user-profile', 'ann', { push: false });
  expect(await ann.collections.get('user-profile', 'ann')).toMatchObject({ data: { push: false } });
  await expect(ann.collections.add('user-profile', 'ann', {})).rejects.toMatchObject({
    response: { status: 409 },
  });

  // Both uploads claim the same name and image type and differ only in their bytes, so the refusal
  // below depends on the content.
  const upload = (bytes: number[]) => {
    const form = new FormData();
    form.append('file', new Blob([new Uint8Array(bytes)], { type: 'image/png' }), 'a.png');
    return fetch(`${service.url}/feeds/api/v1.0/images/`, {
      method: 'POST',
      headers: { Authorization: service.store.token('ann') },
      body: form,
    });
  };
  const uploaded = await upload([0x89, 0x50, 0x4e, 0x47, 13, 10, 26, 10]);
  expect(await uploaded.json()).toMatchObject({
    file: expect.stringMatching(/^http.*\/files\/.+\.png\?expires=\d+$/),
  });
  expect((await upload([1, 2, 3, 4])).status).toBe(400);
});
