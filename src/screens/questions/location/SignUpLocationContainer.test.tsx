import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '@/services/navigation/goTo';
import type { TestApp } from '@/store/testApp';
import { arriveAt, inSignUp, member, open, order, press, route, startQuestions } from '../testRun';
import { SignUpLocationContainer } from './SignUpLocationContainer';

const lookUp = '/core/shared/getZipCodeState';
const unanswered = { countryCode: '', countryName: '', zipCode: '', location: '' };
const american = { countryCode: 'US', countryName: 'United States' };

let app: TestApp;
beforeAll(async () => {
  app = await startQuestions();
});
afterAll(() => app.stop());
beforeEach(() => app.actions.setUserProfile(unanswered));

const start = () =>
  open({ SignUpLocationContainer }, inSignUp('SignUpLocationContainer'), [
    'SignUpProfilePictureContainer',
  ]);
const typeZipCode = (text: string) =>
  fireEvent.changeText(screen.getByLabelText(/zip code/i), text);
const askedFor = async (zipCode: string) =>
  (await app.sentTo(lookUp)).filter((body) => (body as { zipCode: string }).zipCode === zipCode);

test('whoever is quicker than the look-up has the ZIP code stored', async () => {
  start();
  fireEvent.press(screen.getByRole('button', { name: 'Enter your country' }));
  await order({ path: lookUp, delay: 300 });
  typeZipCode('98101');
  press('Next', 'header');
  press('Next', 'header');
  expect(route()?.name).toBe('SignUpLocationContainer');
  await arriveAt('SignUpProfilePictureContainer');
  expect(member()).toMatchObject({ ...american, zipCode: '98101', location: 'United States' });
  expect(await askedFor('98101')).toHaveLength(1);
});

test('whoever goes back during the look-up isn’t led on', async () => {
  await app.actions.setUserProfile(american);
  start();
  await order({ path: lookUp, delay: 300 });
  typeZipCode('98103');
  press('Next');
  act(() => navigationRef.goBack());
  await waitFor(() => expect(member().zipCode).toBe('98103'));
  expect(route()?.name).toBe('YourProfileModal');
});

test.each(['header', 'page'] as const)(
  'a refused ZIP code keeps the member on the page: button of the %s',
  async (place) => {
    await app.actions.setUserProfile({ ...american, zipCode: '10001', location: 'New York, NY' });
    jest.spyOn(console, 'error').mockImplementation();
    start();
    await order({ path: lookUp, delay: 100 });
    typeZipCode('00000');
    press('Next', place);
    expect(await screen.findByText('We can’t find this ZIP code.')).toBeOnTheScreen();
    expect(route()?.name).toBe('SignUpLocationContainer');
    expect(member().zipCode).toBe('10001');

    typeZipCode('0000');
    expect(screen.queryByText('We can’t find this ZIP code.')).toBeNull();
    expect(screen.getAllByRole('button', { name: 'Next' })[0]).toBeDisabled();
    press('Next');
    expect(screen.getByText('Invalid zip code')).toBeOnTheScreen();
  },
);

test('another country has no ZIP code, and is the place', async () => {
  await app.actions.setUserProfile({ ...american, zipCode: '10001', location: 'New York, NY' });
  start();
  fireEvent.press(screen.getByRole('button', { name: 'Enter your country, United States' }));
  fireEvent(screen.getByTestId('location.iosPicker'), 'valueChange', '', 1);
  expect(screen.queryByLabelText(/zip code/i)).toBeNull();
  press('Next');
  await arriveAt('SignUpProfilePictureContainer');
  const { countryName, zipCode, location } = member();
  expect(countryName).toBe(member().auth.countryOptions?.[1]?.text);
  expect([zipCode, location]).toEqual([null, countryName]);
});
