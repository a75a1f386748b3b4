/*
 * Tests the member actions of feeds and groups through their visible effects: the screens opened
 * and the analytics events sent. Navigation is replaced by mocks that append to one shared list,
 * so a test presses a menu item or calls an action and then compares that list. The list and the
 * recorded events are emptied before each test.
 */
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import type { FeedActivity } from '@/services/feeds/types';
import { feedMemberActions, groupMemberActions } from './memberActions';

/**
 * The names start with `mock` because Jest moves `jest.mock` calls above the imports and lets
 * their factories use only outside variables named this way. "eve" is blocked for the mention test
 * below.
 */
const mockMember = {
  oauthId: 'ann',
  permissions: {},
  blockedUserIds: ['eve'],
  blockedByUserIds: [],
};
const mockOpened: unknown[] = [];
jest.mock('@/services/session/appStore', () => ({
  member: () => mockMember,
  actions: () => ({ setCurrentChatChannel: async () => {} }),
  appStore: () => ({ getState: () => ({ discover: { podcasts: {} } }) }),
}));
// The first element records which function was called, so the tests can tell `goTo` from `push`.
jest.mock('@/services/navigation/goTo', () => ({
  goTo: (name: string, params: object) => mockOpened.push(['navigate', name, params]),
  push: (name: string, params: object) => mockOpened.push(['push', name, params]),
}));

const event = jest.spyOn(QVAnalytics, 'event').mockImplementation();
const onDeleteActivity = jest.fn();
const feed = feedMemberActions({ sortOrder: () => 'popular', onDeleteActivity });

const post: FeedActivity = {
  id: 'p1',
  verb: 'post',
  time: '2026-01-01T00:00:00',
  object: 'Hello',
  feedId: 'tea',
  feedName: 'Tea',
  actor: { id: 'bea', data: { name: 'Bea' } },
};
/**
 * `getAuthor` copies the fields of `data` to the top level and keeps `data` too, so the name
 * appears twice.
 */
const bea = { id: 'bea', name: 'Bea', data: { name: 'Bea' } };
/**
 * The post's `time` has no zone and is read as UTC. Months count from 0 in `Date.UTC`, so this is
 * 1 January.
 */
const postParams = { messageId: 'p1', messageCreatedAt: Date.UTC(2026, 0, 1), message: 'Hello' };

beforeEach(() => {
  // Emptied in place, because the navigation mocks hold on to this same array.
  mockOpened.length = 0;
  event.mockClear();
});
const selectItem = async (entries: { label: string; action: () => void }[], label: string) => {
  // An unknown label presses nothing; the test then fails at its comparison of the opened screens.
  entries.find((entry) => entry.label === label)?.action();
  await new Promise((resolve) => setTimeout(resolve, 60)); // the keyboard closes first
};

/**
 * Passing `onPressReportUser` replaces the default `reportUser`, which changes the report's
 * `channelType` from "group" to "feed". `shouldBlock` stays true, as the menu item sets it.
 */
const getBookmarkSheet = (bookmark: FeedActivity) =>
  feed.getAuthorMenuItems(bookmark, feed.onPressReportUser);
test.each([
  ['the menu', feed.getKebabMenu, 'Report post', { channelType: 'feed' }],
  [
    'the sheet about the author',
    feed.getAuthorMenuItems,
    'Report & Block Member',
    { channelType: 'group', shouldBlock: true },
  ],
  [
    'the sheet about the author of a bookmarked post',
    getBookmarkSheet,
    'Report & Block Member',
    { channelType: 'feed', shouldBlock: true },
  ],
])('a report from %s contains the post and its group', async (_case, entries, label, params) => {
  await selectItem(entries(post), label);
  const channel = { channelId: 'tea', channelName: 'Tea' };
  // `toEqual` ignores undefined properties, so the row for the menu can leave out `shouldBlock`.
  expect(mockOpened).toEqual([
    ['push', 'ReportUserContainer', { userToReport: bea, ...postParams, ...channel, ...params }],
  ]);
  expect(event).toHaveBeenCalledWith('Feed:Click', {
    componentType: 'Post',
    contentType: 'Tea',
    clickType: 'Report Post',
    feedType: 'Registered',
    sortOrder: 'popular',
  });
});

// Without an argument the group is `{}`, so the channel's id and name are undefined even though
// the post has its own `feedId`.
test('in lists of comments, reports contain no group, and profiles are not stacked', async () => {
  await groupMemberActions().reportUser(bea, post);
  await groupMemberActions().viewProfile('bea');
  expect(mockOpened).toEqual([
    ['push', 'ReportUserContainer', { userToReport: bea, ...postParams, channelType: 'group' }],
    ['navigate', 'ProfileContainer', expect.objectContaining({ userId: 'bea' })],
  ]);
  expect(event).not.toHaveBeenCalled();
});

const hidden = { canOthersViewProfile: false };
// A member with a hidden profile can still be reported here: `canBeReported: false` stands on the
// post, while the team check looks at the author. For "dana" it stands in the author's data, and
// both items disappear.
test.each([
  ['another member', post, ['View Profile', 'Block @Bea', 'Report & Block Member']],
  [
    'the member themselves',
    { ...post, actor: { id: 'ann' }, permissions: hidden },
    ['View Profile'],
  ],
  [
    'a member with a hidden profile',
    { ...post, permissions: { ...hidden, canBeReported: false } },
    ['Block @Bea', 'Report & Block Member'],
  ],
  [
    'a team member',
    { ...post, actor: { id: 'dana', data: { permissions: { canBeReported: false } } } },
    ['View Profile'],
  ],
  ['a deleted member', { ...post, actor: { id: 'bea', error: 'ReferenceNotFound' } }, []],
])('menu items about %s', (_case, activity, labels) => {
  expect(feed.getAuthorMenuItems(activity).map(({ label }) => label)).toEqual(labels);
});

// Either id field works. Nothing opens without an id, for a hidden profile, or for "eve", who is
// blocked.
test.each([
  [{ id: 'bea' }, 'bea'],
  [{ userId: 'bea' }, 'bea'],
  [{}, undefined],
  [{ id: 'bea', data: { permissions: hidden } }, undefined],
  [{ id: 'eve' }, undefined],
])('tapping the mention %j opens the profile of %s', (mentioned, userId) => {
  feed.onPressMention(mentioned);
  const opened = mockOpened.map((page) => (page as [string, string, { userId: string }])[2].userId);
  expect(opened).toEqual(userId ? [userId] : []);
});
