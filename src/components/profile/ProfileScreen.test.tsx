/*
 * Renders the whole screen and checks which texts appear for a community manager and for the
 * member's own profile. Both tests share one well-filled member record, so a text that is missing
 * was hidden by role or flag and not by a lack of data.
 */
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
const commonProps = { loggedInUser: initialState, postCount: 3, showMessageButton: true };
// The screen starts a timer when it mounts. Under fake timers it doesn't fire by itself, so no
// state update arrives in the middle of the assertions.
jest.useFakeTimers();
/**
 * A string has to match a whole text, and several matches would throw instead of returning true.
 */
const isVisible = (text: string) => screen.queryByText(text) !== null;

test('shows a community manager’s public fields only, and how to contact them', () => {
  render(
    <ProfileScreen
      {...commonProps}
      user={{ ...member, permissions: { showAdminProfile: true } }}
    />,
  );
  const visibility = ['I run a hardware store.', 'Posts', 'Say hello', 'Community member'].map(
    isVisible,
  );
  // "Say hello" is missing although `showMessageButton` is true, because the manager's role
  // overrides it.
  expect(visibility).toEqual([true, true, false, false]);
  expect(['Add more information', 'My condition', 'Moving again'].some(isVisible)).toBe(false);
  expect(isVisible('To ask questions, please mention Ann in the group conversation')).toBe(true);
});

test('offers to edit the member’s own profile and to add information', () => {
  const onPressEdit = jest.fn();
  const onPressMoreInfo = jest.fn();
  const ownProfileProps = { ...commonProps, showMessageButton: false, isMyProfile: true };
  const { rerender } = render(
    <ProfileScreen {...ownProfileProps} {...{ onPressEdit, onPressMoreInfo }} user={member} />,
  );
  expect(isVisible('Community member')).toBe(false);
  fireEvent.press(screen.getByRole('button', { name: 'Edit your profile' }));
  fireEvent.press(screen.getByRole('button', { name: 'Add more information' }));
  expect(onPressEdit).toHaveBeenCalledTimes(1);
  expect(onPressMoreInfo).toHaveBeenCalledTimes(1);
  // Only the flag differs in the record, so the button must follow it.
  rerender(<ProfileScreen {...ownProfileProps} user={{ ...member, showMoreInfoButton: false }} />);
  expect(isVisible('Add more information')).toBe(false);
});
