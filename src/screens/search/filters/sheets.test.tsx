import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { positionOf, type Position } from '@/services/places/geocoder';
import { LocationFilterModal } from './LocationFilterModal';
import { MultiSelectFilterModal } from './MultiSelectFilterModal';
import { periods } from './periods';
import { SingleSelectFilterModal } from './SingleSelectFilterModal';

// It takes no touch until it has come up.
jest.mock('@/components/overlays/RisingSheet', () => ({
  RisingSheet: ({ children }: { children: unknown }) => children,
}));
jest.mock('@/services/places/geocoder', () => ({ positionOf: jest.fn() }));

const onPressDismiss = jest.fn();
const show = jest.fn();
const sheet = { isVisible: true, onPressDismiss, onPressShowResults: show };
const press = (name: string) => fireEvent.press(screen.getByText(name));
beforeEach(() => show.mockClear());

test('who isn’t diagnosed yet is looked for without any year', () => {
  const options = periods('2019');
  render(<MultiSelectFilterModal {...sheet} title="When" options={options} selected={['1-3']} />);
  press('The same year as me');
  press('Show Results');
  expect(show).toHaveBeenLastCalledWith(['same', '1-3']);
  press('Not diagnosed yet');
  press('Show Results');
  expect(show).toHaveBeenLastCalledWith(['not-yet']);
  press('20+ years ago');
  press('Show Results');
  expect(show).toHaveBeenLastCalledWith(['20+']);
});

test('"More" takes the fourth place, and keeps a choice behind it', () => {
  const options = ['a', 'b', 'c', 'd', 'e'].map((code) => ({ code, text: `Option ${code}` }));
  render(
    <SingleSelectFilterModal {...sheet} title="One" options={options} selectedOptionCode="e" />,
  );
  expect(screen.getAllByText(/Option|More/).map(({ props }) => String(props.children))).toEqual([
    'Option a',
    'Option b',
    'Option c',
    'More',
  ]);
  press('Show Results');
  expect(show).toHaveBeenLastCalledWith(options[4]);
  press('More');
  expect(screen.getByRole('radio', { name: 'Option e', checked: true })).toBeOnTheScreen();
  expect(screen.queryByText('More')).toBeNull();
});

describe('a place', () => {
  const madison = { lat: 43.07, lng: -89.38 };
  let answer: (position?: Position) => void;
  let fail: (failure: Error) => void;
  const clear = jest.fn();
  beforeEach(() => {
    jest.mocked(positionOf).mockImplementation(
      () =>
        new Promise((resolve, reject) => {
          answer = resolve;
          fail = reject;
        }),
    );
    render(<LocationFilterModal {...sheet} ownPlace="Madison, WI" onClearLocationFilter={clear} />);
    fireEvent(field(), 'focus');
  });
  const field = () => screen.getByLabelText('Enter your zip code/location*');
  const write = (text: string) => fireEvent.changeText(field(), text);

  test('is applied as it was written, with where it is', async () => {
    press('Show Results');
    await act(async () => answer(madison));
    const place = { place: 'Madison, WI', position: madison, miles: 500 };
    expect(show.mock.calls).toEqual([[place]]);
    expect(clear).not.toHaveBeenCalled();
  });

  test.each([
    ['Should not be empty', ' ', () => {}],
    ['There was a problem finding your location', 'Atlantis', () => answer()],
    ['It’s being shy. Please try again.', 'Madison', () => fail(new Error('offline'))],
  ])('"%s" is said about "%s", until something else is written', async (said, text, reply) => {
    write(text);
    press('Show Results');
    await act(async () => reply());
    expect(screen.getByText(said)).toBeOnTheScreen();
    write('Oslo');
    expect(screen.queryByText(said)).toBeNull();
    expect(show).not.toHaveBeenCalled();
  });

  test('that comes after another was written changes nothing', async () => {
    press('Show Results');
    write('Oslo');
    await act(async () => answer(madison));
    expect(show).not.toHaveBeenCalled();
  });
});
