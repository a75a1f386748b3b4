/*
 * Renders messages against one real store and checks what a press, a report or a hidden author
 * does to them. The store is created once for the file, so the setup before each test empties both
 * moderation lists that the tests fill. The tests spread shared base records and change just the
 * fields they need.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { bindActions, createAppStore } from '@/store';
import { GroupChatMessage } from './GroupChatMessage';

const { store } = createAppStore();
const { setUserProfile } = bindActions(store.dispatch);
const renderWithStore = (element: ReactElement) =>
  render(<Provider store={store}>{element}</Provider>);
beforeEach(() => setUserProfile({ hiddenUserIds: [], reportedPostIds: [] }));

const post: FeedActivity = {
  id: 'p1',
  verb: 'post',
  time: '2026-01-01T00:00:00',
  object: 'Hello',
  actor: { id: 'bea', data: { name: 'Bea' } },
};
/**
 * The value sits on the limit: 75 characters are shown whole, while the same text plus one "s" is
 * cut.
 */
const text = `${'word '.repeat(14)}wordy`; // 75 characters
/**
 * The author has a name but is disabled, so the teaser test expects the label for deleted accounts
 * instead of "Bea".
 */
const comment: FeedReaction = {
  id: 'c1',
  kind: 'comment',
  activity_id: 'p1',
  user_id: 'bea',
  user: { id: 'bea', data: { name: 'Bea', disabled: true } },
  created_at: '2026-01-01T00:00:00',
};

test('opens the thread when tapped, and has no menu in an archived group', () => {
  const onPressThread = jest.fn();
  // Returns an item whatever the group's state, so a missing button shows that the component
  // itself dropped the menu.
  const getMenu = () => [{ label: 'Report', action: () => {} }];
  const message = (isReadOnly: boolean) => (
    <GroupChatMessage
      showUsername
      activity={{ ...post, is_pinned: true }}
      isReadOnly={isReadOnly}
      onPressThread={onPressThread}
      getKebabActivityMenu={getMenu}
    />
  );
  const { unmount } = renderWithStore(message(false));
  expect(screen.getByText('Nerida Recommends')).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: 'More' })).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Hello'));
  expect(onPressThread).toHaveBeenCalledWith(expect.objectContaining({ id: 'p1' }));
  // Removes the first message, so that its menu button cannot be mistaken for one in the archived
  // message.
  unmount();
  renderWithStore(message(true));
  expect(screen.queryByRole('button', { name: 'More' })).toBeNull();
});

test('covers a reported message, and removes the messages of a hidden author', async () => {
  const { toJSON } = renderWithStore(<GroupChatMessage activity={post} />);
  await act(() => setUserProfile({ reportedPostIds: ['p1'] }));
  expect(screen.queryByText('Hello')).toBeNull();
  fireEvent.press(screen.getByText('View'));
  expect(screen.getByText('Hello')).toBeOnTheScreen();
  // The message has been uncovered by now, yet a hidden author still removes it whole.
  await act(() => setUserProfile({ hiddenUserIds: ['bea'] }));
  expect(toJSON()).toBeNull();
});

test('shortens a reply teaser, and opens the end of the thread when tapped', () => {
  const onPressThread = jest.fn();
  // The text doubles as the id, so the two renders use different records.
  const message = (object: string) => (
    <GroupChatMessage
      isChild
      showUsername
      truncateTextForReplyTeaser
      parentActivity={post}
      activity={{ ...comment, id: object, data: { object } }}
      onPressThread={onPressThread}
    />
  );
  renderWithStore(message(text));
  expect(screen.getByText('Deleted Account')).toBeOnTheScreen();
  fireEvent.press(screen.getByText(text));
  expect(onPressThread).toHaveBeenCalledWith(post, undefined, true);
  renderWithStore(message(`${text}s`));
  // The cut falls between words: "wordys" is dropped whole and the dots follow the last "word".
  expect(screen.getByText(/word\.\.\.$/)).toBeOnTheScreen();
});

test('replying to a message without text passes the URL of its link', () => {
  const onPressReply = jest.fn();
  const og = { url: 'https://x.test/a', title: 'Rain' };
  renderWithStore(
    <GroupChatMessage
      showReactionsActionBar
      activity={{ ...post, id: 'p2', object: ' ', attachments: { og } }}
      onPressReply={onPressReply}
    />,
  );
  fireEvent.press(screen.getByRole('button', { name: /reply/i }));
  // The third argument is the quoted text. The blank object counts as no text, so the link's URL
  // takes its place.
  expect(onPressReply.mock.lastCall?.[2]).toBe(og.url);
});
