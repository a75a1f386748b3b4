/*
 * Renders the real card, or a comment with its replies, inside one Redux store, and checks what a
 * member sees and which handler a touch reaches. `setMember` changes the signed-in member's fields
 * in that store, while `post` and `comment` supply records that the tests spread and override.
 * Changes made while a card is on screen are wrapped in `act`, so that the new render is done
 * before the next check. The text rules of `cardText` are checked directly, without rendering.
 */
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
const emptyLists = {
  blockedUserIds: [],
  blockedByUserIds: [],
  hiddenUserIds: [],
  reportedPostIds: [],
};
// The store outlives a single test, so the lists are emptied before each one. Otherwise the card
// would stay hidden after a test that put `bea` into `hiddenUserIds`.
beforeEach(() => setMember({ oauthId: 'ann', ...emptyLists }));

const post: FeedActivity = {
  id: 'p1',
  verb: 'post',
  time: '2026-01-01T00:00:00',
  object: 'Hello',
  feedName: 'Tea',
  actor: { id: 'bea', data: { name: 'Bea', profileImage: 'https://x.test/bea.png' } },
  reaction_counts: { comment: 2 },
};
/**
 * The name equals the author's id, so a search for texts that start with "Comment" finds the
 * bodies alone.
 */
const comment = (id: string, authorId = 'bea'): FeedReaction => ({
  id,
  kind: 'comment',
  activity_id: 'p1',
  user_id: authorId,
  user: { id: authorId, data: { name: authorId } },
  created_at: '2026-01-01T00:00:00',
  data: { object: `Comment ${id}` },
});

const renderCard = (props: Partial<FeedActivityCardProps> = {}) =>
  render(
    <Provider store={store}>
      <FeedActivityCard activity={post} showReactionsActionBar {...props} />
    </Provider>,
  );

test.each(['hiddenUserIds', 'blockedUserIds'] as const)(
  'renders nothing if the author is in %s',
  async (list) => {
    // The card is on screen first and disappears when the list changes. The divider has a height
    // here, to show that it goes away too.
    const { toJSON } = renderCard({ dividerHeight: 1 });
    await act(() => setMember({ [list]: ['bea'] }));
    expect(toJSON()).toBeNull();
  },
);

// Three ways to lose the name: a block by the author, an account that is disabled but still has
// its data, and an actor that came with an error and no data.
test.each<[string, UserFields, FeedActivity]>([
  ['Blocked Account', { blockedByUserIds: ['bea'] }, post],
  ['Deleted Account', {}, { ...post, actor: { id: 'bea', data: { name: 'Bea', disabled: true } } }],
  ['Deleted Account', {}, { ...post, actor: { id: 'bea', error: 'ReferenceNotFound' } }],
])('shows "%s" instead of the author’s name', async (name, member, activity) => {
  await setMember(member);
  renderCard({ activity });
  expect(screen.getByText(name)).toBeOnTheScreen();
  expect(screen.getByText('Hello')).toBeOnTheScreen();
  expect(screen.UNSAFE_getAllByType(Image)[0]?.props.source).toBe(images.profile.defaultProfilePic);
});

test('covers a reported post immediately, and again after another report', async () => {
  renderCard();
  await act(() => setMember({ reportedPostIds: ['p1'] }));
  expect(screen.getByText('You reported this post')).toBeOnTheScreen();
  expect(screen.queryByText('Hello')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'View' }));
  expect(screen.getByText('Hello')).toBeOnTheScreen();
  // `p1` was in the list before, so it is the change of the list that covers the post again.
  await act(() => setMember({ reportedPostIds: ['p1', 'p2'] }));
  expect(screen.queryByText('Hello')).toBeNull();
});

// `Pressable` counts a touch as a long press after 500 ms by default, so 100 ms is a tap and 1000
// ms isn't.
test.each([
  ['a tap', 100, 1],
  ['holding the text to copy it', 1000, 0],
])('opens the thread after a tap only: %s', (_name, duration, count) => {
  jest.useFakeTimers();
  const onPressThread = jest.fn();
  renderCard({ onPressThread });
  // `fireEvent.press` would call `onPress` directly, whatever the duration. The touch is therefore
  // sent as a start and an end, with stubs for parts of the event.
  const touch = { persist() {}, nativeEvent: {}, currentTarget: { measure() {} } };
  fireEvent(screen.getByText('Hello'), 'responderGrant', touch);
  jest.advanceTimersByTime(duration);
  fireEvent(screen.getByText('Hello'), 'responderRelease', touch);
  expect(onPressThread).toHaveBeenCalledTimes(count);
  jest.useRealTimers();
});

const createMenu = (label: string) => () => [{ label, action: () => {} }];
// Each case supplies one menu getter. Home lists use `getKebabMenu` and groups use
// `getKebabActivityMenu`, so the second case has a getter that isn't asked.
test.each<[string, Partial<FeedActivityCardProps>, boolean]>([
  ['is shown for a post in a group', { getKebabActivityMenu: createMenu('A') }, true],
  ['is hidden in a group if only home posts have one', { getKebabMenu: createMenu('A') }, false],
  ['is shown on home', { homeOrForum: 'home', getKebabMenu: createMenu('A') }, true],
  [
    'is shown for a comment',
    { activity: comment('c1'), getKebabReactionMenu: createMenu('A') },
    true,
  ],
  ['is hidden without items', { getKebabActivityMenu: () => [] }, false],
  [
    'is hidden in an archived group',
    { getKebabActivityMenu: createMenu('A'), isReadOnly: true },
    false,
  ],
])('the menu %s', (_case, props, isVisible) => {
  renderCard(props);
  expect(screen.queryAllByRole('button', { name: 'More' })).toHaveLength(isVisible ? 1 : 0);
});

test('calls only the handler of the tapped element', () => {
  const onPressThread = jest.fn();
  const onPressAvatar = jest.fn();
  const onPressGroup = jest.fn();
  // The group name is shown only with both `home` and `feed`, and the test needs it as a target.
  renderCard({
    homeOrForum: 'home',
    feedOrThread: 'feed',
    onPressThread,
    onPressAvatar,
    onPressGroup,
  });
  fireEvent.press(screen.getByText('Bea'));
  fireEvent.press(screen.getByText('Tea'));
  expect(onPressThread).not.toHaveBeenCalled();
  fireEvent.press(screen.getByText('Hello'));
  // `[[post]]` is a list of calls, each a list of arguments: one call per handler, with the post.
  expect([onPressAvatar, onPressGroup, onPressThread].map(({ mock }) => mock.calls)).toEqual(
    Array(3).fill([[post]]),
  );
});

const imageUrl = 'https://x.test/cake.png';
test('reserves the space of an image before it loads, and doesn’t show its URL as text', () => {
  // At an app width of 480, the height is 480 / 1000 * 500 = 240.
  const image = { url: imageUrl, width: 1000, height: 500 };
  renderCard({ activity: { ...post, object: imageUrl, attachments: { imagesWithData: [image] } } });
  expect(screen.queryByText(imageUrl)).toBeNull();
  const { height } = StyleSheet.flatten(screen.getByRole('img', { name: 'Photo' }).props.style);
  expect(height).toBe(240); // half of the app's width, which is limited in the wide window of tests
});

test.each<[string, Partial<FeedActivity>, string]>([
  [
    'an uploaded photo without its query, which the feed service changes',
    { attachments: { imagesWithData: [{ url: `${imageUrl}?expires=1` }] } },
    imageUrl,
  ],
  [
    'a linked image with its query, which may tell it from others',
    { object: `${imageUrl}?week=1` },
    `${imageUrl}?week=1`,
  ],
])('caches %s', (_, fields, cacheKey) => {
  renderCard({ activity: { ...post, ...fields } });
  const sources = screen.UNSAFE_getAllByType(Image).map(({ props }) => props.source);
  expect(sources).toContainEqual(expect.objectContaining({ cacheKey }));
});

test('loads an unencrypted image over HTTPS, because phones would refuse it', () => {
  const image = { url: 'http://pictures.test/tea.png' };
  const onPressImage = jest.fn();
  renderCard({ activity: { ...post, attachments: { imagesWithData: [image] } }, onPressImage });
  const sources = screen.UNSAFE_getAllByType(Image).map(({ props }) => props.source);
  expect(sources).toContainEqual(expect.objectContaining({ uri: 'https://pictures.test/tea.png' }));
  fireEvent.press(screen.getByRole('button', { name: 'Photo' }));
  expect(onPressImage).toHaveBeenCalledWith('https://pictures.test/tea.png');
});

test('shows the host name of the page that a link preview opens', () => {
  const og = { url: 'https://news.test/a', original_url: 'https://other.test/b', title: 'News' };
  const onPressLink = jest.fn();
  renderCard({ activity: { ...post, attachments: { og } }, onPressLink });
  // The host comes first in the label because a post's preview uses the full width layout, where
  // it stands above the title.
  fireEvent.press(screen.getByRole('link', { name: 'other.test, News' }));
  expect(onPressLink).toHaveBeenCalledWith(og.original_url);
});

/**
 * 75 characters with the space at the end. Trimmed to 74 they stay whole in a teaser, while the 76
 * with the exclamation mark are cut.
 */
const long = 'word '.repeat(15);
// A teaser is cut after a whole word: 14 words and the dots. A tulip takes two UTF-16 units, so 38
// of them are 76 long, and the cut after 36 leaves none split in half. The last case is a post,
// which keeps its full text even as a teaser.
test.each([
  [{ ...post, object: ` See ${imageUrl} ` }, false, 'See'],
  [{ ...comment('c'), data: { text: 'Old' } }, true, 'Old'],
  [{ ...comment('c'), data: { object: `${long}!` } }, true, `${'word '.repeat(14).trim()}...`],
  [{ ...comment('c'), data: { object: long } }, true, long.trim()],
  [{ ...comment('c'), data: { object: '🌷'.repeat(38) } }, true, `${'🌷'.repeat(36)}...`],
  [{ ...post, object: `${long}!` }, true, `${long}!`],
])('text of case %#', (record, isTeaser, text) => {
  expect(cardText(record, imageUrl, isTeaser)).toBe(text);
});

test('shows the newest replies in a thread, oldest first, without those of blocked members', async () => {
  await setMember({ blockedUserIds: ['eve'] });
  // `latest_children` has the newest reply first: r3, r2, r1. The thread turns the order around,
  // drops r2 by the blocked `eve` and adds r4 from `new_comments` at the end.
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

// The offer depends on the counts, not on the loaded list: `latest_children` has no replies in
// either case, but the first one counts 2 of them.
test.each([
  ['if only newer likes came with the comment', { comment: 2, love: 10 }, true],
  ['unless there are none', { love: 10 }, false],
])('offers to load replies %s', (_, children_counts, isOffered) => {
  const record = { ...comment('c1'), children_counts, latest_children: { love: [] } };
  render(
    <Provider store={store}>
      <GroupChatMessageWithReactions
        feedOrThread="thread"
        activity={{ ...record, prevOptions: {} }}
      />
    </Provider>,
  );
  expect(screen.queryAllByText('View previous replies...')).toHaveLength(isOffered ? 1 : 0);
});
