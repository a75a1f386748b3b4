/*
 * Renders the choice components with a mocked callback and checks what presses pass to it. No
 * parent updates the props here, so a component has to keep showing the values it was rendered
 * with.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { RadioButtonFormOption } from './RadioButtonFormOption';
import { SettingsSwitchRow } from './SettingsSwitchRow';
import { TrueFalseInput } from './TrueFalseInput';

// `false` and `null` are values like any other: a truthiness check before the callback would drop
// them.
test.each([['stage-1'], [false], [null]])(
  'RadioButtonFormOption passes the value %p to onPress',
  (value) => {
    const onPress = jest.fn();
    render(
      <RadioButtonFormOption value={value} selected onPress={onPress} userPropertyKey="pathology">
        I’m not sure
      </RadioButtonFormOption>,
    );
    const option = screen.getByRole('radio', { name: 'I’m not sure', checked: true });
    fireEvent.press(option);
    // An option that is already selected still reports each press.
    fireEvent.press(option);
    expect(onPress.mock.calls).toEqual(Array(2).fill([value, 'I’m not sure', 'pathology']));
  },
);

test.each([
  [true, true, false],
  [false, false, true],
  [null, false, false],
  ['' as const, false, false],
])('TrueFalseInput with the value %p: yes is selected %s, no %s', (value, yes, no) => {
  const onChange = jest.fn();
  render(<TrueFalseInput value={value} onChange={onChange} />);
  fireEvent.press(screen.getByRole('radio', { name: 'Yes', checked: yes }));
  // `value` is unchanged after the press on Yes, so No is still expected in its initial state.
  fireEvent.press(screen.getByRole('radio', { name: 'No', checked: no }));
  expect(onChange.mock.calls).toEqual([[true], [false]]);
});

test('SettingsSwitchRow calls onChange, but only its parent changes the value', () => {
  const onChange = jest.fn();
  render(
    <SettingsSwitchRow
      on={false}
      onChange={onChange}
      subtext="Once a day"
      enableNotificationsSubtext
    >
      Daily match
    </SettingsSwitchRow>,
  );
  const toggle = screen.getByRole('switch', { name: 'Daily match' });
  fireEvent(toggle, 'valueChange', true);
  // The switch reports the value from its event, while the label computes `!on`. As `on` stays
  // `false`, both calls pass `true`.
  fireEvent.press(screen.getByText('Daily match'));
  expect(onChange.mock.calls).toEqual([[true], [true]]);
  expect(toggle).toHaveProp('value', false);
  expect(screen.getByText('Once a day')).toBeOnTheScreen();
  // A `subtext` replaces the notification hint, even though the flag for the hint is set.
  expect(screen.queryByText(/To enable notifications/)).toBeNull();
});

test('SettingsSwitchRow ignores presses while disabled', () => {
  const onChange = jest.fn();
  render(
    <SettingsSwitchRow on disabled onChange={onChange}>
      Daily match
    </SettingsSwitchRow>,
  );
  // Presses the label, which needs a `disabled` prop of its own besides that of the switch.
  fireEvent.press(screen.getByText('Daily match'));
  expect(onChange).not.toHaveBeenCalled();
});
