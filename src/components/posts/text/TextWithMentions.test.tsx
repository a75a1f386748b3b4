/*
 * Renders texts with mentions against a real store and checks which parts can be tapped and when
 * "See More" appears. The first two tests take the path that counts characters, and the last one
 * the Android path that counts lines. Since no layout happens here, that test reports line counts
 * itself.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { Provider } from 'react-redux';
import * as device from '@/resources/device';
import { bindActions, createAppStore } from '@/store';
import { TextWithMentions } from './TextWithMentions';

/**
 * One store serves all tests, so the block set in the first one remains in the later ones.
 */
const { store } = createAppStore();
const onPressMention = jest.fn();
const ann = { id: 'ann', data: { name: 'Ann' } };
const eve = { id: 'eve', data: { name: 'Eve' } };
const renderText = (text: string) =>
  render(
    <Provider store={store}>
      <TextWithMentions
        text={text}
        users={[ann, eve]}
        onPressMention={onPressMention}
        phoneTruncateCharNumber={320}
        tabletTruncateLineNumber={7}
      />
    </Provider>,
  );

test('makes mentions tappable, except those of blocked members', async () => {
  await bindActions(store.dispatch).setUserProfile({ blockedByUserIds: ['eve'] });
  renderText('For @ann and @Eve');
  expect(screen.getAllByRole('link')).toHaveLength(1);
  fireEvent.press(screen.getByText('@ann'));
  expect(onPressMention.mock.calls).toEqual([[ann]]);
});

test('expands a long text on "See More", and shortens the next text again', () => {
  // Exactly at the limit, so nothing is cut. One more character makes 321 and cuts at the last
  // space.
  const words = 'word '.repeat(64); // 320 characters
  const { rerender } = renderText(words);
  expect(screen.queryByText('See\u00a0More')).toBeNull();
  const update = (text: string) =>
    rerender(
      <Provider store={store}>
        <TextWithMentions text={text} phoneTruncateCharNumber={320} />
      </Provider>,
    );
  update(`${words}!`);
  expect(screen.getByText(`${words.trim()}... See\u00a0More`)).toBeOnTheScreen();
  fireEvent.press(screen.getByText('See\u00a0More'));
  expect(screen.getByText(`${words}!`)).toBeOnTheScreen();
  // The same length as the text before, so this shows that the expanded state belongs to the text
  // itself and not to its length.
  update(`${words}?`);
  expect(screen.getByText('See\u00a0More')).toBeOnTheScreen();
});

test('shows "See More" on Android if larger type makes a text too long', () => {
  jest.replaceProperty(device, 'isAndroid', true as never);
  // 200 characters may need 13 lines of 16, more than the limit of 7, so the hidden copy is
  // rendered for counting. It comes after the visible text, hence `at(-1)`.
  renderText('word '.repeat(40));
  const layOut = (lineCount: number) => {
    const hiddenCopy = screen.getAllByText(/word/, { includeHiddenElements: true }).at(-1);
    const lines = Array(lineCount).fill({});
    if (hiddenCopy) fireEvent(hiddenCopy, 'textLayout', { nativeEvent: { lines } });
  };
  layOut(5);
  expect(screen.queryByText('See\u00a0More')).toBeNull();
  // A new font scale changes the key of `LimitedLines`, which drops the count of 5 and measures
  // again. Now 10 lines exceed 7.
  const window = { ...Dimensions.get('window'), fontScale: 3 };
  act(() => Dimensions.set({ window }));
  layOut(10);
  expect(screen.getByText('See\u00a0More')).toBeOnTheScreen();
});
