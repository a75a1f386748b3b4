/*
 * Exercises the post cache through its exported functions, along with the visibility filter and
 * the reaction arithmetic that work beside it. The cache lives in module state shared by the
 * tests, so the session-end callbacks run after each one to empty it. Order matters within a test:
 * its logical clock decides whether an answer or a change is newer.
 */
import type { ActivityGroup, FeedActivity, FeedReaction } from '@/services/feeds/types';
import { onSessionEnd } from '@/services/session/logOut';
import { inSight, onSightChanged } from './inSight';
import {
  changeText,
  currentRecord,
  isGone,
  noteDeletion,
  noteReaction,
  onPostsChanged,
  takeInPosts,
  timeOfAsking,
} from './posts';
import { withoutReaction, withReaction } from './reactions';

/**
 * Jest hoists `jest.mock` above this declaration, and its factories may only refer to outer
 * variables whose names start with `mock`.
 */
const mockMember = {
  oauthId: 'ann',
  blockedUserIds: [] as string[],
  blockedByUserIds: [],
  hiddenUserIds: ['eve'],
};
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
/**
 * Modules register their callbacks once, on import, so clearing this mock's calls would leave
 * nothing to run here.
 */
const endSession = () => jest.mocked(onSessionEnd).mock.calls.forEach(([end]) => end());
afterEach(endSession);

/**
 * Returns a new object per call, which matters because `takeInPosts` ignores an object that it has
 * already taken in.
 */
const post = (id: string, more: Partial<FeedActivity> = {}): FeedActivity => ({
  id,
  verb: 'post',
  time: '',
  object: 'old',
  ...more,
});
const reaction = (id: string, more: Partial<FeedReaction> = {}): FeedReaction => ({
  id,
  kind: 'love',
  activity_id: '1',
  user_id: 'bea',
  created_at: '',
  ...more,
});
const love = (id: string) => reaction(id);
/**
 * `count` may exceed the ids given, like a page that lists only some of the reactions it counts.
 */
const loved = (count: number, ...ids: string[]) =>
  post('1', { reaction_counts: { love: count }, latest_reactions: { love: ids.map(love) } });
const loves = (record: object) => (record as FeedActivity).reaction_counts?.love ?? 0;

test('an answer that was asked for before a change doesn’t undo it, one asked for later counts', () => {
  takeInPosts([post('1', { reaction_counts: { love: 1 } })]);
  const early = timeOfAsking();
  changeText('1', 'new');
  // Asked at 2, changed at 3: the cached 'new' wins over 'old', and only `feedName` is added.
  takeInPosts([post('1', { feedName: 'Tea' })], early);
  expect(currentRecord({ id: '1' })).toMatchObject({ object: 'new', feedName: 'Tea' });
  takeInPosts([post('1', { object: 'newest' })]);
  // A list that didn't ask for counts says nothing about them.
  expect(currentRecord({ id: '1' })).toMatchObject({
    object: 'newest',
    reaction_counts: { love: 1 },
  });
});

test('an answer to the member before tells the next one nothing', () => {
  const asked = timeOfAsking();
  endSession();
  // `endSession` moved `began` past `asked`, so the answer is dropped and `currentRecord` hands
  // back its argument.
  takeInPosts([post('1', { own_reactions: { love: [love('a')] } })], asked);
  expect(currentRecord({ id: '1' })).toEqual({ id: '1' });
});

test('what is told of a post that is still on its way isn’t lost', () => {
  const asked = timeOfAsking();
  // Post 1 isn't known yet, so this waits in `early` and is replayed on the answer: 7 + 1 = 8.
  noteReaction(love('a'));
  takeInPosts([loved(7, 'b')], asked);
  expect(loves(currentRecord(post('1')))).toBe(8);
});

test('each reaction counts once, and a heart is the member’s own everywhere', () => {
  takeInPosts([loved(1, 'b'), reaction('c', { kind: 'comment' })]);
  const own = reaction('a', { user_id: 'ann' });
  noteReaction(own);
  noteReaction(own);
  expect(currentRecord(post('1'))).toMatchObject({
    reaction_counts: { love: 2 },
    own_reactions: { love: [own] },
  });
  // `parent` takes precedence over `activity_id`, so this counts on comment 'c' and not on post 1.
  noteReaction(reaction('d', { parent: 'c' }));
  expect(currentRecord({ id: 'c' })).toMatchObject({ children_counts: { love: 1 } });

  // The first is found in post 1's lists, the second is already gone, and the third has no known
  // place.
  expect([noteDeletion('a'), noteDeletion('a'), noteDeletion('elsewhere')]).toEqual([
    true,
    true,
    false,
  ]);
  noteReaction(own); // told late
  expect(currentRecord(post('1'))).toMatchObject({
    reaction_counts: { love: 1 },
    own_reactions: { love: [] },
  });
});

test('what is deleted never comes back, and takes along what told of it', () => {
  const news = (id: string, about: FeedActivity, said?: FeedReaction) =>
    ({ ...post(id), verb: 'comment', object: about, reaction: said }) as FeedActivity;
  const group: ActivityGroup = {
    id: 'g',
    verb: 'comment',
    activities: [news('n1', post('1'), reaction('c')), news('n2', post('2'), reaction('d'))],
    activity_count: 2,
    actor_count: 1,
    created_at: '',
  };
  const rows = [post('1'), post('2'), { ...post('3'), actor: { id: 'eve' } }, group];
  expect(inSight(rows)).toEqual([post('1'), post('2'), group]);
  // Identity, not just equality: a group that loses nothing must stay the same object.
  expect(inSight(rows)[2]).toBe(group); // it isn't drawn again

  const listener = jest.fn();
  onSightChanged(listener);
  takeInPosts([post('1')]);
  expect(listener).not.toHaveBeenCalled();
  noteDeletion('1');
  expect(listener).toHaveBeenCalledTimes(1);
  // A new object, so it is the deleted id that keeps it out.
  takeInPosts([post('1')]);
  expect(isGone('1')).toBe(true);
  // 'n1' goes because the post it tells of was deleted, while the group stays for 'n2'.
  expect(inSight(rows)).toMatchObject([{ id: '2' }, { activities: [{ id: 'n2' }] }]);

  mockMember.blockedUserIds = ['bea'];
  mockStoreListeners.forEach((tell) => tell());
  expect(listener).toHaveBeenCalledTimes(2);
});

test('a list that is read again says the same with the same records', () => {
  const listener = jest.fn();
  takeInPosts([loved(1, 'b')]);
  const before = currentRecord(post('1'));
  onPostsChanged(listener);
  // Equal content in new objects must merge into the former record itself, otherwise listeners
  // would be called.
  takeInPosts([loved(1, 'b')]);
  expect(currentRecord(post('1'))).toBe(before);
  expect(listener).not.toHaveBeenCalled();
});

test('nothing of it outlasts the session', () => {
  takeInPosts([post('1')]);
  changeText('1', 'new');
  endSession();
  expect(currentRecord(post('1'))).toEqual(post('1'));
});

test.each([
  ['the first one', post('1'), 'a', 1],
  ['another one', loved(7, 'b'), 'a', 8],
  ['one that the page counted already', loved(7, 'b', 'a'), 'a', 7],
])('adding a love: %s', (_, start, id, expected) => {
  expect(loves(withReaction(start, love(id), false))).toBe(expected);
});

// With 7 counted and one listed, 'a' may be among the unlisted six, so the count drops. With 1
// counted and 'b' listed, nothing is unlisted, so 'a' was never counted.
test.each([
  ['one that is known', loved(7, 'a'), 'a', 6],
  ['one that is older than those known', loved(7, 'b'), 'a', 6],
  ['one that was never counted', loved(1, 'b'), 'a', 1],
  ['one of a post without any', post('1'), 'a', 0],
])('taking a love away: %s', (_, start, id, expected) => {
  expect(loves(withoutReaction(start, 'love', id))).toBe(expected);
});
