import { fireEvent, render, screen } from '@testing-library/react-native';
import { initialState } from '@/store/user/initialState';
import { ProfileScreen } from './ProfileScreen';

const member = {
  id: 'ann',
  displayName: 'Ann',
  aboutMe: 'I run a hardware store.',
  diseaseType: 'Stage I',
  topics: { a: 'Moving again' },
  showMoreInfoButton: true,
};
const shared = { loggedInUser: initialState, postCount: 3, showMessageButton: true };
jest.useFakeTimers();
const isThere = (text: string) => screen.queryByText(text) !== null;

test('of a community manager only the public side shows, and how to ask', () => {
  render(
    <ProfileScreen {...shared} user={{ ...member, permissions: { showAdminProfile: true } }} />,
  );
  const isShown = ['I run a hardware store.', 'Posts', 'Say hello', 'Community member'].map(
    isThere,
  );
  expect(isShown).toEqual([true, true, false, false]);
  expect(['Add more information', 'My condition', 'Moving again'].some(isThere)).toBe(false);
  expect(isThere('To ask questions, please mention Ann in the group conversation')).toBe(true);
});

test('the own profile can be edited and added to', () => {
  const onPressEdit = jest.fn();
  const onPressMoreInfo = jest.fn();
  const own = { ...shared, showMessageButton: false, isMyProfile: true };
  const { rerender } = render(
    <ProfileScreen {...own} {...{ onPressEdit, onPressMoreInfo }} user={member} />,
  );
  expect(isThere('Community member')).toBe(false);
  fireEvent.press(screen.getByRole('button', { name: 'Edit your profile' }));
  fireEvent.press(screen.getByRole('button', { name: 'Add more information' }));
  expect(onPressEdit).toHaveBeenCalledTimes(1);
  expect(onPressMoreInfo).toHaveBeenCalledTimes(1);
  rerender(<ProfileScreen {...own} user={{ ...member, showMoreInfoButton: false }} />);
  expect(isThere('Add more information')).toBe(false);
});
