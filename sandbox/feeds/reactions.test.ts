/*
 * Tests how reactions are stored, nested, counted, paged and deleted, on one post by ann that is
 * created anew for each test. Some reactions go through the SDK client, which covers the rules for
 * members; others go straight into the store, which is shorter when only the result matters. The
 * results are read back through the client or from the store's state, and the store's records of
 * deleted items are checked as well.
 */
import { startFeeds } from './startFeeds';

let service: Awaited<ReturnType<typeof startFeeds>>;
let post: string;
beforeEach(async () => {
  service = await startFeeds('ann', 'bea', 'cleo');
  post = service.store.addPost({ by: 'ann', group: { id: 'tea', name: 'Tea' }, text: 'Hello' }).id;
});
afterEach(() => service.stop());

const all = 'activity_reactions:all-reactions';
/**
 * Without these flags the request doesn't ask for reactions, and the assertions on counts and own
 * reactions would have nothing to rely on.
 */
const flags = {
  withOwnReactions: true,
  withOwnChildren: true,
  withRecentReactions: true,
  withReactionCounts: true,
};

/** Returns the post as a member reads it. */
async function readPost(member: string) {
  const { results } = await service.connectAs(member).getActivities({ ids: [post], ...flags });
  return results[0];
}

test('nests reactions three levels deep, with counts and the viewer’s own reactions at each', async () => {
  const { reactions } = service.connectAs('bea');
  // `level` is only data that clients send along. The server finds the depth by following the
  // parents.
  const comment = await reactions.add('comment', post, { object: 'Hi', level: 1 });
  const reply = await reactions.addChild('comment', comment, { object: 'You too', level: 2 });
  const love = await reactions.addChild('love', reply, { level: 3 });
  // This would be the fourth level: the new reaction, then `love`, `reply` and `comment` above it.
  // At most three are accepted.
  await expect(reactions.addChild('love', love, {})).rejects.toMatchObject({
    response: { status: 400 },
  });
  await service.connectAs('cleo').reactions.add('love', post);

  // The counts of the post cover only reactions placed directly on it: bea's comment and cleo's
  // love. Bea's own love is on the reply and counts there.
  expect(await readPost('bea')).toMatchObject({
    reaction_counts: { comment: 1, love: 1 },
    own_reactions: { comment: [{ id: comment.id }] },
    latest_reactions: {
      love: [{ user: { id: 'cleo' } }],
      comment: [
        {
          id: comment.id,
          parent: '',
          children_counts: { comment: 1 },
          latest_children: {
            comment: [
              {
                id: reply.id,
                parent: comment.id,
                activity_id: post,
                children_counts: { love: 1 },
                own_children: { love: [{ id: love.id }] },
              },
            ],
          },
        },
      ],
    },
  });
  expect(await readPost('cleo')).toMatchObject({
    own_reactions: { love: [{ user_id: 'cleo' }] },
    latest_reactions: { comment: [{ own_children: {} }] },
  });
});

test('includes the newest five comments in the post and pages through all of them', async () => {
  const { store } = service;
  // Each text equals the index of its id, so pages can be written as digits, the oldest comment
  // being 0.
  const ids = ['0', '1', '2', '3', '4', '5', '6'].map(
    (text) => store.addComment({ post }, { by: 'bea', text }).id,
  );
  // Of the seven comments, `slice(2)` leaves 2 to 6, and reversing puts the newest first. The
  // array must match in length, so a sixth comment would fail the test.
  expect(await readPost('ann')).toMatchObject({
    latest_reactions: {
      comment: ids
        .slice(2)
        .map((id) => ({ id }))
        .toReversed(),
    },
  });

  const { reactions } = service.connectAs('ann');
  const readPage = async (bounds: object, kind?: string) => {
    const { results, next } = await reactions.filter({
      activity_id: post,
      limit: 3,
      ...(kind && { kind }),
      ...bounds,
    });
    const nextParams = new URL(next || '/', service.url).searchParams;
    // Translates ids back to digits; a missing bound becomes an empty string and marks the last
    // page.
    const indexOf = (id: string | null) => (id === null ? '' : String(ids.indexOf(id)));
    return [
      results.map(({ id }) => indexOf(id)).join(''),
      indexOf(nextParams.get('id_lt') ?? nextParams.get('id_gt')),
    ];
  };
  // The newest three are 6, 5 and 4, and the next page lies below 4.
  expect(await readPage({}, 'comment')).toEqual(['654', '4']);
  expect(await readPage({ id_lt: ids[4] })).toEqual(['321', '1']);
  expect(await readPage({ id_lt: ids[1] }, 'comment')).toEqual(['0', '']);
  // Paging up lists reactions oldest first, unlike activities, which stay newest first in both
  // directions. The next page then lies above 4.
  expect(await readPage({ id_gte: ids[2] }, 'comment')).toEqual(['234', '4']);
  expect(await readPage({ id_gt: ids[4] }, 'comment')).toEqual(['56', '']);
  // The time of a deleted reaction stays on record, so its id still works as a bound, and the page
  // starts with 3.
  store.deleteReaction(ids[2] ?? '');
  expect(await readPage({ id_gte: ids[2] }, 'comment')).toEqual(['345', '5']);
});

test('includes only the ten newest reactions to a comment, of all kinds together', async () => {
  const { store } = service;
  const comment = store.addComment({ post }, { by: 'bea', text: 'Hi' }).id;
  for (const text of ['1', '2']) store.addComment({ comment }, { by: 'ann', text });
  // Two replies and nine loves make eleven reactions. The limit of ten drops the oldest, reply 1,
  // while the counts still include everything.
  for (let i = 0; i < 9; i++) store.addEmojiReaction('love', `member${i}`, { comment });
  const readComment = () => service.connectAs('ann').reactions.get(comment);
  expect(await readComment()).toMatchObject({
    children_counts: { comment: 2, love: 9 },
    latest_children: { comment: [{ data: { object: '2' } }], love: { length: 9 } },
  });
  // A twelfth reaction pushes out reply 2 as well. One smile and nine loves remain, and the kind
  // `comment` disappears from the result.
  store.addEmojiReaction('smile', 'cleo', { comment });
  expect((await readComment()).latest_children).toEqual({
    smile: [expect.objectContaining({ user_id: 'cleo' })],
    love: expect.objectContaining({ length: 9 }),
  });
});

test('adds a reaction to its target feeds until it is deleted', async () => {
  const bea = service.connectAs('bea');
  // With `targetFeeds`, the reaction also creates an activity that announces it in that feed.
  const love = await bea.reactions.add('love', post, { level: 1 }, { targetFeeds: [all] });
  // Read before the deletion, which takes the id out of the feed.
  const activityId = service.store.state.feeds[all]?.[0] ?? '';
  const feed = bea.feed('activity_reactions', 'all-reactions');
  expect((await feed.get()).results).toMatchObject([
    {
      verb: 'love',
      activities: [
        {
          foreign_id: `reaction:${love.id}`,
          actor: { id: 'bea' },
          object: { id: post, object: 'Hello', feedId: 'tea' },
          reaction: { id: love.id, user: { id: 'bea' }, parent: '', data: { level: 1 } },
        },
      ],
    },
  ]);
  await bea.reactions.delete(love.id);
  expect((await feed.get()).results).toEqual([]);
  // The kind stays with an empty list after its last reaction is deleted, so the count is 0 and
  // not absent.
  expect(await readPost('bea')).toMatchObject({ reaction_counts: { love: 0 } });
  // What remains of the deleted activity is enough to tell which post and reaction it was about.
  // The ids come without the type prefix that references carry.
  expect(service.store.getDetails(activityId)).toEqual({ verb: 'love', post, reaction: love.id });
});

test('deletes the replies of a deleted comment and updates the counts of the post', async () => {
  const { store } = service;
  const comment = store.addComment({ post }, { by: 'bea', text: 'One' });
  const otherComment = store.addComment({ post }, { by: 'bea', text: 'Two' });
  // Each reply is stored on its comment and again on the post as `comment_level2`. A copy is found
  // by author and data, so identical words check that two different copies go when the first
  // comment is deleted: 3 - 2 = 1.
  for (const on of [comment, comment, otherComment]) {
    store.addComment({ comment: on.id }, { by: 'cleo', text: 'Same words' });
  }
  expect(store.countReactions(post)).toEqual({ comment: 2, comment_level2: 3 });
  store.deleteReaction(comment.id);
  expect(store.countReactions(post)).toEqual({ comment: 1, comment_level2: 1 });
  expect(store.countReactions(otherComment.id)).toEqual({ comment: 1 });
  // Takes the remaining comment, its reply and the copy along, so nothing is left in either map.
  store.deleteActivity(post);
  expect([store.state.reactions, store.state.activities]).toEqual([{}, {}]);
});

test('rejects used ids, invalid data, missing targets and changes to reactions of others', async () => {
  const { reactions } = service.connectAs('bea');
  const { id } = await reactions.add('love', post, {}, { id: 'once' });
  // A string where an object is required; the cast only gets it past the type check.
  const text = 'text' as unknown as Record<string, unknown>;
  const getStatus = (request: Promise<unknown>) =>
    request.then(
      () => 200,
      (error: { response?: { status?: number } }) => error.response?.status,
    );
  // The requests run in order, and the order matters: ann's attempts need the reaction to exist,
  // and the second deletion gives 404 only because the first one succeeded.
  expect([
    await getStatus(reactions.add('love', post, {}, { id })),
    await getStatus(reactions.add('love', post, text)),
    await getStatus(reactions.add('love', post, {}, { userId: 'ann' })),
    await getStatus(reactions.add('love', 'nowhere')),
    await getStatus(service.connectAs('ann').reactions.delete(id)),
    await getStatus(service.connectAs('ann').reactions.update(id, {})),
    await getStatus(reactions.delete(id)),
    await getStatus(reactions.delete(id)),
  ]).toEqual([409, 400, 400, 400, 403, 403, 200, 404]);
});
