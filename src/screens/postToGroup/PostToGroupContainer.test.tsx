/*
 * Tests the composer for posts to groups as a member uses it: typing, tapping and choosing from
 * the list. The store, navigation, sending, stored posts and alerts are mocked, and the tests
 * check what reaches those mocks. Route parameters and permissions come from `mockParams` and
 * `mockCanPost`, which a test sets before it renders. Time is simulated, so each test has to
 * advance it for the keyboard, the sheet, the lock against double taps and pending promises.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Keyboard } from 'react-native';
import { notificationEventBus } from '@/platform/eventBus';
import { strings } from '@/resources/strings';
import { PostToGroupContainer } from './PostToGroupContainer';

/**
 * Jest moves `jest.mock` calls above these declarations and lets their factories refer to outer
 * variables only if the names start with `mock`. The factories read them inside functions, which
 * run after the variables have been initialized.
 */
const mockEdit = jest.fn();
/**
 * `undefined` means that the post was sent. A test that returns a post instead simulates one that
 * remains unsent, and the composer stays open.
 */
const mockSend = jest.fn(async (_post: unknown): Promise<object | undefined> => undefined);
const mockClose = jest.fn();
const mockAlert = jest.fn();
let mockParams: object | undefined;
let mockCanPost = true;
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => ({
    setOptions: jest.fn(),
    isFocused: () => true,
    getState: () => ({ key: 'modal', routes: [{ key: 'composer' }] }),
    // The composer closes by dispatching an action to its parent navigator, so a call of
    // `mockClose` stands for closing.
    getParent: () => ({ dispatch: mockClose, getState: () => ({ key: 'root' }) }),
  }),
  useRoute: () => ({ key: 'composer', params: mockParams }),
}));
jest.mock('@/store', () => {
  // Only the kitchen accepts new posts: the cellar is archived, and the attic overrides
  // `canUserPostNew`. The list must not offer those two.
  const group = { canUserPost: true, canUserPostNew: true };
  const state = {
    user: { displayName: 'Ann', photos: [], auth: {} },
    community: {
      groups: [
        { id: 'kitchen', name: 'The kitchen', ...group },
        { id: 'cellar', name: 'The cellar', ...group, state: 'ARCHIVED' },
        { id: 'attic', name: 'The attic', ...group, canUserPostNew: false },
      ],
    },
  };
  return {
    useAppSelector: (select: (from: typeof state) => unknown) => select(state),
    useMember: () => state.user,
    useActions: () => ({ editActivityText: mockEdit }),
  };
});
jest.mock('@/services/session/appStore', () => ({ member: () => ({ auth: {} }) }));
jest.mock('./sendPost', () => ({
  // Sending doesn't look at the permissions in the store above, only at `mockCanPost`. Tests can
  // therefore post in the attic although the list doesn't offer it.
  sendPost: (post: unknown) => mockSend(post),
  canPostInGroup: () => mockCanPost,
}));
const mockLoadUnsentPost = jest.fn(async (): Promise<object | undefined> => undefined);
const mockSavePost = jest.fn();
const mockDeleteUnwanted = jest.fn();
jest.mock('./unsentPosts', () => ({
  // The fixed id 'new' tells a new post from a restored one, which has the id 'x' in these tests.
  createPostIdentity: () => ({ id: 'new', attempts: [] }),
  savePost: (post: unknown) => mockSavePost(post),
}));
jest.mock('./unconfirmedPosts', () => ({
  loadOldestUnsentPost: () => mockLoadUnsentPost(),
  deleteUnwantedPosts: ({ id }: { id: string }) => mockDeleteUnwanted(id),
}));
jest.mock('@/platform/dialogs/QVAlerts', () => ({
  QVAlerts: { showAlertWithRetry: (...alert: unknown[]) => mockAlert(...alert) },
}));
jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));
jest.mock('@/services/analytics/QVErrorTracker', () => ({ QVErrorTracker: { notify: jest.fn() } }));
jest.mock('@/services/comments/commentAnalytics', () => ({ authorProperties: () => ({}) }));

beforeEach(() => {
  // Fake timers also control `Date.now`, which the lock against double taps uses.
  jest.useFakeTimers();
  // This forgets the calls but keeps implementations, such as the default result of `mockSend`.
  jest.clearAllMocks();
  mockParams = undefined;
  mockCanPost = true;
});
afterEach(() => jest.useRealTimers());

/**
 * The async version also runs promise callbacks, so `advanceTime(0)` is enough to deliver a mocked
 * response.
 */
const advanceTime = (milliseconds: number) =>
  act(() => jest.advanceTimersByTimeAsync(milliseconds));
const typeText = (text: string) =>
  fireEvent.changeText(screen.getByPlaceholderText(/share your thoughts/), text);
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
/** Taps Post or Save. The composer then waits for the keyboard to close. */
const send = async (name = strings.labels.post) => {
  press(name);
  await advanceTime(100);
};
/**
 * Calls the third argument of the first alert, which is its retry callback. The second argument is
 * the message.
 */
const retry = () => act(() => void mockAlert.mock.calls[0][2]());
const chooseKitchen = () => fireEvent.press(screen.getByText('The kitchen'));
/**
 * `toEqual` fails if a sent post has other defined properties than these three. Only the group may
 * contain more than its id.
 */
const post = { text: 'Tea?', photo: null, group: expect.objectContaining({ id: 'kitchen' }) };

test('sends the post when a group is chosen after tapping Post', async () => {
  render(<PostToGroupContainer />);
  await send();
  expect(screen.queryByText('The kitchen')).toBeNull(); // there is nothing to post yet
  typeText('Tea?');
  await send(); // ignored as a double tap
  expect(screen.queryByText('The kitchen')).toBeNull();
  // The ignored tap came at 100 ms and time is now at 200 ms. Another 1000 ms put the next tap
  // 1100 ms after the ignored one, which is beyond the limit of 1000 ms.
  await advanceTime(1000);
  await send();
  await advanceTime(300);
  expect(screen.queryByText('The cellar')).toBeNull();
  expect(screen.queryByText('The attic')).toBeNull();
  chooseKitchen();
  expect(mockSend.mock.calls).toEqual([[post]]);
  expect(mockClose).not.toHaveBeenCalled(); // waits for the response
  await advanceTime(0);
  expect(mockClose).toHaveBeenCalledTimes(1);
});

test('doesn’t send the post if the list of groups was closed before a group is chosen', async () => {
  render(<PostToGroupContainer />);
  typeText('Tea?');
  await send();
  await advanceTime(300);
  // Closing the list must also cancel the pending post. The list is then opened with the group
  // button, where a choice only selects the group, and the post is sent by another tap on Post.
  press('Close');
  await advanceTime(500);
  press('Choose a forum');
  await advanceTime(1000);
  chooseKitchen();
  await advanceTime(1000);
  expect(mockSend).not.toHaveBeenCalled();
  await send();
  expect(mockSend.mock.calls).toEqual([[post]]);
});

test('offers other groups if the member can’t post in this one, and posts in the chosen one', async () => {
  mockParams = { selectedGroup: { id: 'attic', name: 'The attic' }, text: 'Tea' };
  mockCanPost = false;
  render(<PostToGroupContainer />);
  typeText('Tea?');
  await send();
  expect(mockAlert.mock.calls[0][1]).toMatch(/permission/);
  // The permission has to be back before the retry, or the post would be refused in the kitchen
  // too.
  mockCanPost = true;
  await advanceTime(5000);
  retry();
  await advanceTime(300);
  chooseKitchen();
  expect(mockSend.mock.calls).toEqual([[post]]);
});

test('restores an unsent post with its group, until its text is deleted', async () => {
  const unsentPost = {
    id: 'x',
    text: 'Soup',
    photo: null,
    group: { id: 'kitchen', name: 'The kitchen' },
  };
  mockLoadUnsentPost.mockResolvedValueOnce(unsentPost);
  // Sending gives the post back, so the composer must stay open with its text.
  mockSend.mockResolvedValueOnce(unsentPost);
  mockParams = { selectedGroup: { id: 'attic', name: 'The attic' } };
  render(<PostToGroupContainer />);
  await advanceTime(0);
  expect(screen.getByText('The kitchen')).toBeOnTheScreen();
  await send();
  await advanceTime(2000);
  expect(mockSend.mock.calls[0]?.[0]).toMatchObject({ text: 'Soup', group: { id: 'kitchen' } });
  expect(mockClose).not.toHaveBeenCalled();
  expect(screen.getByDisplayValue('Soup')).toBeOnTheScreen();
  typeText('');
  expect(mockDeleteUnwanted).toHaveBeenCalledWith('x');
  typeText('Tea?');
  // Deleting the text also ends the link to the restored post: the next text gets a new id and the
  // group from the route, not the kitchen.
  const anotherPost = { id: 'new', text: 'Tea?', group: { id: 'attic' } };
  expect(mockSavePost.mock.lastCall).toMatchObject([anotherPost]);
});

test.each([
  ['is continued', 'Soup at six', 'kitchen'],
  ['is replaced', 'Snow!', 'attic'],
])('posts a restored text that %s as "%s" in the group "%s"', async (_, text, id) => {
  const unsentPost = {
    id: 'x',
    text: 'Soup',
    photo: null,
    group: { id: 'kitchen', name: 'The kitchen' },
  };
  mockLoadUnsentPost.mockResolvedValueOnce(unsentPost);
  mockParams = { selectedGroup: { id: 'attic', name: 'The attic' } };
  render(<PostToGroupContainer />);
  await advanceTime(0);
  typeText(text);
  // "Soup at six" still begins with the restored text and keeps its group. "Snow!" has only the
  // first letter in common with it, so it counts as a new post for the attic of the route.
  expect(screen.getByText(`The ${id}`)).toBeOnTheScreen();
  await send();
  expect(mockSend.mock.calls[0]?.[0]).toMatchObject({ text, group: { id } });
});

test('doesn’t restore an unsent post if the member has already chosen a group', async () => {
  let resolveUnsentPost = (_post: object) => {};
  // The promise stays pending until the test resolves it, which lets the member choose a group
  // before the unsent post arrives.
  mockLoadUnsentPost.mockReturnValueOnce(new Promise((resolve) => (resolveUnsentPost = resolve)));
  render(<PostToGroupContainer />);
  press('Choose a forum');
  await advanceTime(300);
  chooseKitchen();
  await advanceTime(1000);
  resolveUnsentPost({
    id: 'x',
    text: 'Soup',
    photo: null,
    group: { id: 'attic', name: 'The attic' },
  });
  await advanceTime(0);
  expect(screen.queryByDisplayValue('Soup')).toBeNull();
  expect(screen.getByText('The kitchen')).toBeOnTheScreen();
});

test('saves an edit only if it is valid, and closes once it is saved', async () => {
  const onEdit = jest.fn();
  mockParams = { text: 'Tea', isEditing: true, activityId: 'p', onEdit };
  // The first save returns nothing, which counts as a failure and shows the alert. The retry
  // returns the edited post.
  mockEdit.mockResolvedValueOnce(undefined).mockResolvedValueOnce({ id: 'p' });
  render(<PostToGroupContainer />);
  expect(screen.queryByText('Add a photo')).toBeNull();
  // The text is still the original "Tea", so there is nothing to save.
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  for (const text of [' ', 'x'.repeat(2001)]) {
    typeText(text);
    expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  }
  // These are 2002 characters, but the spaces at the ends don't count towards the limit of 2000.
  typeText(` ${'x'.repeat(2000)} `);
  expect(screen.getByRole('button', { name: 'Save' })).toBeEnabled();
  typeText('Tea? ');
  await send(strings.labels.save);
  await advanceTime(1000);
  expect(mockClose).not.toHaveBeenCalled();
  retry();
  await advanceTime(0);
  expect(mockEdit.mock.calls).toEqual([['p', 'Tea?'], ['p', 'Tea?']]); // prettier-ignore
  expect(onEdit.mock.calls).toEqual([[{ id: 'p' }]]);
  expect(mockClose).toHaveBeenCalledTimes(1);
});

test('doesn’t offer to retry a failed edit if a newer one was sent', async () => {
  mockParams = { text: 'Tea', isEditing: true, activityId: 'p' };
  let fail = () => {};
  // The first edit stays pending until `fail` is called, after the second one has already failed.
  // Only the newer failure may show an alert, and its retry must send "Soup?".
  mockEdit.mockReturnValueOnce(new Promise((_, reject) => (fail = () => reject(new Error()))));
  mockEdit.mockResolvedValueOnce(undefined);
  for (const text of ['Tea?', 'Soup?']) {
    render(<PostToGroupContainer />);
    typeText(text);
    await send(strings.labels.save);
    // The second composer stays on the screen.
    if (text === 'Tea?') screen.unmount();
  }
  await advanceTime(0);
  fail();
  await advanceTime(0);
  expect(mockAlert).toHaveBeenCalledTimes(1);
  mockEdit.mockResolvedValueOnce({ id: 'p' });
  retry();
  await advanceTime(0);
  expect(mockEdit).toHaveBeenLastCalledWith('p', 'Soup?');
});

test.each([
  ['post', {}, strings.labels.post],
  ['edit', { isEditing: true, activityId: 'p' }, strings.labels.save],
])('includes the autocorrection of the last word in the %s', async (_, params, button) => {
  mockParams = { text: 'Tea', selectedGroup: { id: 'kitchen', name: 'The kitchen' }, ...params };
  mockEdit.mockResolvedValueOnce({ id: 'p' });
  render(<PostToGroupContainer />);
  typeText('Tea for twp');
  // Like iOS, which corrects the text when the keyboard closes.
  jest.spyOn(Keyboard, 'dismiss').mockImplementationOnce(() => {
    setTimeout(typeText, 20, 'Tea for two');
  });
  press(button);
  await advanceTime(20);
  // The wait of 100 ms is split so that the correction at 20 ms is rendered before the composer
  // goes on to send the text.
  await advanceTime(80);
  // Posts and edits end up in different mocks, so the text is searched for in the calls of both.
  expect(JSON.stringify([mockSend.mock.calls, mockEdit.mock.calls])).toContain('Tea for two');
});

test('creates a new post if the text of an edited post was lost in a reload', () => {
  // `isEditing` is a string here, as in parameters that were read from a URL, and `text` is
  // missing. Without the original text, the composer must not offer to save an edit.
  mockParams = { isEditing: 'true', activityId: 'p' };
  render(<PostToGroupContainer />);
  expect(screen.queryByRole('button', { name: 'Save' })).toBeNull();
  expect(screen.getByText('Choose a forum')).toBeOnTheScreen();
});

test.each([
  ['chats', 1],
  ['groupChatChannel/1', 1],
  ['groups/1', 0],
])('an event with the link "%s" closes the composer %i times', (link, times) => {
  render(<PostToGroupContainer />);
  act(() => notificationEventBus.trigger('APP_EVENT', { link }));
  // Links to chats close the composer, with or without a channel. A link to a group leaves it
  // open.
  expect(mockClose).toHaveBeenCalledTimes(times);
});
