import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { notificationEventBus } from '@/platform/eventBus';
import { strings } from '@/resources/strings';
import { PostToGroupContainer } from './PostToGroupContainer';

const mockEdit = jest.fn();
const mockSend = jest.fn(async (_post: unknown): Promise<object | undefined> => undefined);
const mockClose = jest.fn();
const mockAlert = jest.fn();
let mockParams: object | undefined;
let mockMay = true;
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => ({
    setOptions: jest.fn(),
    getParent: () => ({ dispatch: mockClose, getState: () => ({ key: 'root' }) }),
  }),
  useRoute: () => ({ params: mockParams }),
}));
jest.mock('@/store', () => {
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
  sendPost: (post: unknown) => mockSend(post),
  mayPostIn: () => mockMay,
}));
const mockUnsent = jest.fn(async (): Promise<object | undefined> => undefined);
const mockKeep = jest.fn();
const mockDrop = jest.fn();
jest.mock('./unsentPosts', () => ({
  newDraft: () => ({ id: 'new', attempts: [] }),
  keepPost: (post: unknown) => mockKeep(post),
}));
jest.mock('./published', () => ({
  firstUnsent: () => mockUnsent(),
  withdraw: ({ id }: { id: string }) => mockDrop(id),
}));
jest.mock('@/platform/dialogs/QVAlerts', () => ({
  QVAlerts: { showAlertWithRetry: (...shown: unknown[]) => mockAlert(...shown) },
}));
jest.mock('@/services/analytics/QVAnalytics', () => ({ QVAnalytics: { event: jest.fn() } }));
jest.mock('@/services/analytics/QVErrorTracker', () => ({ QVErrorTracker: { notify: jest.fn() } }));
jest.mock('@/services/comments/reports', () => ({ authorProperties: () => ({}) }));

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  mockParams = undefined;
  mockMay = true;
});
afterEach(() => jest.useRealTimers());

const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
const write = (text: string) =>
  fireEvent.changeText(screen.getByPlaceholderText(/share your thoughts/), text);
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const retry = () => act(() => void mockAlert.mock.calls[0][2]());
const choose = () => fireEvent.press(screen.getByText('The kitchen'));
const post = { text: 'Tea?', photo: null, group: expect.objectContaining({ id: 'kitchen' }) };

test('a group chosen for a waiting post sends it', async () => {
  render(<PostToGroupContainer />);
  press(strings.labels.post);
  expect(screen.queryByText('The kitchen')).toBeNull(); // there is nothing to post yet
  write('Tea?');
  press(strings.labels.post); // in haste
  expect(screen.queryByText('The kitchen')).toBeNull();
  await pass(1000);
  press(strings.labels.post);
  await pass(300);
  expect(screen.queryByText('The cellar')).toBeNull();
  expect(screen.queryByText('The attic')).toBeNull();
  choose();
  expect(mockSend.mock.calls).toEqual([[post]]);
  expect(mockClose).not.toHaveBeenCalled(); // until the service has it
  await pass(0);
  expect(mockClose).toHaveBeenCalledTimes(1);
});

test('once the list was left, a choice is only a choice', async () => {
  render(<PostToGroupContainer />);
  write('Tea?');
  press(strings.labels.post);
  await pass(300);
  press('Close');
  await pass(500);
  press('Choose a forum');
  await pass(1000);
  choose();
  await pass(1000);
  expect(mockSend).not.toHaveBeenCalled();
  press(strings.labels.post);
  expect(mockSend.mock.calls).toEqual([[post]]);
});

test('a refused group leads to the others, and the next choice posts', async () => {
  mockParams = { selectedGroup: { id: 'attic', name: 'The attic' }, text: 'Tea' };
  mockMay = false;
  render(<PostToGroupContainer />);
  write('Tea?');
  press(strings.labels.post);
  expect(mockAlert.mock.calls[0][1]).toMatch(/permission/);
  mockMay = true;
  await pass(5000);
  retry();
  await pass(300);
  choose();
  expect(mockSend.mock.calls).toEqual([[post]]);
});

test('what could not be published is there again, with its group, until it is emptied', async () => {
  const kept = {
    id: 'x',
    text: 'Soup',
    photo: null,
    group: { id: 'kitchen', name: 'The kitchen' },
  };
  mockUnsent.mockResolvedValueOnce(kept);
  mockSend.mockResolvedValueOnce(kept);
  mockParams = { selectedGroup: { id: 'attic', name: 'The attic' } };
  render(<PostToGroupContainer />);
  await pass(0);
  expect(screen.getByText('The kitchen')).toBeOnTheScreen();
  press(strings.labels.post);
  await pass(2000);
  expect(mockSend.mock.calls[0]?.[0]).toMatchObject({ text: 'Soup', group: { id: 'kitchen' } });
  expect(mockClose).not.toHaveBeenCalled();
  expect(screen.getByDisplayValue('Soup')).toBeOnTheScreen();
  write('');
  expect(mockDrop).toHaveBeenCalledWith('x');
  write('Tea?');
  const anotherPost = { id: 'new', text: 'Tea?', group: { id: 'attic' } };
  expect(mockKeep.mock.lastCall).toMatchObject([anotherPost]);
});

test.each([
  ['goes on', 'Soup at six', 'kitchen'],
  ['is written over', 'Snow!', 'attic'],
])('a kept text that %s is posted in its place', async (_, text, id) => {
  const kept = {
    id: 'x',
    text: 'Soup',
    photo: null,
    group: { id: 'kitchen', name: 'The kitchen' },
  };
  mockUnsent.mockResolvedValueOnce(kept);
  mockParams = { selectedGroup: { id: 'attic', name: 'The attic' } };
  render(<PostToGroupContainer />);
  await pass(0);
  write(text);
  expect(screen.getByText(`The ${id}`)).toBeOnTheScreen();
  press(strings.labels.post);
  expect(mockSend.mock.calls[0]?.[0]).toMatchObject({ text, group: { id } });
});

test('a kept text that is found late leaves alone whoever has chosen a forum', async () => {
  let find = (_kept: object) => {};
  mockUnsent.mockReturnValueOnce(new Promise((resolve) => (find = resolve)));
  render(<PostToGroupContainer />);
  press('Choose a forum');
  await pass(300);
  choose();
  await pass(1000);
  find({ id: 'x', text: 'Soup', photo: null, group: { id: 'attic', name: 'The attic' } });
  await pass(0);
  expect(screen.queryByDisplayValue('Soup')).toBeNull();
  expect(screen.getByText('The kitchen')).toBeOnTheScreen();
});

test('an edit is saved once it says something new, and stays open until it is', async () => {
  const onEdit = jest.fn();
  mockParams = { text: 'Tea', isEditing: true, activityId: 'p', onEdit };
  mockEdit.mockResolvedValueOnce(undefined).mockResolvedValueOnce({ id: 'p' });
  render(<PostToGroupContainer />);
  expect(screen.queryByText('Add a photo')).toBeNull();
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  for (const text of [' ', 'x'.repeat(2001)]) {
    write(text);
    expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  }
  write(` ${'x'.repeat(2000)} `);
  expect(screen.getByRole('button', { name: 'Save' })).toBeEnabled();
  write('Tea? ');
  press(strings.labels.save);
  await pass(1000);
  expect(mockClose).not.toHaveBeenCalled();
  retry();
  await pass(0);
  expect(mockEdit.mock.calls).toEqual([['p', 'Tea?'], ['p', 'Tea?']]); // prettier-ignore
  expect(onEdit.mock.calls).toEqual([[{ id: 'p' }]]);
  expect(mockClose).toHaveBeenCalledTimes(1);
});

test('an edit that fails once a newer one is on its way isn’t offered again', async () => {
  mockParams = { text: 'Tea', isEditing: true, activityId: 'p' };
  let fail = () => {};
  mockEdit.mockReturnValueOnce(new Promise((_, reject) => (fail = () => reject(new Error()))));
  mockEdit.mockResolvedValueOnce(undefined);
  for (const text of ['Tea?', 'Soup?']) {
    render(<PostToGroupContainer />);
    write(text);
    press(strings.labels.save);
    if (text === 'Tea?') screen.unmount();
  }
  await pass(0);
  fail();
  await pass(0);
  expect(mockAlert).toHaveBeenCalledTimes(1);
  mockEdit.mockResolvedValueOnce({ id: 'p' });
  retry();
  await pass(0);
  expect(mockEdit).toHaveBeenLastCalledWith('p', 'Soup?');
});

test('an edit that a reload left without its text is none any more', () => {
  mockParams = { isEditing: 'true', activityId: 'p' };
  render(<PostToGroupContainer />);
  expect(screen.queryByRole('button', { name: 'Save' })).toBeNull();
  expect(screen.getByText('Choose a forum')).toBeOnTheScreen();
});

test.each([
  ['chats', 1],
  ['groupChatChannel/1', 1],
  ['groups/1', 0],
])('a link to "%s" closes it: %i', (link, times) => {
  render(<PostToGroupContainer />);
  act(() => notificationEventBus.trigger('APP_EVENT', { link }));
  expect(mockClose).toHaveBeenCalledTimes(times);
});
