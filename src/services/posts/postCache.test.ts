/*
 * Exercises the cache of posts and reactions together with the list filter that depends on it.
 * Local edits, reactions and deletions have to outlast responses that were requested earlier, but
 * not the end of the session. The cache is shared by all tests here, so it is emptied after each
 * one through the callbacks registered with the mocked `onSessionEnd`. A mark from
 * `timestampRequest`, handed to `cachePosts`, tells when the request for a response began.
 */
import type { ActivityGroup, FeedActivity, FeedReaction } from '@/services/feeds/types';
import { onSessionEnd } from '@/services/session/logOut';
import { getVisibleItems, onVisibleItemsChanged } from './visibleItems';
import {
  changeText,
  getCurrentRecord,
  isDeleted,
  applyDeletion,
  applyReaction,
  onPostsChanged,
  cachePosts,
  timestampRequest,
} from './postCache';
import { withoutReaction, withReaction } from './reactions';

/**
 * Jest lets a mock factory use outer variables only if their names begin with `mock`.
 */
const mockMember = {
  oauthId: 'ann',
  blockedUserIds: [] as string[],
  blockedByUserIds: [],
  hiddenUserIds: ['eve'],
};
/**
 * Collects the store's subscribers, so that a test can announce a store change by calling them.
 */
const mockStoreListeners: (() => void)[] = [];
jest.mock('@/services/session/appStore', () => ({
  member: () => mockMember,
  appStore: () => ({
    subscribe(listener: () => void) {
      mockStoreListeners.push(listener);
      return () => {};
    },
  }),
}));
jest.mock('@/services/session/logOut', () => ({ onSessionEnd: jest.fn() }));
const endSession = () => jest.mocked(onSessionEnd).mock.calls.forEach(([end]) => end());
afterEach(endSession);

const post = (id: string, fields: Partial<FeedActivity> = {}): FeedActivity => ({
  id,
  verb: 'post',
  time: '',
  object: 'old',
  ...fields,
});
const reaction = (id: string, fields: Partial<FeedReaction> = {}): FeedReaction => ({
  id,
  kind: 'love',
  activity_id: '1',
  user_id: 'bea',
  created_at: '',
  ...fields,
});
const createLove = (id: string) => reaction(id);
/**
 * `count` may exceed the number of ids, because a post lists only its latest reactions.
 */
const postWithLoves = (count: number, ...ids: string[]) =>
  post('1', { reaction_counts: { love: count }, latest_reactions: { love: ids.map(createLove) } });
const getLoveCount = (record: object) => (record as FeedActivity).reaction_counts?.love ?? 0;

test('keeps changes when an older response arrives, and accepts newer responses', () => {
  cachePosts([post('1', { reaction_counts: { love: 1 } })]);
  const requestedAt = timestampRequest();
  changeText('1', 'new');
  // This request began before the edit, so its text 'old' must lose, while `feedName` is new to
  // the cache and is taken over.
  cachePosts([post('1', { feedName: 'Tea' })], requestedAt);
  expect(getCurrentRecord({ id: '1' })).toMatchObject({ object: 'new', feedName: 'Tea' });
  cachePosts([post('1', { object: 'newest' })]);
  // A response without counts keeps the cached ones.
  expect(getCurrentRecord({ id: '1' })).toMatchObject({
    object: 'newest',
    reaction_counts: { love: 1 },
  });
});

test('ignores responses to requests of the previous session', () => {
  const requestedAt = timestampRequest();
  endSession();
  // The request belongs to the ended session, so nothing is cached. Otherwise the next member
  // could see somebody else's own reactions.
  cachePosts([post('1', { own_reactions: { love: [createLove('a')] } })], requestedAt);
  expect(getCurrentRecord({ id: '1' })).toEqual({ id: '1' });
});

test('applies reactions that arrive while the post is loading', () => {
  const requestedAt = timestampRequest();
  applyReaction(createLove('a'));
  // The response counts 7 and doesn't list reaction a, which arrived after the request began, so
  // the result is 7 + 1 = 8.
  cachePosts([postWithLoves(7, 'b')], requestedAt);
  expect(getLoveCount(getCurrentRecord(post('1')))).toBe(8);
});

test('counts each reaction once, and recognizes the member’s own', () => {
  cachePosts([postWithLoves(1, 'b'), reaction('c', { kind: 'comment' })]);
  const own = reaction('a', { user_id: 'ann' });
  applyReaction(own);
  // The same reaction may be reported twice; the count goes from 1 to 2, not to 3.
  applyReaction(own);
  expect(getCurrentRecord(post('1'))).toMatchObject({
    reaction_counts: { love: 2 },
    own_reactions: { love: [own] },
  });
  // Because of its `parent`, this reaction counts for comment c, in `children_counts`, and not for
  // the post.
  applyReaction(reaction('d', { parent: 'c' }));
  expect(getCurrentRecord({ id: 'c' })).toMatchObject({ children_counts: { love: 1 } });

  // Deleting a again still gives true but lowers the count only once, from 2 to 1. An id that the
  // cache has never met gives false.
  expect([applyDeletion('a'), applyDeletion('a'), applyDeletion('elsewhere')]).toEqual([
    true,
    true,
    false,
  ]);
  applyReaction(own); // a late realtime event
  expect(getCurrentRecord(post('1'))).toMatchObject({
    reaction_counts: { love: 1 },
    own_reactions: { love: [] },
  });
});

test('never shows deleted records again, nor notifications about them', () => {
  const createNotification = (id: string, target: FeedActivity, reaction?: FeedReaction) =>
    ({ ...post(id), verb: 'comment', object: target, reaction }) as FeedActivity;
  const group: ActivityGroup = {
    id: 'g',
    verb: 'comment',
    activities: [
      createNotification('n1', post('1'), reaction('c')),
      createNotification('n2', post('2'), reaction('d')),
    ],
    activity_count: 2,
    actor_count: 1,
    created_at: '',
  };
  // Eve is in `hiddenUserIds`, so her post 3 is missing from the visible items.
  const rows = [post('1'), post('2'), { ...post('3'), actor: { id: 'eve' } }, group];
  expect(getVisibleItems(rows)).toEqual([post('1'), post('2'), group]);
  expect(getVisibleItems(rows)[2]).toBe(group); // the same object, so it doesn't re-render

  const listener = jest.fn();
  onVisibleItemsChanged(listener);
  cachePosts([post('1')]);
  expect(listener).not.toHaveBeenCalled();
  applyDeletion('1');
  expect(listener).toHaveBeenCalledTimes(1);
  cachePosts([post('1')]);
  expect(isDeleted('1')).toBe(true);
  // The group stays but loses n1, which was about the deleted post 1.
  expect(getVisibleItems(rows)).toMatchObject([{ id: '2' }, { activities: [{ id: 'n2' }] }]);

  // Assigning the field notifies nobody, so the collected store listeners are called by hand.
  // `afterEach` doesn't restore the field: bea stays blocked for the tests below.
  mockMember.blockedUserIds = ['bea'];
  mockStoreListeners.forEach((notify) => notify());
  expect(listener).toHaveBeenCalledTimes(2);
});

test('keeps the same objects when a response has no changes', () => {
  const listener = jest.fn();
  cachePosts([postWithLoves(1, 'b')]);
  const before = getCurrentRecord(post('1'));
  onPostsChanged(listener);
  cachePosts([postWithLoves(1, 'b')]);
  // `toBe` compares identity: the second response is a different object with equal content, and
  // the cached record must not be replaced by a copy.
  expect(getCurrentRecord(post('1'))).toBe(before);
  expect(listener).not.toHaveBeenCalled();
});

test('clears the cache when the session ends', () => {
  cachePosts([post('1')]);
  changeText('1', 'new');
  endSession();
  // With the cache empty, the record passed in comes back with its own text 'old', without the
  // earlier edit.
  expect(getCurrentRecord(post('1'))).toEqual(post('1'));
});

test.each([
  ['the first reaction', post('1'), 'a', 1],
  ['another reaction', postWithLoves(7, 'b'), 'a', 8],
  ['a reaction that is already counted', postWithLoves(7, 'b', 'a'), 'a', 7],
])('withReaction with %s', (_, start, id, expected) => {
  // A listed id is already part of the count, so 7 stays 7; an unlisted one makes it 8.
  expect(getLoveCount(withReaction(start, createLove(id), false))).toBe(expected);
});

// With a count of 7 and only b listed, a can be among the six unlisted reactions, so 6 remain.
// With a count of 1, b alone accounts for it, so a can't have been counted and nothing is
// subtracted.
test.each([
  ['a listed reaction', postWithLoves(7, 'a'), 'a', 6],
  ['a reaction that is older than the listed ones', postWithLoves(7, 'b'), 'a', 6],
  ['a reaction that was never counted', postWithLoves(1, 'b'), 'a', 1],
  ['a post without reactions', post('1'), 'a', 0],
])('withoutReaction with %s', (_, start, id, expected) => {
  expect(getLoveCount(withoutReaction(start, 'love', id))).toBe(expected);
});
