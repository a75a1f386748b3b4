/*
 * Tests that the readers of feed records keep well-formed data and drop or replace the rest. The
 * samples are nested in one another: a feeling in a comment, the comment in a post, and the post
 * in `news`. They serve as input, as the base for randomly damaged records, and as the pattern
 * that `isLike` holds the results against. The last two tests cover forged cards and malformed
 * events.
 */
import { isObject } from '@/resources/mergeDeep';
import type { FeedActivity } from './types';
import { wholeEvent, wholeItems, wholePost, wholeReaction } from './wholeRecords';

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
/**
 * Lists in the samples need at least one element, because `isLike` takes the first as the pattern
 * for the whole list.
 */
const content = {
  feedId: 'tea',
  feedName: 'Tea',
  level: 1,
  mentionedUsers: [{ id: 'ann', name: 'Ann', data: { name: 'Ann' } }],
  attachments: {
    og: { url: 'https://a.org', title: 'A', images: [{ image: '/og.jpg' }], author: { name: 'A' } },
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
/**
 * A post has the content fields at its top level, while a comment has them in `data`.
 */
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
 * With a reaction, `object` is read as a post. Without one it would be read as text, and this
 * object would be lost.
 */
const news = { ...post, reaction: comment, object: post };

test('a whole record stays as it is', () => {
  expect(wholePost(news)).toEqual(news);
  expect(wholeReaction(comment)).toEqual(comment);
});

/** Whether everything in it is of the kind that stands there in the sample. */
function isLike(value: unknown, sample: unknown): boolean {
  if (Array.isArray(value))
    return Array.isArray(sample) && value.every((one) => isLike(one, sample[0]));
  // `typeof null` is 'object', so the type alone would let null pass where the sample has an
  // object.
  if (!isObject(value)) return typeof value === typeof sample && value !== null;
  if (!isObject(sample)) return false;
  // Stands in for names that the sample lacks, such as other kinds of reactions. If damage turns
  // `reaction_counts` into `{ id: {} }`, the reader makes it `{ id: 0 }`, and the 0 is compared
  // with the sample's count for `comment`.
  const [any] = Object.values(sample);
  return Object.entries(value).every(([name, one]) =>
    isLike(one, Object.hasOwn(sample, name) ? sample[name] : any),
  );
}

const nasty: unknown[] = [null, 7, 'text', true, [], [null], {}, [{}], { id: {} }, { name: [] }];

/** The record with something else in some of its places, the same ones at every run. */
function spoilt(record: unknown, random: () => number): unknown {
  const spoil = (value: unknown): unknown => {
    // Applies at each level, so a whole record can be replaced too.
    if (random() < 0.08) return nasty[Math.floor(random() * nasty.length)];
    if (Array.isArray(value)) return value.map(spoil);
    if (!isObject(value)) return value;
    return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, spoil(one)]));
  };
  return spoil(record);
}

test('whatever members write, a field is of its kind or missing', () => {
  let seed = 1;
  // A fixed seed makes a failure repeatable. The first number is 48271 / 2147483647, far below
  // 0.08, and the second is about 0.085, which picks index 0: the first record becomes null.
  const random = () => (seed = (seed * 48271) % 2147483647) / 2147483647;
  const records = Array.from({ length: 3000 }, (_, round) =>
    spoilt(round % 2 ? post : news, random),
  );
  const broken = records.find((record) => {
    // A record that can't be read is dropped, which leaves `item` undefined and doesn't count as
    // broken.
    const [item] = wholeItems<FeedActivity>([record]);
    // Only what tells of a reaction holds a post where others have their text.
    const isAbout = item?.reaction && typeof item.object === 'object';
    const sample = { ...news, activities: [news], object: isAbout ? post : post.object };
    return item && !isLike(item, sample);
  });
  // On failure, this shows the first damaged record that was misread.
  expect(broken).toBeUndefined();
});

test('only the team and the service put something else than posts into a feed', () => {
  const card = { type: 'card', card_type: 'expert', title: 'From the team' };
  const ordinary = { ...author, data: { permissions: { canBeReported: true } } };
  const forged = { ...post, ...card, actor: ordinary, activities: [post], permissions };
  const signed = { ...card, actor: author };
  // Unreadable items would be dropped and shift the others, so the comparison of `kept` and
  // `ofTeam` also proves that the forged card came back as a post.
  const [kept, read, ofTeam] = wholeItems([card, forged, signed]);
  expect([kept, ofTeam]).toEqual([card, signed]);
  expect(Object.keys(read ?? {})).not.toEqual(
    expect.arrayContaining([expect.stringMatching(/type|title|activities|permissions|moderator/)]),
  );
});

test('a change that makes no sense changes nothing', () => {
  expect(wholeEvent(null)).toEqual({ new: [], deleted: [] });
  // Null and `{}` are dropped from their lists, but the 5, which isn't a pair, keeps its place.
  expect(wholeEvent({ new: [null, post], deleted: [{}], deleted_foreign_ids: [5] })).toEqual({
    new: [post],
    deleted: [],
    deleted_foreign_ids: [['', '']],
  });
});
