/*
 * Checks by which presses three notices can be left. Each test renders one with a mocked `hide`,
 * presses its text or its buttons and counts the calls. A press on the text matters as much as one
 * on a button: it closes InfoMessageModal when that gets `hide`, but must not close the two
 * notices that hold it back.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { QVText } from '../QVText';
import { InfoMessageModal } from './InfoMessageModal';
import { PushOptInSettingsModal } from './PushOptInSettingsModal';
import { UsernameChangedNotice } from './UsernameChangedNotice';

/**
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables only if their
 * names start with `mock`. The arrow function around the call delays reading this constant until a
 * press, when it has been initialised.
 */
const mockOpenSettings = jest.fn(async () => {});
jest.mock('@/services/push/PushNotificationService', () => ({
  PushNotificationService: { openSettings: () => mockOpenSettings() },
}));

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

test('InfoMessageModal calls hide on a tap on the card or on its close button', () => {
  const hide = jest.fn();
  render(
    <InfoMessageModal label="News" isVisible showCloseButton hide={hide}>
      <QVText>Three to 18 characters</QVText>
    </InfoMessageModal>,
  );
  // The text has no handler of its own; the press reaches the card around it.
  fireEvent.press(screen.getByText('Three to 18 characters'));
  expect(hide).toHaveBeenCalledTimes(1);
  press('Close');
  expect(hide).toHaveBeenCalledTimes(2);
});

test('UsernameChangedNotice keeps showing the old name, and closes only by its buttons', () => {
  const hide = jest.fn();
  const onPressChange = jest.fn();
  const renderNotice = (oldDisplayName: string) => (
    <UsernameChangedNotice
      isVisible
      user={{ photos: [], oldDisplayName, displayName: 'Marigold_71' }}
      {...{ hide, onPressChange }}
    />
  );
  render(renderNotice('Marigold'));
  // Imitates the old name being removed from the member's record while the notice is open.
  screen.rerender(renderNotice(''));
  // Finding this text proves that the name of the first render was kept. The press itself must do
  // nothing.
  fireEvent.press(screen.getByText('Your former username - Marigold'));
  expect(hide).not.toHaveBeenCalled();
  expect(screen.getByText('Your new username - Marigold_71')).toBeOnTheScreen();
  press('Change it');
  expect(onPressChange).toHaveBeenCalledTimes(1);
  press('I like it');
  // Still one call in total, so "Change it" did not call `hide` by itself.
  expect(hide).toHaveBeenCalledTimes(1);
});

test('opening the phone’s settings closes PushOptInSettingsModal', () => {
  const hide = jest.fn();
  render(<PushOptInSettingsModal isVisible user={{ photos: [] }} hide={hide} />);
  fireEvent.press(screen.getByText('2. Tap Notifications.'));
  expect(hide).not.toHaveBeenCalled();
  press('Open Settings');
  expect(mockOpenSettings).toHaveBeenCalledTimes(1);
  // Checked straight after the press, without awaiting anything: closing doesn't wait for the
  // settings.
  expect(hide).toHaveBeenCalledTimes(1);
});
