import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { moveThumb, thumbAt } from './moveThumb';
import { RangeSlider } from './RangeSlider';

const years = { min: 17, max: 75, step: 1 };

test.each([
  ['a value between two stops', [17, 75], 0, 30.4, 0, [30, 75]],
  ['past the end', [17, 75], 1, 99, 0, [17, 75]],
  ['past the other thumb', [30, 40], 0, 50, 0, [40, 40]],
  ['too near to the other thumb', [30, 40], 1, 31, 7.2, [30, 38]],
  ['a range that is narrower already', [30, 33], 1, 31, 7.2, [30, 38]],
])('moves a thumb: %s', (_, values, thumb, value, gap, moved) => {
  expect(moveThumb(values, thumb, value, years, gap)).toEqual(moved);
});

test.each([
  ['the nearer one', [20, 60], 30, 0],
  ['the nearer one', [20, 60], 50, 1],
  ['none yet of two that have met', [20, 20], 20.3, undefined],
  ['of two that have met the one that way', [20, 20], 18, 0],
  ['the only one', [20], 70, 0],
])('a touch means %s', (_, values, value, thumb) => {
  expect(thumbAt(values, value, years)).toBe(thumb);
});

describe('a drag', () => {
  const told = jest.fn();
  function Ages() {
    const [values, setValues] = useState([0, 100]);
    return (
      <RangeSlider
        min={0}
        max={100}
        values={values}
        onChange={(next) => {
          told(next);
          setValues(next);
        }}
        labels={['From', 'To']}
        minDistance={40}
      />
    );
  }
  const at = (pageX: number) => ({ nativeEvent: { pageX, locationX: pageX } });
  const valueOf = (label: string) => screen.getByLabelText(label).props['aria-valuenow'];

  beforeEach(() => {
    jest.useFakeTimers();
    told.mockClear();
    render(<Ages />);
    fireEvent(screen.root, 'layout', { nativeEvent: { layout: { width: 128 } } });
  });
  afterEach(() => jest.useRealTimers());

  test('tells the form now and then, and where it ended in any case', () => {
    fireEvent(screen.root, 'responderGrant', at(114));
    for (const pageX of [100, 90, 80]) fireEvent(screen.root, 'responderMove', at(pageX));
    expect(valueOf('To')).toBe(66);
    expect(told.mock.calls).toEqual([[[0, 100]]]);
    fireEvent(screen.root, 'responderRelease', at(80));
    expect(told.mock.lastCall).toEqual([[0, 66]]);
    jest.runAllTimers();
    expect(told).toHaveBeenCalledTimes(2);
  });

  test('keeps the thumbs apart, for screen readers as well', () => {
    fireEvent(screen.root, 'responderGrant', at(14));
    fireEvent(screen.root, 'responderMove', at(114));
    fireEvent(screen.root, 'responderRelease', at(114));
    const increment = { nativeEvent: { actionName: 'increment' } };
    fireEvent(screen.getByLabelText('From'), 'accessibilityAction', increment);
    expect([valueOf('From'), valueOf('To')]).toEqual([60, 100]);
  });
});
