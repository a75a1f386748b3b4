import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Modal } from 'react-native';
import { BottomSheetHost } from './BottomSheetHost';
import { showActionSheet } from './bottomSheet';
import { KebabMenu } from './KebabMenu';

const items = [
  { label: 'Edit', action: jest.fn() },
  { label: 'Delete', action: jest.fn() },
];
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
/** iOS says when a page over the others has left. */
const leave = async () => {
  await pass(300);
  act(() => void screen.UNSAFE_queryByType(Modal)?.props.onDismiss?.());
};

test.each([
  ['an entry', () => fireEvent.press(screen.getByText('Delete')), 1],
  ['Cancel', () => fireEvent.press(screen.getByText('Cancel')), 0],
  ['Back', () => fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose'), 0],
])('a sheet left by %s', async (_case, press, calls) => {
  render(<BottomSheetHost />);
  act(() => showActionSheet(items, 'This post'));
  act(() => showActionSheet([{ label: 'Another one', action: () => {} }]));
  expect(screen.getByText('This post')).toBeOnTheScreen();
  expect(screen.queryByText('Another one')).toBeNull();
  fireEvent.press(screen.getByText('Edit')); // the second tap of somebody hasty
  await pass(300);
  press();
  expect(items[1]?.action).not.toHaveBeenCalled();
  await leave();
  expect(items[1]?.action).toHaveBeenCalledTimes(calls);
  expect(items[0]?.action).not.toHaveBeenCalled();
  expect(screen.UNSAFE_queryByType(Modal)).toBeNull();
});

test('a menu without entries has no button', () => {
  render(<KebabMenu menuItems={[]} />);
  expect(screen.queryByRole('button')).toBeNull();
});
