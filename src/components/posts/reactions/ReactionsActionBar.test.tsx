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
import { currentRecord, noteReaction } from '@/services/posts/posts';
import { useRecord } from '@/services/posts/useRecord';
import { setAppStore } from '@/services/session/appStore';
import { bindActions, createAppStore } from '@/store';
import { reactionProperties, reactionTo } from './reactionTo';
import { ReactionsActionBar, type ReactionsActionBarProps } from './ReactionsActionBar';

jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn(async () => true) }));

let service: Awaited<ReturnType<typeof startTestFeeds>>;
let list: FeedStore;
let reactions: FeedReactions;
let postId: string;
const { store } = createAppStore();
setAppStore(store);
const toast = jest.spyOn(QVAlerts, 'showToast').mockImplementation();
const event = jest.spyOn(QVAnalytics, 'event').mockImplementation();
jest.spyOn(QVAnalytics, 'trackStreamReaction').mockImplementation();

beforeAll(async () => {
  service = await startTestFeeds('ann', 'bea');
  await bindActions(store.dispatch).setUserProfile({ oauthId: 'bea' });
});
afterAll(() => service.stop());

beforeEach(async () => {
  jest.clearAllMocks();
  postId = service.store.addPost({ by: 'ann', group: { id: 'tea', name: 'Tea' }, text: 'Hi' }).id;
  list = new FeedStore({
    client: service.clientOf('bea'),
    feedGroup: 'group',
    feedId: 'tea',
    options: { withOwnReactions: true, withReactionCounts: true, withRecentReactions: true },
    onError: () => {},
  });
  reactions = new FeedReactions(list);
  await list.refresh();
});

const Bar = (props: Partial<ReactionsActionBarProps>) => {
  const post = useRecord(list.getState().activities[postId] as FeedActivity);
  return (
    <ReactionsActionBar activity={post!} onToggleReaction={reactions.onToggleReaction} {...props} />
  );
};
const show = (props: Partial<ReactionsActionBarProps> = {}) =>
  render(
    <Provider store={store}>
      <Bar {...props} />
    </Provider>,
  );
const button = (name: string) => screen.getByRole('button', { name });
const sent = async (method: string) => {
  const calls = await fetch(`${service.url}/control/calls?path=/feeds/api/v1.0/reaction`);
  return ((await calls.json()) as { method: string }[]).filter((call) => call.method === method);
};

test('a like counts when the service has answered, once, and a second press takes it back', async () => {
  const told = () => event.mock.calls.filter(([name]) => name === 'Groups:Reaction');
  show();
  await service.order({ path: '/feeds/api/v1.0/reaction', held: true });
  fireEvent.press(button('Like'));
  fireEvent.press(button('Like'));
  await waitFor(async () => expect(await sent('POST')).toHaveLength(1));
  expect(button('Like')).toBeBusy();
  expect(screen.queryByText('1 like')).toBeNull();
  await service.release();
  await screen.findByText('1 like');
  expect(button('Like')).toBeSelected();
  const [love] = currentRecord<Partial<FeedActivity>>({ id: postId }).own_reactions?.love ?? [];
  act(() => noteReaction(love!)); // the echo of the realtime channel
  expect(screen.getByText('1 like')).toBeOnTheScreen();
  expect(told()).toEqual([
    [
      'Groups:Reaction',
      { Type: 'Tea', Level: 1, LiveStatus: false, StreamActivityID: postId, Reaction: 'Love' },
    ],
  ]);

  await waitFor(() => expect(button('Like')).not.toBeBusy());
  fireEvent.press(button('Like'));
  await waitForElementToBeRemoved(() => screen.queryByText('1 like'));
  expect(await sent('POST')).toHaveLength(1);
  expect(await sent('DELETE')).toHaveLength(1);
  expect(told()).toHaveLength(1);
});

test('a bookmark that fails is not called done', async () => {
  const onPressPostReaction = jest.fn();
  show({ onPressPostReaction });
  await service.order({ path: '/feeds/api/v1.0/reaction', status: 500 });
  fireEvent.press(button('Bookmark'));
  await waitFor(() => expect(button('Bookmark')).not.toBeBusy());
  expect(button('Bookmark')).not.toBeSelected();
  expect([toast, event, onPressPostReaction].map(({ mock }) => mock.calls)).toEqual([[], [], []]);

  fireEvent.press(button('Bookmark'));
  await waitFor(() => expect(toast).toHaveBeenCalledWith('Post added to your bookmarks'));
  await waitFor(() => expect(button('Bookmark')).not.toBeBusy());
  fireEvent.press(button('Bookmark'));
  await waitFor(() => expect(toast).toHaveBeenCalledWith('Post removed from your bookmarks'));
  expect(onPressPostReaction.mock.calls).toEqual([['bookmarkPost'], ['bookmarkPost']]);
});

test('who may not post may not react, but answer and share', async () => {
  const onPressReply = jest.fn();
  const onToggleReaction = jest.fn();
  show({ userCanPostPermission: false, onToggleReaction, onPressReply });
  fireEvent.press(button('Like'));
  expect(toast).toHaveBeenCalledWith('Disabled for Quorvane users');
  expect(onToggleReaction).not.toHaveBeenCalled();

  fireEvent.press(button('Reply'));
  const post = list.getState().activities[postId];
  expect(onPressReply.mock.calls).toEqual([
    [expect.objectContaining({ id: 'ann' }), post, undefined],
  ]);
  fireEvent.press(button('Share'));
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
const all = 'activity_reactions:all-reactions';

test.each([
  ['another’s post', { ...post, level: 0 }, 'love', 'bea', { level: 1 }, 'notification:ann'],
  ['an own post', { ...post, level: 0 }, 'love', 'ann', { level: 1 }],
  ['a bookmark', { ...post, level: 0 }, 'bookmarkPost', 'bea', { level: 1 }],
  ['a post without a level', post, 'love', 'ann', { level: '' }],
  [
    'a reply',
    { ...comment, id: 'p1', parent: 'c1', data: { level: 2 } },
    'love',
    'bea',
    { level: 3, grandParent: 'c1' },
    'notification:ann',
  ],
] as const)('who hears of a reaction to %s', (_case, target, kind, member, data, ...told) => {
  expect(reactionTo(target, kind, member)).toEqual({
    data,
    options: { targetFeeds: ['activity_reactions:p1', all, ...told] },
  });
});

test('analytics counts a comment’s reactions to its post', () => {
  const reply = { ...comment, id: 'c2', data: { level: 1, feedName: 'Tea' } };
  expect(reactionProperties(reply, { ...post, level: 0, is_pinned_live: true })).toEqual({
    Type: 'Tea',
    Level: 2,
    LiveStatus: true,
    StreamActivityID: 'p1',
  });
});
