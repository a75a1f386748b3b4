/*
 * Tests the pickers from the outside: they are opened through their refs, operated through events
 * on the rendered elements, and checked by their callbacks and by what is still on the screen.
 * Timers are fake, so sheets can finish their animations without real waiting.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { BirthDatePicker } from './BirthDatePicker';
import { DatePickerModal, type DatePickerHandle } from './DatePickerModal';
import { FullScreenInputSelect, type InputSelectHandle } from './FullScreenInputSelect';
import { PickerModalIOS, type PickerModalHandle } from './PickerModalIOS';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Needs two steps: the first `act` renders the change and runs the effects that start the
 * animations, the second lets them run. 1000 ms is well beyond the 200 ms fade after which a sheet
 * unmounts.
 */
const actAndWait = (change: () => void) => {
  act(change);
  act(() => {
    jest.advanceTimersByTime(1000);
  });
};

test('PickerModalIOS calls onChange for each turn of the wheel, but not for "Done"', () => {
  const picker = createRef<PickerModalHandle>();
  const onChange = jest.fn();
  // The second option has no code, so `onChange` must receive `undefined` for it and not a string.
  const options = [{ code: 'CA', text: 'Canada' }, { text: 'Elsewhere' }];
  render(
    <PickerModalIOS
      ref={picker}
      options={options}
      initialValue="CA"
      onChange={onChange}
      testID="wheel"
    />,
  );
  // Dismissing a picker that was never opened must leave it hidden.
  actAndWait(() => picker.current?.dismiss());
  expect(screen.queryByRole('button', { name: 'Done' })).toBeNull();

  actAndWait(() => picker.current?.togglePicker());
  const wheel = screen.getByTestId('wheel');
  // The last argument is the index, by which the option is found: 1 is "Elsewhere", 0 is "Canada".
  fireEvent(wheel, 'valueChange', '', 1);
  fireEvent(wheel, 'valueChange', 'CA', 0);
  actAndWait(() => fireEvent.press(screen.getByRole('button', { name: 'Done' })));
  expect(screen.queryByTestId('wheel')).toBeNull();
  // Compares the complete list of calls, so an additional one from "Done" would fail the test.
  expect(onChange.mock.calls).toEqual([
    [undefined, 'Elsewhere'],
    ['CA', 'Canada'],
  ]);
});

test('DatePickerModal passes the month, day and year to onDateChange', () => {
  const picker = createRef<DatePickerHandle>();
  const onDateChange = jest.fn();
  render(
    <DatePickerModal
      ref={picker}
      initialDate="1980-07-04"
      onDateChange={onDateChange}
      testID="date-wheel"
    />,
  );
  actAndWait(() => picker.current?.toggleDatePicker());
  expect(picker.current?.isPickerShown()).toBe(true);
  const wheel = screen.getByTestId('date-wheel');
  // Months count from 0, so 6 is July. The hour is 12 because the wheel starts at noon.
  expect(wheel.props.date).toBe(new Date(1980, 6, 4, 12).getTime());
  // Month 2 is March, which the modal passes on by name.
  fireEvent(wheel, 'change', { nativeEvent: { timestamp: new Date(1990, 2, 5).getTime() } });
  expect(onDateChange).toHaveBeenCalledWith(['March', 5, 1990]);
  actAndWait(() => picker.current?.hide());
  expect(picker.current?.isPickerShown()).toBe(false);
});

// In old years, the wheel's time can be an hour behind JavaScript's, or an hour ahead.
test.each(['1960-04-10', undefined])('the date wheel starts at noon: %s', (birthDate) => {
  render(<BirthDatePicker birthDate={birthDate} onDateChange={() => {}} testID="date-wheel" />);
  expect(new Date(screen.getByTestId('date-wheel').props.date).getHours()).toBe(12);
});

test('FullScreenInputSelect closes when an option is selected', () => {
  const list = createRef<InputSelectHandle>();
  const onSelect = jest.fn();
  // The code is `false` on purpose: a falsy code must be reported like any other.
  const no = { code: false, text: 'No' };
  const options = [no, { code: true, text: 'Yes' }];
  render(<FullScreenInputSelect ref={list} options={options} onSelect={onSelect} />);
  act(() => list.current?.show());
  fireEvent.press(screen.getByRole('radio', { name: 'No' }));
  expect(onSelect).toHaveBeenCalledWith(no);
  // No timers need to run here, because the list is removed as soon as its state changes.
  expect(screen.queryByRole('radio')).toBeNull();
});
