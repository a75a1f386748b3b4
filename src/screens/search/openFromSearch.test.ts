/*
 * Checks where openFromSearch leads and what it tracks, using a real store but no real navigation.
 * The mocked goTo and push write each opened page to mockOpened as a pair of name and params, and
 * spies catch the analytics calls. Before each test the member is set to 'ann', whom 'eve' has
 * blocked, and the recorded pages and events are cleared.
 */
import type { FeedActivity } from '@/services/feeds/types';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { toMemberResult } from '@/services/search/hits';
import { setAppStore } from '@/services/session/appStore';
import { bindActions, createAppStore } from '@/store';
import { currentMenu } from '@/components/menus/bottomSheet';
import { openFromSearch } from './openFromSearch';

/**
 * Jest moves jest.mock above the other code and lets its factory use outer variables only if their
 * names start with "mock". The array is read when a page opens, by which time it exists.
 */
const mockOpened: unknown[] = [];
// Both functions record in the same way, so the tests don't tell goTo from push.
jest.mock('@/services/navigation/goTo', () => ({
  goTo: (name: string, params: object) => mockOpened.push([name, params]),
  push: (name: string, params: object) => mockOpened.push([name, params]),
  clearPendingNavigation: () => {},
}));
const event = jest.spyOn(QVAnalytics, 'event').mockImplementation();
const engagement = jest.spyOn(QVAnalytics, 'trackStreamEngagement').mockImplementation();

const { store } = createAppStore();
setAppStore(store);
beforeEach(async () => {
  await bindActions(store.dispatch).setUserProfile({ oauthId: 'ann', blockedByUserIds: ['eve'] });
  // Emptied in place, since the mocked functions keep writing to this same array.
  mockOpened.length = 0;
  event.mockClear();
});
/**
 * Gives actions that continue after the call returns 60 ms of real time to reach the recorder.
 */
const waitForKeyboard = () => new Promise((resolve) => setTimeout(resolve, 60));

/**
 * Its IDs come back in the expected params: 'p1' as messageId, 'tea' as channelId and 'bea' as
 * userId.
 */
const post: FeedActivity = {
  id: 'p1',
  verb: 'post',
  time: '2026-01-01T00:00:00',
  object: 'Hello',
  feedId: 'tea',
  feedName: 'Tea',
  actor: { id: 'bea', data: { name: 'Bea' } },
};

test('opens the thread of a post', async () => {
  openFromSearch.thread(post);
  await waitForKeyboard();
  const group = { feedId: 'tea', feedName: 'Tea', homeOrForum: 'forum' };
  expect(mockOpened).toEqual([
    ['GroupThreadContainer', expect.objectContaining({ ...group, previousScreen: 'Search' })],
  ]);
});

// Each row holds the position in the menu, the tracked action, the page and some of its params. A
// new order of the menu entries means changing the positions here.
test.each([
  [0, 'ViewProfile', 'ProfileContainer', { userId: 'bea' }],
  [1, 'Block', 'BlockUserContainer', { channelType: 'group' }],
  [
    2,
    'BlockAndReport',
    'ReportUserContainer',
    { messageId: 'p1', channelId: 'tea', shouldBlock: true },
  ],
])('item %i in the menu of an author is tracked as %s', async (index, Action, page, params) => {
  openFromSearch.authorSheet(post);
  currentMenu.get()?.onChosen(index);
  await waitForKeyboard();
  // Compares the full list of calls, so a second event would fail the test too.
  expect(event.mock.calls).toEqual([['Groups:Profile:Tapped', { Action }]]);
  expect(mockOpened).toEqual([[page, expect.objectContaining(params)]]);
});

test('shows no menu for an author who has blocked the member', () => {
  openFromSearch.authorSheet({ ...post, actor: { id: 'eve', data: { name: 'Eve' } } });
  expect(currentMenu.get()).toBeNull();
});

test('doesn’t pass the matches of the search to the profile page', () => {
  const match = { value: 'secret', matchLevel: 'full' as const };
  const hit = { objectID: 'bea', id: 'bea', _snippetResult: { aboutMe: match } };
  openFromSearch.member(toMemberResult(hit, store.getState().user.auth));
  expect(mockOpened).toEqual([
    [
      'ProfileContainer',
      expect.objectContaining({
        user: expect.objectContaining({ oauthId: 'bea' }),
        previousComponents: ['COMPONENT_SEARCH'],
      }),
    ],
  ]);
  // objectContaining ignores extra fields, so the serialized params are searched for the marker at
  // any depth.
  expect(JSON.stringify(mockOpened)).not.toContain('secret');
});

test('tracks a page view for articles, but not for podcasts', () => {
  const article = { id: 'a', title: 'Rain', link: '/rain', date: '', time: '' };
  openFromSearch.discoverItem({ ...article, type: 'podcast' }, false);
  // Stands between the two calls to show that the podcast alone sent no event.
  expect(event).not.toHaveBeenCalled();
  openFromSearch.discoverItem(article, false);
  expect(mockOpened).toEqual([
    [
      'PodcastDetailContainer',
      expect.objectContaining({ previousComponent: 'DiscoverMorePodcasts' }),
    ],
    ['DiscoverWebBrowserContainer', { url: '/rain', title: 'Rain', item: article }],
  ]);
  expect(event).toHaveBeenCalledWith(
    'Discover:PageView',
    expect.objectContaining({ from: 'Search', url: '/rain', type: 'article' }),
  );
  expect(engagement).toHaveBeenCalledWith('Discover:PageView', 'article:a');
});
