/*
 * Checks that the header passes on presses even when "Next" is dimmed.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScreenHeader } from './ScreenHeader';

test('a dimmed "Next" button still reacts, and dots pass their index', () => {
  const next = jest.fn();
  const onIndicatorPress = jest.fn();
  render(
    <ScreenHeader
      enableDots
      selectedDot={1}
      nextEnabled={false}
      onPressNextButton={next}
      onIndicatorPress={onIndicatorPress}
    />,
  );
  fireEvent.press(screen.getByRole('button', { name: 'Next' }));
  // The label counts from 1 and the callback from 0, so the dot "3 / 4" reports index 2.
  fireEvent.press(screen.getByRole('button', { name: '3 / 4' }));
  expect(next).toHaveBeenCalledTimes(1);
  expect(onIndicatorPress).toHaveBeenCalledWith(2);
});
