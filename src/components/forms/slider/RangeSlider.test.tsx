/*
 * Checks the thumb arithmetic with plain values first, then the rendered slider with simulated
 * touches. The component tests share a wrapper that keeps the values in state, as a form would,
 * and a mock that records what `onChange` reports. The layout event before each of them makes one
 * point equal one value, so touch positions convert easily.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { moveThumb, getTouchedThumbIndex } from './moveThumb';
import { RangeSlider } from './RangeSlider';

const scale = { min: 17, max: 75, step: 1 };

// A gap of 7.2 is rounded up to 8 whole steps, so the upper thumb stops at 30 + 8 = 38.
test.each([
  ['to the nearest step', [17, 75], 0, 30.4, 0, [30, 75]],
  ['not past the end of the scale', [17, 75], 1, 99, 0, [17, 75]],
  ['not past the other thumb', [30, 40], 0, 50, 0, [40, 40]],
  ['not closer than the minimum distance', [30, 40], 1, 31, 7.2, [30, 38]],
  ['away from a thumb that was already too close', [30, 33], 1, 31, 7.2, [30, 38]],
])('moveThumb moves a thumb %s', (_, values, thumb, value, gap, moved) => {
  expect(moveThumb(values, thumb, value, scale, gap)).toEqual(moved);
});

test.each([
  ['the closer thumb', [20, 60], 30, 0],
  ['the closer thumb', [20, 60], 50, 1],
  ['undefined if both thumbs are at the touched value', [20, 20], 20.3, undefined],
  ['the lower thumb if both are above the touched value', [20, 20], 18, 0],
  ['the only thumb', [20], 70, 0],
])('getTouchedThumbIndex returns %s', (_, values, value, thumb) => {
  expect(getTouchedThumbIndex(values, value, scale)).toBe(thumb);
});

describe('RangeSlider', () => {
  const mockOnChange = jest.fn();
  function AgeSlider() {
    const [values, setValues] = useState([0, 100]);
    return (
      <RangeSlider
        min={0}
        max={100}
        values={values}
        onChange={(next) => {
          mockOnChange(next);
          setValues(next);
        }}
        labels={['From', 'To']}
        minDistance={40}
      />
    );
  }
  // Both positions are equal, as if the slider began at the screen's left edge. A drag's start
  // reads `locationX`, its moves the change in `pageX`.
  const createTouchEvent = (pageX: number) => ({ nativeEvent: { pageX, locationX: pageX } });
  const getValue = (label: string) => screen.getByLabelText(label).props['aria-valuenow'];

  beforeEach(() => {
    jest.useFakeTimers();
    mockOnChange.mockClear();
    render(<AgeSlider />);
    // 128 points less the thumb's 28 leave 100 points for 100 values: value 0 is at 14, and 100 at
    // 114.
    fireEvent(screen.root, 'layout', { nativeEvent: { layout: { width: 128 } } });
  });
  afterEach(() => jest.useRealTimers());

  test('is adjustable for screen readers, which read its value', () => {
    // Like iPhones, the query ignores `accessibilityRole` if there is a `role`.
    const thumb = screen.getByRole('adjustable', { name: 'To' });
    expect(thumb).toHaveAccessibilityValue({ text: '100' });
  });

  test('throttles onChange during a drag, and always reports the last values', () => {
    // On Android, `true` keeps the list around the slider from scrolling.
    expect(fireEvent(screen.root, 'responderGrant', createTouchEvent(114))).toBe(true);
    // The fake clock stands still, so these moves wait for the throttle. The last one gives 100 +
    // (80 - 114) = 66.
    for (const pageX of [100, 90, 80])
      fireEvent(screen.root, 'responderMove', createTouchEvent(pageX));
    expect(getValue('To')).toBe(66);
    expect(mockOnChange.mock.calls).toEqual([[[0, 100]]]);
    fireEvent(screen.root, 'responderRelease', createTouchEvent(80));
    expect(mockOnChange.mock.lastCall).toEqual([[0, 66]]);
    // The release has already flushed the pending values, so a leftover timer must not report them
    // again.
    jest.runAllTimers();
    expect(mockOnChange).toHaveBeenCalledTimes(2);
  });

  test('keeps the minimum distance between the thumbs, also for accessibility actions', () => {
    // Dragging the lower thumb from 0 towards 100 stops it at 100 - 40 = 60, and the increment to
    // 61 is held back too.
    fireEvent(screen.root, 'responderGrant', createTouchEvent(14));
    fireEvent(screen.root, 'responderMove', createTouchEvent(114));
    fireEvent(screen.root, 'responderRelease', createTouchEvent(114));
    const increment = { nativeEvent: { actionName: 'increment' } };
    fireEvent(screen.getByLabelText('From'), 'accessibilityAction', increment);
    expect([getValue('From'), getValue('To')]).toEqual([60, 100]);
  });
});
