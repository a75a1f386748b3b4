/*
 * Tests the sections of the "all results" page and the chat message against a real store. The
 * table runs the same steps for posts, members and articles: an empty section, the visible rows, a
 * press on a row and the link to all results. The message tests then change the props or the
 * member's profile and check what is shown and what the callbacks receive. The tests share one
 * store, so the profile is set again before each of them.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import type { FeedActivity, FeedReaction } from '@/services/feeds/types';
import { bindActions, createAppStore, type UserState } from '@/store';
import { AllResultsDiscoverList } from './AllResultsDiscoverList';
import { AllResultsGroupsList } from './AllResultsGroupsList';
import { AllResultsMembersList } from './AllResultsMembersList';
import { GroupChatMessage } from './GroupChatMessage';

const { store } = createAppStore();
const { setUserProfile } = bindActions(store.dispatch);
const show = (element: ReactElement) => render(<Provider store={store}>{element}</Provider>);
/**
 * The member has blocked eve and was blocked by ivo, so of the three authors just bea may appear.
 */
const blocks = { blockedUserIds: ['eve'], blockedByUserIds: ['ivo'] };
beforeEach(() => setUserProfile({ ...blocks, hiddenUserIds: [], reportedPostIds: [] }));
/**
 * Read at the time of the call. The table below is built before `beforeEach` has run, so a value
 * stored there would lack the blocks.
 */
const user = (): UserState => store.getState().user;

const byEach = ['bea', 'eve', 'ivo'];
const posts = byEach.map((id) => ({
  objectID: id,
  object: `Hello from ${id}`,
  actor: { id, data: { name: id } },
  data: { feedId: 'tea' },
}));
/**
 * A member with this role must not be listed. Tom isn't blocked, so the role is the one reason in
 * this data for leaving him out.
 */
const staff = { roleName: 'quorvane_user', role: { code: 'quorvane_user' } };
const members = [
  ...byEach.map((id) => ({ objectID: id, id, userId: id, displayName: `I am ${id}` })),
  { objectID: 'tom', id: 'tom', displayName: 'I am staff', permissions: staff },
];
const articles = [{ objectID: 'a', title: 'Rain', type: 'article' }];

const press = jest.fn();
const select = jest.fn();
const shared = () => ({ user: user(), handleIndexChange: select });

// The numbers are the expected segment indexes, in the order of the tabs on the search page. Each
// section is a function, so that it is created inside the test. An empty array isn't nullish and
// is passed on as it is, whereas a call without argument uses the full list.
test.each([
  [
    'Forum posts',
    'Forums',
    0,
    (none?: []) => (
      <AllResultsGroupsList {...shared()} hits={none ?? posts} groups={[]} onPressThread={press} />
    ),
    'Hello from bea',
    { id: 'bea', feedId: 'tea' },
  ],
  [
    'Members',
    'Members',
    1,
    (none?: []) => (
      <AllResultsMembersList {...shared()} hits={none ?? members} onPressMember={press} />
    ),
    'I am bea',
    { oauthId: 'bea' },
  ],
  [
    'Discover',
    'Discover',
    2,
    (none?: []) => (
      <AllResultsDiscoverList {...shared()} hits={none ?? articles} onPressDiscover={press} />
    ),
    'Rain',
    { objectID: 'a' },
  ],
])(
  'the section "%s" shows whom the member may see and leads to all %s',
  (title, segment, index, section, row, pressed) => {
    // Without hits the whole section must disappear, including its heading and its link.
    const { toJSON } = show(section([]));
    expect(toJSON()).toBeNull();
    show(section());
    expect(screen.getByRole('heading', { name: title })).toBeOnTheScreen();
    // The names were chosen for this pattern: it finds none of the headings and links, just the
    // rows of those who must stay hidden.
    expect(screen.queryByText(/eve|ivo|staff/)).toBeNull();
    fireEvent.press(screen.getByText(row));
    // The mock is shared by the rows of the table, so the last call is checked instead of the
    // number of calls. The match is partial and allows further fields.
    expect(press.mock.lastCall?.[0]).toMatchObject(pressed);
    fireEvent.press(screen.getByText(`See all results in ${segment}`));
    expect(select).toHaveBeenLastCalledWith(index);
  },
);

describe('a message', () => {
  const post: FeedActivity = {
    id: 'p1',
    verb: 'post',
    time: '2026-01-01T00:00:00',
    object: 'Hello',
    actor: { id: 'bea', data: { name: 'Bea' } },
  };
  // 14 times "word " makes 70 characters, and "wordy" adds 5. This is the longest text that the
  // test expects to see uncut.
  const text = `${'word '.repeat(14)}wordy`; // 75 characters
  const comment: FeedReaction = {
    id: 'c1',
    kind: 'comment',
    activity_id: 'p1',
    user_id: 'bea',
    user: { id: 'bea', data: { name: 'Bea', disabled: true } },
    created_at: '2026-01-01T00:00:00',
  };

  test('opens its thread, and offers nothing in an archived group', () => {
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
    // The menu function is still passed, so the button is missing because of `isReadOnly` alone.
    expect(screen.queryByRole('button', { name: 'More' })).toBeNull();
  });

  test('is covered once it was reported, and gone when its author is hidden', async () => {
    const { toJSON } = show(<GroupChatMessage activity={post} />);
    await act(() => setUserProfile({ reportedPostIds: ['p1'] }));
    expect(screen.queryByText('Hello')).toBeNull();
    fireEvent.press(screen.getByText('View'));
    expect(screen.getByText('Hello')).toBeOnTheScreen();
    // The message was uncovered one step earlier. Hiding its author must win over that and remove
    // it completely.
    await act(() => setUserProfile({ hiddenUserIds: ['bea'] }));
    expect(toJSON()).toBeNull();
  });

  test('under its post it may be a teaser, and leads to the end of that thread', () => {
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
    // The author's data still contains a name, but the account is disabled and the name must not
    // appear.
    expect(screen.getByText('Deleted Account')).toBeOnTheScreen();
    fireEvent.press(screen.getByText(text));
    // The press on the comment must pass on its parent post, not the comment itself.
    expect(onPressThread).toHaveBeenCalledWith(post, undefined, true);
    // One more character makes 76 and the text is shortened. The expected ending "word..." shows
    // that the last word is dropped whole: a plain cut after 75 characters would end in "wordy..."
    // and fail.
    show(message(`${text}s`));
    expect(screen.getByText(/word\.\.\.$/)).toBeOnTheScreen();
  });

  test('without a text is answered by the page it links to', () => {
    const onPressReply = jest.fn();
    // The post's text is a single space, which must count as no text. The address of the linked
    // page is then expected as the third argument of the reply callback.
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
});
