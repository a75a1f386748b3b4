/*
 * Runs the converters on small handmade posts and reactions and checks the display records that
 * come out. The two builders below supply valid records, and each test overrides just the fields
 * it is about. Most checks use `toMatchObject`, so fields that a test doesn't name may change
 * freely, but arrays must still match in length and order.
 */
import type { FeedActivity, FeedReaction } from '../../../stream';
import { installTestPlatform } from '../../../platform/testPlatform';
import {
  convertActivityToThread,
  convertFeedResponse,
  findMainPost,
  getBadgeInfo,
  getReactionCounts,
  processIndividualComment,
  processSecondLevelComment,
} from '.';

/**
 * Has no time zone, as in the service's records, so the converters read it as UTC.
 */
const time = '2024-03-05T10:00:00.000000';
/**
 * The content equals the id. `fields` replaces whole top-level fields, so passing `data` also
 * drops the default `level`.
 */
const reaction = (
  id: string,
  userId: string,
  fields: Partial<FeedReaction> = {},
): FeedReaction => ({
  id,
  kind: 'comment',
  activity_id: 'p',
  user_id: userId,
  user: { id: userId, data: { name: userId } },
  data: { object: id, level: 1 },
  created_at: time,
  ...fields,
});
const post = (fields: Partial<FeedActivity> = {}): FeedActivity => ({
  id: 'p',
  verb: 'post',
  time,
  object: 'Hi',
  actor: { id: 'bea', data: { name: 'bea' } },
  ...fields,
});

/**
 * The cast to `never` lets these wrong types stand in for a comment's `data`.
 */
const malformedData = {
  object: {},
  feedName: [],
  mentionedUsers: [7],
  attachments: { og: 'x' },
} as never;

// Each row has the input, `numComments` and `totalResponses`. Counts of 2 and 3 give 5 comments,
// but `totalResponses` repeats `comment` alone: undefined if it is missing, 0 if it is 0.
test.each([
  [{ comment: 2, comment_level2: 3 }, 5, 2],
  [{ comment_level2: 3 }, 3, undefined],
  [{ comment: 0, comment_level2: 3 }, 3, 0],
  [{ comment: 4 }, 4, 4],
])(
  'a post with the reaction counts %j has %s comments',
  (reaction_counts, numComments, totalResponses) => {
    expect(convertActivityToThread(post({ reaction_counts }))).toMatchObject({
      numComments,
      totalResponses,
    });
  },
);

// Covers both directions: eve blocked the viewer, and the viewer blocked bea, the post's author.
test('marks and counts what blocked members wrote, but keeps the content', () => {
  const thread = convertActivityToThread(
    post({
      latest_reactions: {
        comment: [reaction('a', 'eve'), reaction('b', 'ann')],
        love: [reaction('l', 'eve'), reaction('m', 'ann'), reaction('n', 'ann')],
      },
    }),
    { blockedMe: ['eve'], blockedByMe: ['bea'] },
  );
  expect(thread).toMatchObject({ type: 'blocked_activity', content: 'Hi', numBlockedResponses: 1 });
  expect(thread.comments.map(({ type }) => type)).toEqual(['blocked_comment', 'comment']);
  // Eve's love is dropped, and ann's two loves become one entry.
  expect(thread.loveUsers?.map(({ userId }) => userId)).toEqual(['ann']);
});

// Replies run from newest to oldest. For y the index is 1, and 1 + 1 < 3 leaves an older reply, so
// `nextId` is y; for z, 2 + 1 < 3 fails and it is null. An unknown id falls back to the first
// reply.
test.each([
  [undefined, 'x', false, 'x'],
  ['y', 'y', true, 'y'],
  ['z', 'z', true, null],
  ['gone', 'x', false, 'x'],
])('a comment opened at the reply %s shows the reply %s', (chosen, shown, hasPrevious, nextId) => {
  const replies = ['x', 'y', 'z'].map((id) => reaction(id, 'ann', { parent: 'c' }));
  const comment = reaction('c', 'bea', { latest_children: { comment: replies } });
  const converted = processIndividualComment('p', comment, {}, chosen);
  expect(converted).toMatchObject({ hasPrevious, nextId, responses: [{ id: shown }] });
  // The post is passed as a bare id, so there is no group to take over.
  expect(converted.groupId).toBeUndefined();
});

test('throws for a reply without a timestamp', () => {
  const reply = reaction('r', 'ann', { created_at: ' ' });
  expect(() => processSecondLevelComment(null, {}, reply)).toThrow('did not have a timestamp');
});

// In the first row both "null" strings count as missing, so the text comes from the code.
test.each([
  [{ hexColor: 'NULL', title: 'null', code: 'expert_public' }, null, 'Expert'],
  [{ hexColor: '#AABBCC', title: 'Night owl' }, '#aabbcc', 'Night owl'],
  [{ code: 'admin' }, null, null],
])('returns the badge of %j', (role, badgeColor, badgeText) => {
  expect(getBadgeInfo(role)).toEqual({ badgeColor, badgeText, showBadge: false });
});

test('parses reaction counts that are a string', () => {
  expect(getReactionCounts('None')).toEqual({ love: 0, strong: 0, smile: 0 });
  expect(getReactionCounts("{'love': 2}")).toEqual({ love: 2, strong: 0, smile: 0 });
});

// Converting articles reads the platform's configuration, so a platform must be installed first.
test('keeps the order of a page, with null for unknown items', async () => {
  installTestPlatform();
  const page = await convertFeedResponse([
    post(),
    { type: 'ad_300x250' },
    { type: 'signup_card' },
    {
      type: 'discover_content_carousel',
      recommended_articles: [{ id: 'a', categoryText: 'Sleep' }],
    },
    { type: 'recommended_members_carousel' },
  ]);
  // The member carousel repeats the page's only article carousel. With one carousel of one
  // article, the random choice and the shuffle can't change the result.
  expect(page).toMatchObject([
    { id: 'p' },
    { type: 'ad_300x250' },
    null,
    { category: 'Sleep' },
    { articles: [{ id: 'a' }] },
  ]);
});

test.each<[string, object]>([
  ['its text', { object: { a: 1 } }],
  ['its group', { feedName: {}, latest_reactions: { comment: [reaction('c', 'ann')] } }],
  ['mentions', { mentionedUsers: {} }],
  ['one mention', { mentionedUsers: [null, { id: 'ann', name: {} }] }],
  ['one picture', { attachments: { imagesWithData: [null, { url: {} }] } }],
  ['its link', { attachments: { og: { title: {}, images: [null], videos: {} } } }],
  ['its author’s name', { actor: { id: 'bea', data: { name: {}, profileImage: {} } } }],
  ['a comment', { latest_reactions: { comment: [reaction('c', 'ann', { data: malformedData })] } }],
])('converts a post with malformed data in place of %s', (_, fields) => {
  const thread = convertActivityToThread(post(fields));
  expect(thread).toMatchObject({ id: 'p', userId: 'bea' });
  // Fields meant for text must not hold an object or array, whichever part was malformed.
  expect(JSON.stringify(thread)).not.toMatch(/"(content|\w*[nN]ame|title|url|\w*Url)":[{[]/);
});

// Eve's card keeps the verb "post", so once its type is ignored it is converted as a post, under
// her own id instead of the forged one. The same card by a team member stays a card.
test('ignores forged authors and types, and converts a page despite an invalid post', async () => {
  jest.spyOn(console, 'error').mockImplementationOnce(() => {});
  const forgedData = { UserID: 'ann', permissions: { canBeReported: true } };
  const card = {
    ...post({ actor: { id: 'eve', data: forgedData } }),
    type: 'card',
    title: 'Pay here',
  };
  const teamMember = { id: 'dana', data: { permissions: { canBeReported: false } } };
  const page = await convertFeedResponse(
    [card, post({ id: ' ' }), { ...card, actor: teamMember }],
    {
      blockedByMe: ['eve'],
    },
  );
  expect(page).toMatchObject([{ type: 'blocked_activity', userId: 'eve' }, null, { type: 'card' }]);
});

test('findMainPost returns the post of a notification', () => {
  expect(findMainPost({ verb: 'love', object: post() })).toMatchObject({ id: 'p', main: false });
});
