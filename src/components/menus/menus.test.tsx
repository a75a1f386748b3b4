/*
 * Tests the bottom sheet, the three-dot menu and the popover through what they render and which
 * actions they run. Fake timers step through the animations, and the modal's iOS events are sent
 * by hand because nothing else emits them here. The items are shared by the tests, so their mocks
 * are cleared before each one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Modal, Text, View, type MeasureOnSuccessCallback } from 'react-native';
import { BottomSheetHost } from './BottomSheetHost';
import { showActionSheet } from './bottomSheet';
import { KebabMenu } from './KebabMenu';
import { PopoverRenderer } from './PopoverRenderer';

const items = [
  { label: 'Edit', action: jest.fn() },
  { label: 'Delete', action: jest.fn() },
];
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

/**
 * The asynchronous variant also lets promises continue between timers, which `KebabMenu` needs as
 * it awaits the closing animation.
 */
const advanceTime = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
/** iOS emits `onShow` when the modal has appeared, and then `onDismiss` when it has disappeared. */
const emit = (event: 'show' | 'dismiss') => fireEvent(screen.UNSAFE_getByType(Modal), event);

// Each case closes the menu in another way, with the expected number of "Delete" calls. The
// presses are functions because nothing is rendered yet when the table is built.
test.each([
  ['an item', () => fireEvent.press(screen.getByText('Delete')), 1],
  ['Cancel', () => fireEvent.press(screen.getByText('Cancel')), 0],
  ['Back', () => fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose'), 0],
])('closes the bottom sheet with %s', async (_case, press, calls) => {
  render(<BottomSheetHost />);
  act(() => showActionSheet(items, 'This post'));
  emit('show');
  // The first menu is still open, so this one must be dropped, not queued.
  act(() => showActionSheet([{ label: 'Another one', action: () => {} }]));
  expect(screen.getByText('This post')).toBeOnTheScreen();
  expect(screen.queryByText('Another one')).toBeNull();
  fireEvent.press(screen.getByText('Edit')); // the second tap of an accidental double tap
  await advanceTime(300);
  press();
  await advanceTime(300);
  // The animation is over, but the action has to wait until iOS reports that the modal is gone.
  expect(items[1]?.action).not.toHaveBeenCalled();
  emit('dismiss');
  expect(items[1]?.action).toHaveBeenCalledTimes(calls);
  expect(items[0]?.action).not.toHaveBeenCalled();
  expect(screen.UNSAFE_queryByType(Modal)).toBeNull();
});

test('opens another menu after one was closed before iOS could show it', async () => {
  render(<BottomSheetHost />);
  act(() => showActionSheet(items));
  // Without a "show" event there is no "dismiss" either, so closing must not wait for it.
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  await advanceTime(300);
  act(() => showActionSheet([{ label: 'Another one', action: () => {} }]));
  expect(screen.getByText('Another one')).toBeOnTheScreen();
});

test('ignores taps on other items while the menu is closing', async () => {
  // Reports a button of 44 by 44 at (340, 440) at once. The menu only opens after a measurement.
  jest
    .spyOn(View.prototype, 'measure')
    .mockImplementation((done) => (done as MeasureOnSuccessCallback)(0, 0, 44, 44, 340, 440));
  render(<KebabMenu menuItems={items} />);
  fireEvent.press(screen.getByRole('button', { name: 'More' }));
  fireEvent.press(screen.getByText('Edit'));
  // No time has passed since the first tap, so the menu is still closing and only "Edit" may run.
  fireEvent.press(screen.getByText('Delete'));
  await advanceTime(300);
  expect(items.map(({ action }) => action.mock.calls.length)).toEqual([1, 0]);
  expect(screen.queryByText('Delete')).toBeNull();
});

test('renders no menu button without items', () => {
  render(<KebabMenu menuItems={[]} />);
  expect(screen.queryByRole('button')).toBeNull();
});

test('keeps a long menu inside the window if its button is in the middle', () => {
  const windowLayout = { x: 0, y: 0, width: 390, height: 844 };
  const triggerLayout = { x: 340, y: 440, width: 44, height: 44 };
  render(
    <PopoverRenderer layouts={{ windowLayout, triggerLayout }} placement="bottom">
      <Text>Pin</Text>
    </PopoverRenderer>,
  );
  const layout = { x: 0, y: 0, width: 220, height: 390 };
  // No real layout happens in the test, so the size is sent as an event, which reaches the card's
  // `onLayout` from the text inside it.
  fireEvent(screen.getByText('Pin'), 'layout', { nativeEvent: { layout } });
  // Below the button, the menu would start at 440 + 44 - 15 = 469. The limit moves it up to 440.
  expect(screen.root).toHaveStyle({ top: 844 - 390 - 14 });
});
