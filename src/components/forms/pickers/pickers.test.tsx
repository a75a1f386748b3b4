import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { DatePickerModal, type DatePickerHandle } from './DatePickerModal';
import { FullScreenInputSelect, type InputSelectHandle } from './FullScreenInputSelect';
import { PickerModalIOS, type PickerModalHandle } from './PickerModalIOS';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const settle = (change: () => void) => {
  act(change);
  act(() => {
    jest.advanceTimersByTime(1000);
  });
};

test('the wheel reports every turn, and "Done" only closes it', () => {
  const picker = createRef<PickerModalHandle>();
  const onChange = jest.fn();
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
  settle(() => picker.current?.dismiss());
  expect(screen.queryByRole('button', { name: 'Done' })).toBeNull();

  settle(() => picker.current?.togglePicker());
  const wheel = screen.getByTestId('wheel');
  fireEvent(wheel, 'valueChange', '', 1);
  fireEvent(wheel, 'valueChange', 'CA', 0);
  settle(() => fireEvent.press(screen.getByRole('button', { name: 'Done' })));
  expect(screen.queryByTestId('wheel')).toBeNull();
  expect(onChange.mock.calls).toEqual([
    [undefined, 'Elsewhere'],
    ['CA', 'Canada'],
  ]);
});

test('a birth date comes as its parts', () => {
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
  settle(() => picker.current?.toggleDatePicker());
  expect(picker.current?.isPickerShown()).toBe(true);
  const wheel = screen.getByTestId('date-wheel');
  expect(wheel.props.date).toBe(new Date(1980, 6, 4).getTime());
  fireEvent(wheel, 'change', { nativeEvent: { timestamp: new Date(1990, 2, 5).getTime() } });
  expect(onDateChange).toHaveBeenCalledWith(['March', 5, 1990]);
  settle(() => picker.current?.hide());
  expect(picker.current?.isPickerShown()).toBe(false);
});

test('the full-screen list closes with a choice', () => {
  const list = createRef<InputSelectHandle>();
  const onSelect = jest.fn();
  const no = { code: false, text: 'No' };
  const options = [no, { code: true, text: 'Yes' }];
  render(<FullScreenInputSelect ref={list} options={options} onSelect={onSelect} />);
  act(() => list.current?.show());
  fireEvent.press(screen.getByRole('radio', { name: 'No' }));
  expect(onSelect).toHaveBeenCalledWith(no);
  expect(screen.queryByRole('radio')).toBeNull();
});
