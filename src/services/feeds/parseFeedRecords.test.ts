/*
 * Tests the parsers for feed records with fixtures that are nested in each other: a feeling in a
 * comment, the comment in a post, and both in a news activity. Valid records have to come back
 * equal, and randomly corrupted ones without any field of a wrong type. Further tests cover cards
 * that members forge and realtime events with invalid parts.
 */
import { isObject } from '@/resources/mergeDeep';
import type { FeedActivity } from './types';
import { parseFeedEvent, parseFeedItems, parsePost, parseReaction } from './parseFeedRecords';

const permissions = {
  canBeReported: false,
  canOthersViewProfile: true,
  roleName: 'guide',
  role: { code: 'guide', showBadge: true, badgeImageUrl: '/b', hexColor: '#fff', title: 'Guide' },
};
const author = {
  id: 'bea',
  data: { UserID: 'bea', name: 'Bea', profileImage: '/bea.jpg', permissions, disabled: false },
};
const content = {
  feedId: 'tea',
  feedName: 'Tea',
  level: 1,
  mentionedUsers: [{ id: 'ann', name: 'Ann', data: { name: 'Ann' } }],
  attachments: {
    og: {
      url: 'https://a.org',
      title: 'A',
      images: [{ image: '/og.jpg' }],
      author: { name: 'A' },
      openExternalLink: true,
    },
    images: ['/a.jpg'],
    imagesWithData: [{ url: '/a.jpg', width: 4, height: 3 }],
  },
};
const feeling = {
  id: 'f1',
  kind: 'love',
  activity_id: 'p1',
  parent: 'c1',
  user_id: 'bea',
  created_at: '2026-01-01T00:00:00',
};
const comment = {
  id: 'c1',
  kind: 'comment',
  activity_id: 'p1',
  parent: '',
  user_id: 'bea',
  user: author,
  data: { ...content, object: 'Hello', text: 'Hello', grandParent: 'c0' },
  created_at: '2026-01-01T00:00:00',
  children_counts: { love: 1 },
  latest_children: { love: [feeling] },
};
const post = {
  id: 'p1',
  actor: author,
  foreign_id: 'x',
  verb: 'post',
  time: '2026-01-01T00:00:00',
  object: 'Good morning',
  ...content,
  is_moderator_post: true,
  is_pinned: false,
  reaction_counts: { comment: 1 },
  own_reactions: { love: [feeling] },
  latest_reactions: { comment: [comment] },
  latest_reactions_extra: { comment: { next: '' } },
};
/**
 * An activity about a reaction: here `object` is a whole post, while in `post` it is a string.
 */
const news = { ...post, reaction: comment, object: post };

test('keeps valid records unchanged', () => {
  expect(parsePost(news)).toEqual(news);
  expect(parseReaction(comment)).toEqual(comment);
});

/** Whether all values have the same types as in the sample. */
function hasTypesOf(value: unknown, sample: unknown): boolean {
  // Every item is compared with the sample's first one, so a single representative item per array
  // is enough.
  if (Array.isArray(value))
    return Array.isArray(sample) && value.every((item) => hasTypesOf(item, sample[0]));
  // `typeof null` is 'object' too, so null needs its own check to fail against an object in the
  // sample.
  if (!isObject(value)) return typeof value === typeof sample && value !== null;
  if (!isObject(sample)) return false;
  // Stands in for names that the sample lacks, as in maps by reaction kind: `reaction_counts` only
  // has `comment: 1`, so a count under another name must be a number too.
  const [firstField] = Object.values(sample);
  return Object.entries(value).every(([name, field]) =>
    hasTypesOf(field, Object.hasOwn(sample, name) ? sample[name] : firstField),
  );
}

/**
 * Not each of these is wrong everywhere: 'text' fits a string field, for example.
 */
const invalidValues: unknown[] = [
  null,
  7,
  'text',
  true,
  [],
  [null],
  {},
  [{}],
  { id: {} },
  { name: [] },
];

/** Replaces some values by invalid ones, at pseudorandom places. */
function corrupt(record: unknown, random: () => number): unknown {
  const corruptValue = (value: unknown): unknown => {
    // The first random number decides whether to replace the value, the second one by what. This
    // comes before descending, so whole objects and even the record itself can be replaced.
    if (random() < 0.08) return invalidValues[Math.floor(random() * invalidValues.length)];
    if (Array.isArray(value)) return value.map(corruptValue);
    if (!isObject(value)) return value;
    return Object.fromEntries(
      Object.entries(value).map(([name, field]) => [name, corruptValue(field)]),
    );
  };
  return corruptValue(record);
}

test('drops fields with a wrong type', () => {
  let seed = 1;
  // The fixed seed makes each run corrupt the same places. The first two results are about 0.00002
  // and 0.085, so the first record as a whole becomes `invalidValues[0]`, null.
  const random = () => (seed = (seed * 48271) % 2147483647) / 2147483647;
  const records = Array.from({ length: 3000 }, (_, round) =>
    corrupt(round % 2 ? post : news, random),
  );
  const invalidRecord = records.find((record) => {
    const [item] = parseFeedItems<FeedActivity>([record]);
    // In activities about a reaction, `object` is the post. In posts, it is their text.
    const isAboutReaction = item?.reaction && typeof item.object === 'object';
    const sample = { ...news, activities: [news], object: isAboutReaction ? post : post.object };
    // A record that the parser rejects entirely yields no item, which is fine here.
    return item && !hasTypesOf(item, sample);
  });
  expect(invalidRecord).toBeUndefined();
});

test('accepts cards only from the team and from the service', () => {
  const card = { type: 'card', card_type: 'expert', title: 'From the team' };
  // Unlike `author`, this member has `canBeReported: true`, and the forged card must lose its card
  // fields.
  const member = { ...author, data: { permissions: { canBeReported: true } } };
  const forged = { ...post, ...card, actor: member, activities: [post], permissions };
  const teamCard = { ...card, actor: author };
  const [parsedCard, parsedForgery, parsedTeamCard] = parseFeedItems([card, forged, teamCard]);
  expect([parsedCard, parsedTeamCard]).toEqual([card, teamCard]);
  // No remaining key may contain one of these words, so `type` covers `card_type` as well, and
  // `moderator` covers the `is_moderator_post` that comes from `post`.
  expect(Object.keys(parsedForgery ?? {})).not.toEqual(
    expect.arrayContaining([expect.stringMatching(/type|title|activities|permissions|moderator/)]),
  );
});

test('ignores invalid parts of a realtime event', () => {
  expect(parseFeedEvent(null)).toEqual({ new: [], deleted: [] });
  // Invalid entries of `new` and `deleted` are dropped, but one in `deleted_foreign_ids` becomes a
  // pair of empty strings.
  expect(parseFeedEvent({ new: [null, post], deleted: [{}], deleted_foreign_ids: [5] })).toEqual({
    new: [post],
    deleted: [],
    deleted_foreign_ids: [['', '']],
  });
});
