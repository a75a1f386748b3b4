import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { bindActions, createAppStore } from '@/store';
import { GroupChatMessage } from './GroupChatMessage';

const { store } = createAppStore();
const { setUserProfile } = bindActions(store.dispatch);
const show = (element: ReactElement) => render(<Provider store={store}>{element}</Provider>);
beforeEach(() => setUserProfile({ hiddenUserIds: [], reportedPostIds: [] }));

const post: FeedActivity = {
  id: 'p1',
  verb: 'post',
  time: '2026-01-01T00:00:00',
  object: 'Hello',
  actor: { id: 'bea', data: { name: 'Bea' } },
};
const text = `${'word '.repeat(14)}wordy`; // 75 characters
const comment: FeedReaction = {
  id: 'c1',
  kind: 'comment',
  activity_id: 'p1',
  user_id: 'bea',
  user: { id: 'bea', data: { name: 'Bea', disabled: true } },
  created_at: '2026-01-01T00:00:00',
};

test('a message opens its thread, and offers nothing in an archived group', () => {
  const onPressThread = jest.fn();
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
  const { unmount } = show(message(false));
  expect(screen.getByText('Nerida Recommends')).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: 'More' })).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Hello'));
  expect(onPressThread).toHaveBeenCalledWith(expect.objectContaining({ id: 'p1' }));
  unmount();
  show(message(true));
  expect(screen.queryByRole('button', { name: 'More' })).toBeNull();
});

test('a message is covered once it was reported, and gone when its author is hidden', async () => {
  const { toJSON } = show(<GroupChatMessage activity={post} />);
  await act(() => setUserProfile({ reportedPostIds: ['p1'] }));
  expect(screen.queryByText('Hello')).toBeNull();
  fireEvent.press(screen.getByText('View'));
  expect(screen.getByText('Hello')).toBeOnTheScreen();
  await act(() => setUserProfile({ hiddenUserIds: ['bea'] }));
  expect(toJSON()).toBeNull();
});

test('a message under its post may be a teaser, and leads to the end of that thread', () => {
  const onPressThread = jest.fn();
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
  show(message(text));
  expect(screen.getByText('Deleted Account')).toBeOnTheScreen();
  fireEvent.press(screen.getByText(text));
  expect(onPressThread).toHaveBeenCalledWith(post, undefined, true);
  show(message(`${text}s`));
  expect(screen.getByText(/word\.\.\.$/)).toBeOnTheScreen();
});

test('a message without a text is answered by the page it links to', () => {
  const onPressReply = jest.fn();
  const og = { url: 'https://x.test/a', title: 'Rain' };
  show(
    <GroupChatMessage
      showReactionsActionBar
      activity={{ ...post, id: 'p2', object: ' ', attachments: { og } }}
      onPressReply={onPressReply}
    />,
  );
  fireEvent.press(screen.getByRole('button', { name: /reply/i }));
  expect(onPressReply.mock.lastCall?.[2]).toBe(og.url);
});
