/*
 * Tests the filter sheets through what a member sees and presses: labels, options and the "Show
 * Results" button. The bottom sheet is replaced by its bare content and the geocoder by a mock, so
 * no test waits for an animation or a real lookup. Most tests end by checking what the shared
 * onShowResults mock received. The location tests also decide when a lookup answers, to cover
 * failures and late responses.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { findPosition, type Position } from '@/services/places/geocoder';
import { createAppStore } from '@/store';
import { FilterSheet } from './FilterSheet';
import { LocationFilterModal } from './LocationFilterModal';
import { noFilters } from './memberFilters';
import { MultiSelectFilterModal } from './MultiSelectFilterModal';
import { getDiagnosisPeriods } from './periods';
import { SingleSelectFilterModal } from './SingleSelectFilterModal';

// The real sheet ignores taps until its opening animation has ended.
jest.mock('@/components/overlays/BottomSheet', () => ({
  BottomSheet: ({ children }: { children: unknown }) => children,
}));
// Returns undefined until the location tests give it an implementation that returns a promise.
jest.mock('@/services/places/geocoder', () => ({ findPosition: jest.fn() }));

const onPressDismiss = jest.fn();
const onShowResults = jest.fn();
const sheetProps = { isVisible: true, onPressDismiss, onPressShowResults: onShowResults };
const press = (name: string) => fireEvent.press(screen.getByText(name));
// The mock is shared by all tests. Without this, calls from earlier tests would break the checks
// that nothing was submitted.
beforeEach(() => onShowResults.mockClear());

test('"Not diagnosed yet" can’t be combined with other options', () => {
  const options = getDiagnosisPeriods('2019');
  render(
    <MultiSelectFilterModal
      {...sheetProps}
      title="When"
      options={options}
      appliedCodes={['1-3']}
    />,
  );
  press('The same year as me');
  press('Show Results');
  // The codes come in the order of the options, not of the taps: "same" was pressed last but is
  // the first option.
  expect(onShowResults).toHaveBeenLastCalledWith(['same', '1-3']);
  press('Not diagnosed yet');
  press('Show Results');
  expect(onShowResults).toHaveBeenLastCalledWith(['not-yet']);
  // The exclusion works both ways: an ordinary option also deselects the exclusive one.
  press('20+ years ago');
  press('Show Results');
  expect(onShowResults).toHaveBeenLastCalledWith(['20+']);
});

test('"More" shows the remaining options, and a selected option stays selected while hidden', () => {
  const options = ['a', 'b', 'c', 'd', 'e'].map((code) => ({ code, text: `Option ${code}` }));
  render(
    <SingleSelectFilterModal
      {...sheetProps}
      title="One"
      options={options}
      selectedOptionCode="e"
    />,
  );
  // Of five options, three are shown at first, so the selected "e" is among the hidden ones.
  expect(screen.getAllByText(/Option|More/).map(({ props }) => String(props.children))).toEqual([
    'Option a',
    'Option b',
    'Option c',
    'More',
  ]);
  press('Show Results');
  // This sheet passes on the whole option, whereas the one for multiple options passes codes.
  expect(onShowResults).toHaveBeenLastCalledWith(options[4]);
  press('More');
  expect(screen.getByRole('radio', { name: 'Option e', checked: true })).toBeOnTheScreen();
  expect(screen.queryByText('More')).toBeNull();
});

// A location that is just the name of the member's country isn't suggested.
test.each([
  ['Madison, WI', 'United States', 'Madison, WI'],
  ['Norway', 'Norway', ''],
])('for a member in "%s" (%s), suggests "%s" as location', (location, countryName, suggestion) => {
  const user = { ...createAppStore().store.getState().user, location, countryName };
  render(
    <FilterSheet
      {...sheetProps}
      id="location"
      filters={noFilters}
      user={user}
      onApply={jest.fn()}
      onClearLocation={jest.fn()}
    />,
  );
  expect(screen.getByLabelText('Enter your zip code/location*').props.value).toBe(suggestion);
});

describe('LocationFilterModal', () => {
  const madison = { lat: 43.07, lng: -89.38 };
  let resolvePosition: (position?: Position) => void;
  let rejectPosition: (failure: Error) => void;
  const onClear = jest.fn();
  beforeEach(() => {
    // Keeps the functions that settle the promise, so that each test chooses when the lookup ends
    // and how.
    jest.mocked(findPosition).mockImplementation(
      () =>
        new Promise((resolve, reject) => {
          resolvePosition = resolve;
          rejectPosition = reject;
        }),
    );
    render(
      <LocationFilterModal
        {...sheetProps}
        ownLocation="Madison, WI"
        onClearLocationFilter={onClear}
      />,
    );
    // getField is declared further down, which works because this callback runs after the body of
    // describe has finished.
    fireEvent(getField(), 'focus');
  });
  const getField = () => screen.getByLabelText('Enter your zip code/location*');
  const changeText = (text: string) => fireEvent.changeText(getField(), text);

  test('applies the place as typed, with its position', async () => {
    press('Show Results');
    // The awaited act lets the promise callbacks and the state updates they cause finish before
    // the checks.
    await act(async () => resolvePosition(madison));
    const place = { place: 'Madison, WI', position: madison, miles: 500 };
    // Comparing all calls also proves that there was exactly one. The place is the prefilled own
    // location, as nothing was typed.
    expect(onShowResults.mock.calls).toEqual([[place]]);
    expect(onClear).not.toHaveBeenCalled();
  });

  // The three cases are a blank text, which must fail without any response, a lookup that finds no
  // position, and a lookup that fails.
  test.each([
    ['Should not be empty', ' ', () => {}],
    ['There was a problem finding your location', 'Atlantis', () => resolvePosition()],
    ['It’s being shy. Please try again.', 'Madison', () => rejectPosition(new Error('offline'))],
  ])('shows "%s" for "%s" until the text changes', async (errorText, text, respond) => {
    changeText(text);
    press('Show Results');
    await act(async () => respond());
    expect(screen.getByText(errorText)).toBeOnTheScreen();
    changeText('Oslo');
    expect(screen.queryByText(errorText)).toBeNull();
    expect(onShowResults).not.toHaveBeenCalled();
  });

  test('ignores the response if the text has changed', async () => {
    press('Show Results');
    // The lookup for "Madison, WI" is still pending here. Its position must not be applied to the
    // new text.
    changeText('Oslo');
    await act(async () => resolvePosition(madison));
    expect(onShowResults).not.toHaveBeenCalled();
  });
});
