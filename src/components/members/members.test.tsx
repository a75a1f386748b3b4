/*
 * Renders the member components with small records and checks the visible texts, colours and
 * callback arguments. The clock is set to 5 March 2024 before each test, so ages and remaining
 * days don't depend on the day of the run. The carousels get records built by
 * `convertQuorvaneUserData`, while `ProfileDetails` gets a plain object.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Circle } from 'react-native-svg';
import { convertQuorvaneUserData } from '@/lib/memberRecords';
import { FeedMembersCarousel } from './FeedMembersCarousel';
import { MatchesCarousel } from './MatchesCarousel';
import { ProfileDetails } from './ProfileDetails';

beforeEach(() => void jest.useFakeTimers({ now: new Date(2024, 2, 5) }));
afterEach(() => void jest.useRealTimers());

const texts = () => screen.getAllByText(/./).map(({ props }) => String(props.children));
const member = {
  displayName: 'Mo',
  birthDate: '1980-03-05',
  location: 'Leeds',
  diseaseType: 'Stage II',
  yearDiagnosed: '2022',
  settings: { showLocation: true },
};

// A birthday on the current day already counts, which gives 44, and one a day later still gives
// 43. Empty fields drop their line, but a visible location keeps its separator even without an
// age.
test.each([
  [{}, ['44 years old  |  Leeds', 'Clinical Stage: Stage II', 'Diagnosed in 2022']],
  [
    { birthDate: '1980-03-06', settings: {} },
    ['43 years old', expect.anything(), expect.anything()],
  ],
  [{ birthDate: null, diseaseType: '' }, ['  |  Leeds', 'Diagnosed in 2022']],
  [{ birthDate: null, settings: {}, diseaseType: '', yearDiagnosed: undefined }, []],
])('ProfileDetails with %j shows %j', (fields, lines) => {
  render(<ProfileDetails user={{ ...member, ...fields }} />);
  expect(texts()).toEqual(['Mo', ...lines]);
});

test('FeedMembersCarousel passes the tapped member to `onPress`', () => {
  const onPress = jest.fn();
  const members = ['ann', 'bea'].map((userId) =>
    convertQuorvaneUserData({ userId, displayName: userId, birthDate: '1980-03-05' }, {}),
  );
  render(<FeedMembersCarousel members={members} onPress={onPress} />);
  expect(texts()).toEqual(['Connect with people like you', 'ann', '44', 'bea', '44']);
  fireEvent.press(screen.getByText('bea'));
  expect(onPress).toHaveBeenCalledWith(expect.objectContaining({ link: 'bea', user: members[1] }));

  screen.rerender(<FeedMembersCarousel members={[]} />);
  expect(screen.toJSON()).toBeNull();
});

// The expected days are ten minus the age in rounded days: 4.4 gives 10 - 4 = 6, and 4.5 gives 10
// - 5 = 5. At 9.5 nothing is left, and a date in the future stays at 10.
test.each([
  [0, 10, '#01ADB9'],
  [4.4, 6, '#01ADB9'],
  [4.5, 5, '#01ADB9'],
  [5.5, 4, '#F5A623'],
  [9.4, 1, '#F5A623'],
  [9.5, undefined, undefined],
  [-3, 10, '#01ADB9'], // the phone's clock is behind
])('a match from %d days ago has %s days left', (ago, days, color) => {
  const onPressMatch = jest.fn();
  const match = {
    ...convertQuorvaneUserData({ userId: 'ann', displayName: 'Ann' }, {}),
    matchDate: String(Date.now() - ago * 86_400_000),
  };
  render(<MatchesCarousel matches={[match]} onPressMatch={onPressMatch} />);
  const ring = screen.UNSAFE_queryByType(Circle);
  expect(ring?.props.stroke).toBe(color);
  expect(screen.queryByText(`${days} days`) !== null).toBe(days !== undefined);
  // Querying all buttons allows for none, and for an expired match no call may arrive.
  for (const entry of screen.queryAllByRole('button')) fireEvent.press(entry);
  expect(onPressMatch.mock.calls).toEqual(days ? [[match]] : []);
});
