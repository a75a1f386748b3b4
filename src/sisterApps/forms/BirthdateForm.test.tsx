/*
 * Fills in the three fields, presses "Next" and checks the submitted date and the visible text.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { BirthdateForm } from './BirthdateForm';

// Each row holds month, day, year, the expected date (undefined if nothing may be submitted) and a
// text that must be on screen. The first row also covers padding.
test.each([
  ['7', '4', '1980', '1980-07-04', 'When were you born?'],
  ['02', '30', '1980', undefined, 'Enter a valid birthdate'],
  ['12', '31', '2020', undefined, 'You must be at least 18 years old.'],
  ['', '4', '1980', undefined, 'Please enter your birthdate'],
])('%s / %s / %s', (month, day, year, submitted, message) => {
  const onPressNext = jest.fn();
  render(<BirthdateForm onPressNext={onPressNext} onPressBirthdateHelp={() => {}} />);
  const typed = { Month: month, Day: day, Year: year };
  for (const [label, text] of Object.entries(typed)) {
    fireEvent.changeText(screen.getByLabelText(label), text);
    // `changeText` doesn't blur the field, and blur is what pads "7" to "07".
    fireEvent(screen.getByLabelText(label), 'blur');
  }
  fireEvent.press(screen.getByRole('button', { name: 'Next' }));
  expect(onPressNext.mock.calls).toEqual(submitted ? [[submitted]] : []);
  expect(screen.queryByText(message)).toBeOnTheScreen();
});
