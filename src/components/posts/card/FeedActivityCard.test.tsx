import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import { images } from '@/resources/images';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { bindActions, createAppStore, type UserFields } from '@/store';
import { GroupChatMessageWithReactions } from '../GroupChatMessageWithReactions';
import { cardText } from './cardText';
import { FeedActivityCard, type FeedActivityCardProps } from './FeedActivityCard';

const { store } = createAppStore();
const setMember = (fields: UserFields) => bindActions(store.dispatch).setUserProfile(fields);
const nobody = { blockedUserIds: [], blockedByUserIds: [], hiddenUserIds: [], reportedPostIds: [] };
beforeEach(() => setMember({ oauthId: 'ann', ...nobody }));

const post: FeedActivity = {
  id: 'p1',
  verb: 'post',
  time: '2026-01-01T00:00:00',
  object: 'Hello',
  feedName: 'Tea',
  actor: { id: 'bea', data: { name: 'Bea', profileImage: 'https://x.test/bea.png' } },
  reaction_counts: { comment: 2 },
};
const comment = (id: string, by = 'bea'): FeedReaction => ({
  id,
  kind: 'comment',
  activity_id: 'p1',
  user_id: by,
  user: { id: by, data: { name: by } },
  created_at: '2026-01-01T00:00:00',
  data: { object: `Comment ${id}` },
});

const show = (props: Partial<FeedActivityCardProps> = {}) =>
  render(
    <Provider store={store}>
      <FeedActivityCard activity={post} showReactionsActionBar {...props} />
    </Provider>,
  );

test.each(['hiddenUserIds', 'blockedUserIds'] as const)(
  'nothing by somebody in %s',
  async (list) => {
    const { toJSON } = show({ dividerHeight: 1 });
    await act(() => setMember({ [list]: ['bea'] }));
    expect(toJSON()).toBeNull();
  },
);

test.each<[string, UserFields, FeedActivity]>([
  ['Blocked Account', { blockedByUserIds: ['bea'] }, post],
  ['Deleted Account', {}, { ...post, actor: { id: 'bea', data: { name: 'Bea', disabled: true } } }],
  ['Deleted Account', {}, { ...post, actor: { id: 'bea', error: 'ReferenceNotFound' } }],
])('%s stands for who isn’t to be named', async (name, member, activity) => {
  await setMember(member);
  show({ activity });
  expect(screen.getByText(name)).toBeOnTheScreen();
  expect(screen.getByText('Hello')).toBeOnTheScreen();
  expect(screen.UNSAFE_getAllByType(Image)[0]?.props.source).toBe(images.profile.defaultProfilePic);
});

test('a report covers the post at once, and again after the next one', async () => {
  show();
  await act(() => setMember({ reportedPostIds: ['p1'] }));
  expect(screen.getByText('You reported this post')).toBeOnTheScreen();
  expect(screen.queryByText('Hello')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'View' }));
  expect(screen.getByText('Hello')).toBeOnTheScreen();
  await act(() => setMember({ reportedPostIds: ['p1', 'p2'] }));
  expect(screen.queryByText('Hello')).toBeNull();
});

const entry = (label: string) => () => [{ label, action: () => {} }];
test.each<[string, Partial<FeedActivityCardProps>, boolean]>([
  ['of a post in a group', { getKebabActivityMenu: entry('A') }, true],
  ['that is meant for home', { getKebabMenu: entry('A') }, false],
  ['on home', { homeOrForum: 'home', getKebabMenu: entry('A') }, true],
  ['of a comment', { activity: comment('c1'), getKebabReactionMenu: entry('A') }, true],
  ['without entries', { getKebabActivityMenu: () => [] }, false],
  ['in an archived group', { getKebabActivityMenu: entry('A'), isReadOnly: true }, false],
])('a menu %s', (_case, props, isThere) => {
  show(props);
  expect(screen.queryAllByRole('button', { name: 'More' })).toHaveLength(isThere ? 1 : 0);
});

test('a press goes to what is under the finger', () => {
  const onPressThread = jest.fn();
  const onPressAvatar = jest.fn();
  const onPressGroup = jest.fn();
  show({ homeOrForum: 'home', feedOrThread: 'feed', onPressThread, onPressAvatar, onPressGroup });
  fireEvent.press(screen.getByText('Bea'));
  fireEvent.press(screen.getByText('Tea'));
  expect(onPressThread).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Hello'));
  expect([onPressAvatar, onPressGroup, onPressThread].map(({ mock }) => mock.calls)).toEqual(
    Array(3).fill([[post]]),
  );
});

const picture = 'https://x.test/cake.png';
test('a picture has its place before it arrives, and its address isn’t read out', () => {
  const sized = { url: picture, width: 1000, height: 500 };
  show({ activity: { ...post, object: picture, attachments: { imagesWithData: [sized] } } });
  expect(screen.queryByText(picture)).toBeNull();
  const { height } = StyleSheet.flatten(screen.getByRole('img', { name: 'Photo' }).props.style);
  expect(height).toBe(375); // half of the tests' window
});

test('a link’s card names the site that a press opens', () => {
  const og = { url: 'https://news.test/a', original_url: 'https://other.test/b', title: 'News' };
  const onPressLink = jest.fn();
  show({ activity: { ...post, attachments: { og } }, onPressLink });
  fireEvent.press(screen.getByRole('link', { name: 'other.test, News' }));
  expect(onPressLink).toHaveBeenCalledWith(og.original_url);
});

const long = 'word '.repeat(15);
test.each([
  [{ ...post, object: ` See ${picture} ` }, false, 'See'],
  [{ ...comment('c'), data: { text: 'Old' } }, true, 'Old'],
  [{ ...comment('c'), data: { object: `${long}!` } }, true, `${'word '.repeat(14).trim()}...`],
  [{ ...comment('c'), data: { object: long } }, true, long.trim()],
  [{ ...comment('c'), data: { object: '🌷'.repeat(38) } }, true, `${'🌷'.repeat(36)}...`],
  [{ ...post, object: `${long}!` }, true, `${long}!`],
])('the text of %#', (record, isTeaser, text) => {
  expect(cardText(record, picture, isTeaser)).toBe(text);
});

test('a thread shows the newest replies, oldest first, and none by who is blocked', async () => {
  await setMember({ blockedUserIds: ['eve'] });
  const record = {
    ...comment('c1'),
    latest_children: { comment: [comment('r3'), comment('r2', 'eve'), comment('r1')] },
    new_comments: [comment('r4')],
    prevOptions: { id_lt: 'r1' },
    nextOptions: {},
  };
  const onPressLoadPreviousReactions = jest.fn();
  render(
    <Provider store={store}>
      <GroupChatMessageWithReactions
        {...{ feedOrThread: 'thread', reactionCount: 3, onPressLoadPreviousReactions }}
        activity={record}
      />
    </Provider>,
  );
  const texts = screen.getAllByText(/^Comment/).map(({ props }) => String(props.children));
  expect(texts).toEqual(['Comment c1', 'Comment r1', 'Comment r3', 'Comment r4']);
  fireEvent.press(screen.getByText('View previous replies...'));
  expect(onPressLoadPreviousReactions).toHaveBeenCalledWith(record);
  expect(screen.queryByText('View more replies...')).toBeNull();
});
