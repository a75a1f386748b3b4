/*
 * Tests the location question from the member's input to the stored profile. Tests set a starting
 * profile, open the page, and delay or fail the ZIP code look-up or replace the position where
 * timing or failure matters. All tests share one app, so the location fields are reset before each
 * of them.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { QVConfig } from '@/config/QVConfig';
import * as phonePosition from '@/platform/position';
import { navigationRef } from '@/services/navigation/goTo';
import { strings } from '@/resources/strings';
import * as geocoder from '@/services/places/geocoder';
import type { TestApp } from '@/store/testApp';
import {
  waitForRoute,
  getSignUpParams,
  member,
  openQuestions,
  injectFault,
  press,
  getRoute,
  startQuestionTest,
} from '../testUtils';
import { SignUpLocationContainer } from './SignUpLocationContainer';

const lookUpPath = '/core/shared/getZipCodeState';
const unanswered = { countryCode: '', countryName: '', zipCode: '', location: '' };
const american = { countryCode: 'US', countryName: 'United States' };

let app: TestApp;
beforeAll(async () => {
  app = await startQuestionTest();
});
afterAll(() => app.stop());
beforeEach(() => app.actions.setUserProfile(unanswered));

/**
 * The second route is the one that tests wait for after a successful "Next".
 */
const openLocation = () =>
  openQuestions({ SignUpLocationContainer }, getSignUpParams('SignUpLocationContainer'), [
    'SignUpProfilePictureContainer',
  ]);
const typeZipCode = (text: string) =>
  fireEvent.changeText(screen.getByLabelText(/zip code/i), text);
/**
 * Filters by code, so that look-ups of other codes don't affect the count.
 */
const getLookUps = async (zipCode: string) =>
  (await app.getRequestBodies(lookUpPath)).filter(
    (body) => (body as { zipCode: string }).zipCode === zipCode,
  );

test('continues after a pending ZIP code look-up, which runs only once', async () => {
  openLocation();
  // Without a stored country, opening this field selects the United States at once, which makes
  // the ZIP code field appear.
  fireEvent.press(screen.getByRole('button', { name: 'Enter your country' }));
  // Must come before typing, because the fifth digit starts the look-up immediately.
  await injectFault({ path: lookUpPath, delay: 300 });
  typeZipCode('98101');
  press('Next', 'header');
  // A second press during the wait must not start another look-up: the pending one for the same
  // code is reused.
  press('Next', 'header');
  expect(getRoute()?.name).toBe('SignUpLocationContainer');
  await waitForRoute('SignUpProfilePictureContainer');
  // The location is the country's name because the country was selected on this page, and that
  // name comes before the ZIP code.
  expect(member()).toMatchObject({ ...american, zipCode: '98101', location: 'United States' });
  expect(await getLookUps('98101')).toHaveLength(1);
});

test('doesn’t navigate if the member goes back during the look-up', async () => {
  await app.actions.setUserProfile(american);
  openLocation();
  await injectFault({ path: lookUpPath, delay: 300 });
  typeZipCode('98103');
  press('Next');
  act(() => navigationRef.goBack());
  // The answer is still saved after the member has left. Only the navigation is dropped.
  await waitFor(() => expect(member().zipCode).toBe('98103'));
  expect(getRoute()?.name).toBe('YourProfileModal');
});

test.each(['header', 'page'] as const)(
  'shows that the ZIP code is rejected before it continues without it: %s button',
  async (place) => {
    await app.actions.setUserProfile({ ...american, zipCode: '10001', location: 'New York, NY' });
    jest.spyOn(console, 'error').mockImplementation();
    openLocation();
    await injectFault({ path: lookUpPath, delay: 100 });
    typeZipCode('00000');
    // The look-up is still pending here, so no error has been shown yet and this press can't
    // continue.
    press('Next', place);
    expect(await screen.findByText('We can’t find this ZIP code.')).toBeOnTheScreen();
    expect(getRoute()?.name).toBe('SignUpLocationContainer');
    expect(member().zipCode).toBe('10001');

    // Four digits clear the look-up error and leave the answer incomplete, so "Next" is disabled.
    // Pressing it anyway reveals the field's own error.
    typeZipCode('0000');
    expect(screen.queryByText('We can’t find this ZIP code.')).toBeNull();
    expect(screen.getAllByRole('button', { name: 'Next' })[0]).toBeDisabled();
    press('Next');
    expect(screen.getByText('Invalid zip code')).toBeOnTheScreen();

    typeZipCode('00000');
    expect(await screen.findByText('We can’t find this ZIP code.')).toBeOnTheScreen();
    // The error is visible before this press, so the member may continue. The rejected code is
    // dropped and the stored 10001 stays.
    press('Next', place);
    await waitForRoute('SignUpProfilePictureContainer');
    expect(member()).toMatchObject({ zipCode: '10001', location: 'New York, NY' });
  },
);

test('a new member can continue while the ZIP code look-up is down', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  openLocation();
  fireEvent.press(screen.getByRole('button', { name: 'Enter your country' }));
  // The first failure is for the look-up that typing starts, the second for the one that the last
  // press starts.
  await injectFault({ path: lookUpPath, status: 500, times: 2 });
  typeZipCode('98105');
  press('Next');
  expect(await screen.findByText(strings.errors.serverIsDown)).toBeOnTheScreen();
  press('Next');
  await waitForRoute('SignUpProfilePictureContainer');
  // The country was selected on this page, so the ZIP code becomes null instead of keeping the
  // stored value.
  expect(member()).toMatchObject({ ...american, zipCode: null, location: 'United States' });
});

test.each([
  ['keeps a corrected ZIP code if `location` still contains the previous one', '10001', '10001'],
  ['reads the ZIP code from `location` in older records', '', '98101'],
])('%s', async (_, zipCode, expected) => {
  await app.actions.setUserProfile({ ...american, zipCode, location: '98101' });
  openLocation();
  // The page waits 500 ms before it moves a ZIP code out of `location`, so 600 ms is enough to see
  // the result.
  await act(() => new Promise((resolve) => setTimeout(resolve, 600)));
  expect(screen.getByLabelText(/zip code/i).props.value).toBe(expected);
});

test('keeps a ZIP code that was typed while the position was being found', async () => {
  await app.actions.setUserProfile(american);
  openLocation();
  const results = [
    {
      address_components: [
        { types: ['country'], short_name: 'US' },
        { types: ['postal_code'], long_name: '10001' },
      ],
    },
  ];
  // Resolves after 50 ms, which leaves time to type while the search is running.
  const search = new Promise<unknown[]>((resolve) => setTimeout(() => resolve(results), 50));
  jest.spyOn(geocoder, 'geocodeCurrentPosition').mockReturnValueOnce(search);
  fireEvent.press(screen.getByTestId('sign-up.gps-btn'));
  typeZipCode('98101');
  // Typing raised the edit count after the search began, so the found 10001 is outdated and
  // ignored.
  await act(() => search);
  expect(screen.getByLabelText(/zip code/i).props.value).toBe('98101');
});

test('finds the ZIP code of a position in Puerto Rico', async () => {
  await app.actions.setUserProfile(american);
  // Sends geocoding to an address derived from the core service's address. The spreads below keep
  // all other settings.
  const geocode = QVConfig.get('coreServiceUrl').replace(/core$/, 'geocode');
  QVConfig.config = {
    ...QVConfig.config,
    addresses: { ...QVConfig.get('addresses'), geocode },
  };
  const sanJuan = { latitude: 18.47, longitude: -66.11 };
  jest.spyOn(phonePosition, 'getCurrentPosition').mockResolvedValue(sanJuan);
  openLocation();
  fireEvent.press(screen.getByTestId('sign-up.gps-btn'));
  // Territories count as places with ZIP codes, although their country code isn't US. The code is
  // text, so its leading zeros survive.
  await waitFor(() => expect(screen.getByLabelText(/zip code/i).props.value).toBe('00901'));
});

test('for another country, removes the ZIP code and stores the country’s name as location', async () => {
  await app.actions.setUserProfile({ ...american, zipCode: '10001', location: 'New York, NY' });
  openLocation();
  fireEvent.press(screen.getByRole('button', { name: 'Enter your country, United States' }));
  // Picks the option at index 1. The expected name is read from the same index below.
  fireEvent(screen.getByTestId('location.iosPicker'), 'valueChange', '', 1);
  expect(screen.queryByLabelText(/zip code/i)).toBeNull();
  press('Next');
  await waitForRoute('SignUpProfilePictureContainer');
  const { countryName, zipCode, location } = member();
  expect(countryName).toBe(member().auth.countryOptions?.[1]?.text);
  // A newly selected country replaces the old location, so neither 10001 nor "New York, NY" may
  // remain.
  expect([zipCode, location]).toEqual([null, countryName]);
});
