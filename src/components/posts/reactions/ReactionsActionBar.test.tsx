/*
 * Runs the action bar against a local feeds service, with a real `FeedStore` and `FeedReactions`,
 * so that taps cause real requests. Toasts and analytics are replaced by spies. The service and
 * the app store are shared by all tests, while each test gets its own post and list. The last two
 * tests call the functions for reaction parameters and event properties directly.
 */
import {
  act,
  fireEvent,
  render,
  screen,
  waitFor,
  waitForElementToBeRemoved,
} from '@testing-library/react-native';
import { setStringAsync } from 'expo-clipboard';
import { Provider } from 'react-redux';
import { QVAlerts } from '@/platform/dialogs/QVAlerts';
import { QVAnalytics } from '@/services/analytics/QVAnalytics';
import { FeedReactions } from '@/services/feeds/state/FeedReactions';
import { FeedStore } from '@/services/feeds/state/FeedStore';
import { startTestFeeds } from '@/services/feeds/testFeeds';
import type { FeedActivity } from '@/services/feeds/types';
import { getCurrentRecord, applyReaction } from '@/services/posts/postCache';
import { useRecord } from '@/services/posts/useRecord';
import { setAppStore } from '@/services/session/appStore';
import { bindActions, createAppStore } from '@/store';
import { getReactionProperties, createReactionParams } from './createReactionParams';
import { ReactionsActionBar, type ReactionsActionBarProps } from './ReactionsActionBar';

jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn(async () => true) }));

let service: Awaited<ReturnType<typeof startTestFeeds>>;
let list: FeedStore;
let reactions: FeedReactions;
let postId: string;
const { store } = createAppStore();
// Code outside of React reads the session from here. The `Provider` below gets the same store, so
// both see the same member.
setAppStore(store);
/**
 * The spies do nothing and return undefined. `clearAllMocks` forgets their calls before each test
 * but keeps them in place.
 */
const toast = jest.spyOn(QVAlerts, 'showToast').mockImplementation();
const event = jest.spyOn(QVAnalytics, 'event').mockImplementation();
jest.spyOn(QVAnalytics, 'trackStreamReaction').mockImplementation();

beforeAll(async () => {
  service = await startTestFeeds('ann', 'bea');
  // Must be the member whose client the list uses: the bar takes the id from the app store, but
  // the requests are sent by the client.
  await bindActions(store.dispatch).setUserProfile({ oauthId: 'bea' });
});
afterAll(() => service.stop());

beforeEach(async () => {
  jest.clearAllMocks();
  // Added before `refresh`, because the list has to contain the post when `Bar` looks it up.
  postId = service.store.addPost({ by: 'ann', group: { id: 'tea', name: 'Tea' }, text: 'Hi' }).id;
  list = new FeedStore({
    client: service.getClient('bea'),
    feedGroup: 'group',
    feedId: 'tea',
    options: { withOwnReactions: true, withReactionCounts: true, withRecentReactions: true },
    onError: () => {},
  });
  reactions = new FeedReactions(list);
  await list.refresh();
});

/**
 * `useRecord` supplies the updated post after a response. The props come last, so a test can
 * replace `onToggleReaction`.
 */
const Bar = (props: Partial<ReactionsActionBarProps>) => {
  const post = useRecord(list.getState().activities[postId] as FeedActivity);
  return (
    <ReactionsActionBar activity={post!} onToggleReaction={reactions.onToggleReaction} {...props} />
  );
};
const renderBar = (props: Partial<ReactionsActionBarProps> = {}) =>
  render(
    <Provider store={store}>
      <Bar {...props} />
    </Provider>,
  );
const button = (name: string) => screen.getByRole('button', { name });
/**
 * Asks the service which reaction requests it received. They aren't narrowed down to the current
 * post.
 */
const getRequests = async (method: string) => {
  const calls = await fetch(`${service.url}/control/calls?path=/feeds/api/v1.0/reaction`);
  return ((await calls.json()) as { method: string }[]).filter((call) => call.method === method);
};

test('counts a like once, after the response, and removes it on the next tap', async () => {
  const getTrackedReactions = () => event.mock.calls.filter(([name]) => name === 'Groups:Reaction');
  renderBar();
  // Holds back the response, so that the second tap happens while the first request is pending.
  await service.injectFault({ path: '/feeds/api/v1.0/reaction', held: true });
  fireEvent.press(button('Like'));
  fireEvent.press(button('Like'));
  await waitFor(async () => expect(await getRequests('POST')).toHaveLength(1));
  expect(button('Like')).toBeBusy();
  // The icon changes at once, but the count waits for the response.
  expect(screen.queryByText('1 like')).toBeNull();
  await service.clearFaults();
  await screen.findByText('1 like');
  expect(button('Like')).toBeSelected();
  const [love] = getCurrentRecord<Partial<FeedActivity>>({ id: postId }).own_reactions?.love ?? [];
  // Applying a reaction that the cache already has must not raise the count to 2.
  act(() => applyReaction(love!)); // the realtime event for the same like
  expect(screen.getByText('1 like')).toBeOnTheScreen();
  // The post is at level 0 and a reaction to it one below, hence level 1.
  expect(getTrackedReactions()).toEqual([
    [
      'Groups:Reaction',
      { Type: 'Tea', Level: 1, LiveStatus: false, StreamActivityID: postId, Reaction: 'Love' },
    ],
  ]);

  // A tap is ignored while the button is busy, and the count can appear before that ends.
  await waitFor(() => expect(button('Like')).not.toBeBusy());
  fireEvent.press(button('Like'));
  await waitForElementToBeRemoved(() => screen.queryByText('1 like'));
  // Still one POST: the second tap was dropped, and the third sent a DELETE. Removing a like isn't
  // tracked either, so there is still one event.
  expect(await getRequests('POST')).toHaveLength(1);
  expect(await getRequests('DELETE')).toHaveLength(1);
  expect(getTrackedReactions()).toHaveLength(1);
});

test('shows no confirmation if a bookmark fails', async () => {
  const onPressPostReaction = jest.fn();
  renderBar({ onPressPostReaction });
  await service.injectFault({ path: '/feeds/api/v1.0/reaction', status: 500 });
  fireEvent.press(button('Bookmark'));
  await waitFor(() => expect(button('Bookmark')).not.toBeBusy());
  expect(button('Bookmark')).not.toBeSelected();
  // After a failure there is no toast, no event and no callback.
  expect([toast, event, onPressPostReaction].map(({ mock }) => mock.calls)).toEqual([[], [], []]);

  // This succeeds without `clearFaults`, so the fault applied to one request only.
  fireEvent.press(button('Bookmark'));
  await waitFor(() => expect(toast).toHaveBeenCalledWith('Post added to your bookmarks'));
  await waitFor(() => expect(button('Bookmark')).not.toBeBusy());
  fireEvent.press(button('Bookmark'));
  await waitFor(() => expect(toast).toHaveBeenCalledWith('Post removed from your bookmarks'));
  // The callback gets the same kind for adding and removing, and no call for the failed attempt.
  expect(onPressPostReaction.mock.calls).toEqual([['bookmarkPost'], ['bookmarkPost']]);
});

test('members who may not post can reply and share, but not react', async () => {
  const onPressReply = jest.fn();
  const onToggleReaction = jest.fn();
  renderBar({ userCanPostPermission: false, onToggleReaction, onPressReply });
  fireEvent.press(button('Like'));
  expect(toast).toHaveBeenCalledWith('Disabled for Quorvane users');
  expect(onToggleReaction).not.toHaveBeenCalled();

  fireEvent.press(button('Reply'));
  const post = list.getState().activities[postId];
  // The text is undefined because the target is a post; only comments pass theirs.
  expect(onPressReply.mock.calls).toEqual([
    [expect.objectContaining({ id: 'ann' }), post, undefined],
  ]);
  fireEvent.press(button('Share'));
  // Checks the last call, since the refused like has already shown a toast.
  await waitFor(() => expect(toast).toHaveBeenLastCalledWith('Link copied to clipboard'));
  expect(jest.mocked(setStringAsync).mock.lastCall?.[0]).toMatch(
    new RegExp(`/thread/\\?id=${postId}&utm_medium=share$`),
  );
});

const comment = {
  kind: 'comment',
  activity_id: 'p1',
  created_at: '',
  user_id: 'ann',
  user: { id: 'ann' },
};
const post = { id: 'p1', verb: 'post', time: '', actor: { id: 'ann' } };
const allReactions = 'activity_reactions:all-reactions';

// Each row has the target, the kind, the reacting member, the expected data and, if the author is
// notified, their feed. Own posts and bookmarks notify nobody. The level is one more than the
// target's, so 2 becomes 3, and stays empty if the target has none. The reply also has the id
// "p1", so the first target feed is the same in all rows.
test.each([
  ['another member’s post', { ...post, level: 0 }, 'love', 'bea', { level: 1 }, 'notification:ann'],
  ['the member’s own post', { ...post, level: 0 }, 'love', 'ann', { level: 1 }],
  ['a bookmarked post', { ...post, level: 0 }, 'bookmarkPost', 'bea', { level: 1 }],
  ['a post without a level', post, 'love', 'ann', { level: '' }],
  [
    'a reply',
    { ...comment, id: 'p1', parent: 'c1', data: { level: 2 } },
    'love',
    'bea',
    { level: 3, grandParent: 'c1' },
    'notification:ann',
  ],
] as const)(
  'data and target feeds of a reaction to %s',
  (_case, target, kind, member, data, ...notificationFeeds) => {
    expect(createReactionParams(target, kind, member)).toEqual({
      data,
      options: { targetFeeds: ['activity_reactions:p1', allReactions, ...notificationFeeds] },
    });
  },
);

// The level is 1 + 1 = 2 and the group name comes from the comment, but the live status can only
// come from the post, as the comment has none.
test('tracks a reaction to a comment under the id of its post', () => {
  const reply = { ...comment, id: 'c2', data: { level: 1, feedName: 'Tea' } };
  expect(getReactionProperties(reply, { ...post, level: 0, is_pinned_live: true })).toEqual({
    Type: 'Tea',
    Level: 2,
    LiveStatus: true,
    StreamActivityID: 'p1',
  });
});
