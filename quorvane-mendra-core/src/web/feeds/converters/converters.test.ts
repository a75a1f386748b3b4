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

const time = '2024-03-05T10:00:00.000000';
const reaction = (id: string, by: string, more: Partial<FeedReaction> = {}): FeedReaction => ({
  id,
  kind: 'comment',
  activity_id: 'p',
  user_id: by,
  user: { id: by, data: { name: by } },
  data: { object: id, level: 1 },
  created_at: time,
  ...more,
});
const post = (more: Partial<FeedActivity> = {}): FeedActivity => ({
  id: 'p',
  verb: 'post',
  time,
  object: 'Hi',
  actor: { id: 'bea', data: { name: 'bea' } },
  ...more,
});

const nonsense = {
  object: {},
  feedName: [],
  mentionedUsers: [7],
  attachments: { og: 'x' },
} as never;

test.each([
  [{ comment: 2, comment_level2: 3 }, 5, 2],
  [{ comment_level2: 3 }, 3, undefined],
  [{ comment: 0, comment_level2: 3 }, 3, 0],
  [{ comment: 4 }, 4, 4],
])('of %j reactions a post tells %s comments', (reaction_counts, numComments, totalResponses) => {
  expect(convertActivityToThread(post({ reaction_counts }))).toMatchObject({
    numComments,
    totalResponses,
  });
});

test('what blocked members wrote is marked and counted, and keeps its content', () => {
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
  expect(thread.loveUsers?.map(({ userId }) => userId)).toEqual(['ann']);
});

test.each([
  [undefined, 'x', false, 'x'],
  ['y', 'y', true, 'y'],
  ['z', 'z', true, null],
  ['gone', 'x', false, 'x'],
])('a comment opened at reply %s shows %s', (chosen, shown, hasPrevious, nextId) => {
  const replies = ['x', 'y', 'z'].map((id) => reaction(id, 'ann', { parent: 'c' }));
  const comment = reaction('c', 'bea', { latest_children: { comment: replies } });
  const found = processIndividualComment('p', comment, {}, chosen);
  expect(found).toMatchObject({ hasPrevious, nextId, responses: [{ id: shown }] });
  expect(found.groupId).toBeUndefined();
});

test('a reply needs a time', () => {
  const reply = reaction('r', 'ann', { created_at: ' ' });
  expect(() => processSecondLevelComment(null, {}, reply)).toThrow('did not have a timestamp');
});

test.each([
  [{ hexColor: 'NULL', title: 'null', code: 'expert_public' }, null, 'Expert'],
  [{ hexColor: '#AABBCC', title: 'Night owl' }, '#aabbcc', 'Night owl'],
  [{ code: 'admin' }, null, null],
])('the badge of %j', (role, badgeColor, badgeText) => {
  expect(getBadgeInfo(role)).toEqual({ badgeColor, badgeText, showBadge: false });
});

test('counts may come as a text', () => {
  expect(getReactionCounts('None')).toEqual({ love: 0, strong: 0, smile: 0 });
  expect(getReactionCounts("{'love': 2}")).toEqual({ love: 2, strong: 0, smile: 0 });
});

test('a page keeps its order, with nothing where nobody knows what to show', async () => {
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
  ['a comment', { latest_reactions: { comment: [reaction('c', 'ann', { data: nonsense })] } }],
])('a post with nonsense in place of %s is read all the same', (_, more) => {
  const thread = convertActivityToThread(post(more));
  expect(thread).toMatchObject({ id: 'p', userId: 'bea' });
  expect(JSON.stringify(thread)).not.toMatch(/"(content|\w*[nN]ame|title|url|\w*Url)":[{[]/);
});

test('a post is by who sent it, and what can’t be read takes nothing along', async () => {
  jest.spyOn(console, 'error').mockImplementationOnce(() => {});
  const forged = { UserID: 'ann', permissions: { canBeReported: true } };
  const card = { ...post({ actor: { id: 'eve', data: forged } }), type: 'card', title: 'Pay here' };
  const ofTeam = { id: 'dana', data: { permissions: { canBeReported: false } } };
  const page = await convertFeedResponse([card, post({ id: ' ' }), { ...card, actor: ofTeam }], {
    blockedByMe: ['eve'],
  });
  expect(page).toMatchObject([{ type: 'blocked_activity', userId: 'eve' }, null, { type: 'card' }]);
});

test('the post that a notification is about', () => {
  expect(findMainPost({ verb: 'love', object: post() })).toMatchObject({ id: 'p', main: false });
});
