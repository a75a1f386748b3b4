import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { bindActions, createAppStore, type UserState } from '@/store';
import { AllResultsDiscoverList } from './AllResultsDiscoverList';
import { AllResultsGroupsList } from './AllResultsGroupsList';
import { AllResultsMembersList } from './AllResultsMembersList';

const { store } = createAppStore();
const { setUserProfile } = bindActions(store.dispatch);
const show = (element: ReactElement) => render(<Provider store={store}>{element}</Provider>);
const blocks = { blockedUserIds: ['eve'], blockedByUserIds: ['ivo'] };
beforeEach(() => setUserProfile({ ...blocks, hiddenUserIds: [], reportedPostIds: [] }));
const user = (): UserState => store.getState().user;

const byEach = ['bea', 'eve', 'ivo'];
const posts = byEach.map((id) => ({
  objectID: id,
  object: `Hello from ${id}`,
  actor: { id, data: { name: id } },
  data: { feedId: 'tea' },
}));
const staff = { roleName: 'quorvane_user', role: { code: 'quorvane_user' } };
const members = [
  ...byEach.map((id) => ({ objectID: id, id, userId: id, displayName: `I am ${id}` })),
  { objectID: 'tom', id: 'tom', displayName: 'I am staff', permissions: staff },
];
const articles = [{ objectID: 'a', title: 'Rain', type: 'article' }];

const press = jest.fn();
const select = jest.fn();
const shared = () => ({ user: user(), handleIndexChange: select });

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
    const { toJSON } = show(section([]));
    expect(toJSON()).toBeNull();
    show(section());
    expect(screen.getByRole('heading', { name: title })).toBeOnTheScreen();
    expect(screen.queryByText(/eve|ivo|staff/)).toBeNull();
    fireEvent.press(screen.getByText(row));
    expect(press.mock.lastCall?.[0]).toMatchObject(pressed);
    fireEvent.press(screen.getByText(`See all results in ${segment}`));
    expect(select).toHaveBeenLastCalledWith(index);
  },
);
