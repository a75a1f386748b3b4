/*
 * Checks how large images become in a conversation, and how text and image bubbles look and react
 * to presses. The size table calls `fitImage` directly, while the other tests render a bubble
 * inside a store provider and act on it through `screen`. All of them derive their data from one
 * text message and one photo, which share sender and time.
 */
import { fireEvent, render, screen, within } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import { createAppStore, type ChatMessage } from '@/store';
import { ChatFileMessage } from './ChatFileMessage';
import { ChatUserMessage } from './ChatUserMessage';
import { fitImage } from './fitImage';

// The maximum width is 60% of the window, so 234 for 390. For 600 × 800, the scale to the height
// of 452 is 0.565 and gives a width of 339. That exceeds 234, so the height is scaled again to
// 255. For 3024 × 4032, the second scaling gives about 50, which is raised to the minimum of 128.
test.each([
  [800, 600, 390, 234, 175],
  [600, 800, 390, 234, 255],
  [100, 100, 390, 234, 234],
  [300, 1000, 390, 135, 452],
  [100, 1000, 390, 128, 452],
  [3024, 4032, 390, 234, 128],
  [1000, 1000, 1024, 377, 452],
])('shows an image of %d × %d in a window of %d as %d × %d', (width, height, window, ...size) => {
  // Relies on `fitImage` returning the width before the height.
  expect(Object.values(fitImage({ width, height }, 0.6 * window))).toEqual(size);
});

const sender = { userId: 'bea', nickname: 'Bea', profileUrl: 'https://x.test/bea.png' };
/**
 * The time is built from local date parts, so it reads 3:05 PM in any time zone.
 */
const message: ChatMessage = {
  messageId: 1,
  messageType: 'user',
  message: 'Hello',
  createdAt: new Date(2026, 0, 1, 15, 5).getTime(),
  sender,
  channelUrl: 'c',
};
/**
 * Plain http, so that the URL that is loaded can be told from the one passed to `onPressImage`.
 */
const photo: ChatMessage = { ...message, messageType: 'file', url: 'http://x.test/a.png' };

const { store } = createAppStore();
const renderBubble = (bubble: React.ReactElement) =>
  render(<Provider store={store}>{bubble}</Provider>);
/**
 * Lists the contents of the texts in the order they are rendered, which shows what stands above
 * what.
 */
const getTexts = () =>
  screen.getAllByText(/./).map((text) => within(text).getByText(/./).props.children);
/**
 * Takes the last image in the tree, which skips any image rendered before it. Call it again after
 * an event, because the props may have changed.
 */
const getImage = () => screen.UNSAFE_getAllByType(Image).at(-1)!;

test('the avatar opens the sender’s profile, unless their account was deleted', () => {
  const onPressAvatar = jest.fn();
  const props = { message, isUser: false, showAvatar: true, showUsername: true, onPressAvatar };
  renderBubble(<ChatUserMessage {...props} />);
  fireEvent.press(screen.getByRole('button', { name: 'Bea' }));
  expect(onPressAvatar.mock.calls).toEqual([[message]]);

  // From here on, `screen` refers to this second render.
  renderBubble(<ChatUserMessage {...props} containsDeletedUser />);
  expect(screen.getByText('Deleted Account')).toBeOnTheScreen();
  expect(screen.queryByText('Bea')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'Deleted Account' }));
  // Still the one call from the first bubble, so the press on the deleted account had no effect.
  expect(onPressAvatar).toHaveBeenCalledTimes(1);
});

test('shows the time above the member’s own message, but no name', () => {
  renderBubble(<ChatUserMessage message={message} isUser showAvatar showUsername showTimestamp />);
  // The message's content isn't compared, only that it comes after the time.
  expect(getTexts()).toEqual(['3:05 PM', expect.anything()]);
  expect(screen.queryByRole('button')).toBeNull();
});

test('opens an image, and shows its time once it is loaded', () => {
  const onPressImage = jest.fn();
  renderBubble(
    <ChatFileMessage message={photo} isUser showAvatar showMessageInfo {...{ onPressImage }} />,
  );
  expect(getImage().props.source).toEqual({ uri: 'https://x.test/a.png' });
  expect(screen.queryByText('3:05 PM')).toBeNull();
  // The scale of 0.452 gives a width of 45.2, which is raised to the minimum of 128.
  fireEvent(getImage(), 'load', { source: { width: 100, height: 1000 } });
  expect(screen.getByText('3:05 PM')).toBeOnTheScreen();
  expect(StyleSheet.flatten(getImage().props.style)).toMatchObject({ width: 128, height: 452 });
  fireEvent.press(screen.getByRole('button', { name: 'Photo, 3:05 PM' }));
  // The handler gets the URL as it is in the message, not the https one that was loaded.
  expect(onPressImage.mock.calls).toEqual([['http://x.test/a.png']]);
});

test.each(['messageEmoji', 'matchRequest'])('shows images of the type %s small', (customType) => {
  const onPressImage = jest.fn();
  const emoji = { ...photo, customType };
  renderBubble(
    <ChatFileMessage message={emoji} isUser showAvatar showMessageInfo {...{ onPressImage }} />,
  );
  fireEvent(getImage(), 'load', { source: { width: 400, height: 400 } });
  expect(StyleSheet.flatten(getImage().props.style)).toMatchObject({ width: 45, height: 45 });
  expect(screen.queryByText('3:05 PM')).toBeNull();
  // Found by its label, since an emoji doesn't have the button role.
  fireEvent.press(screen.getByLabelText('Photo'));
  expect(onPressImage).not.toHaveBeenCalled();
});
