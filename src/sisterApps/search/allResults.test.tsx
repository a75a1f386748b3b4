/*
 * Runs one scenario over three result lists: no hits render nothing, unwanted people are left out,
 * a pressed row reports its item, and the button reports the index of its segment. The lists share
 * one store, which holds the blocked ids, and two mocks, which record the presses.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { bindActions, createAppStore, type UserState } from '@/store';
import { AllResultsDiscoverList } from './AllResultsDiscoverList';
import { AllResultsGroupsList } from './AllResultsGroupsList';
import { AllResultsMembersList } from './AllResultsMembersList';

const { store } = createAppStore();
const { setUserProfile } = bindActions(store.dispatch);
const renderWithStore = (element: ReactElement) =>
  render(<Provider store={store}>{element}</Provider>);
/**
 * Covers both directions: one id that the user has blocked, and one that has blocked the user.
 */
const blockedMembers = { blockedUserIds: ['eve'], blockedByUserIds: ['ivo'] };
beforeEach(() => setUserProfile({ ...blockedMembers, hiddenUserIds: [], reportedPostIds: [] }));
/**
 * A function, so that the state is read after the setup of the test has run and not when the file
 * loads.
 */
const user = (): UserState => store.getState().user;

const authorIds = ['bea', 'eve', 'ivo'];
/**
 * The author's id is part of the text, so a blocked author can be recognised on screen by name.
 */
const posts = authorIds.map((id) => ({
  objectID: id,
  object: `Hello from ${id}`,
  actor: { id, data: { name: id } },
  data: { feedId: 'tea' },
}));
const staff = { roleName: 'quorvane_user', role: { code: 'quorvane_user' } };
const members = [
  ...authorIds.map((id) => ({ objectID: id, id, userId: id, displayName: `I am ${id}` })),
  { objectID: 'tom', id: 'tom', displayName: 'I am staff', permissions: staff },
];
const articles = [{ objectID: 'a', title: 'Rain', type: 'article' }];

/**
 * The mocks are not cleared between cases, so the assertions look at the last call.
 */
const press = jest.fn();
const select = jest.fn();
const getSharedProps = () => ({ user: user(), handleIndexChange: select });

// The columns are the heading, the segment name, the segment index, the render function, the text
// of a row to press, and the fields expected in the pressed item.
test.each([
  [
    'Forum posts',
    'Forums',
    0,
    (noHits?: []) => (
      <AllResultsGroupsList
        {...getSharedProps()}
        hits={noHits ?? posts}
        groups={[]}
        onPressThread={press}
      />
    ),
    'Hello from bea',
    { id: 'bea', feedId: 'tea' },
  ],
  [
    'Members',
    'Members',
    1,
    (noHits?: []) => (
      <AllResultsMembersList {...getSharedProps()} hits={noHits ?? members} onPressMember={press} />
    ),
    'I am bea',
    { oauthId: 'bea' },
  ],
  [
    'Discover',
    'Discover',
    2,
    (noHits?: []) => (
      <AllResultsDiscoverList
        {...getSharedProps()}
        hits={noHits ?? articles}
        onPressDiscover={press}
      />
    ),
    'Rain',
    { objectID: 'a' },
  ],
])(
  'section "%s" omits blocked members and staff, and links to all results in %s',
  (title, segment, index, renderSection, row, pressedItem) => {
    // An empty array is not nullish, so it replaces the sample hits. The call without an argument
    // below falls back to them.
    const { toJSON } = renderWithStore(renderSection([]));
    expect(toJSON()).toBeNull();
    renderWithStore(renderSection());
    expect(screen.getByRole('heading', { name: title })).toBeOnTheScreen();
    expect(screen.queryByText(/eve|ivo|staff/)).toBeNull();
    fireEvent.press(screen.getByText(row));
    expect(press.mock.lastCall?.[0]).toMatchObject(pressedItem);
    fireEvent.press(screen.getByText(`See all results in ${segment}`));
    expect(select).toHaveBeenLastCalledWith(index);
  },
);
